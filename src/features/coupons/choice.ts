import { VouchersToUse } from '../../contracts/endpoints/till'
import type { LocalInsignia, LocalVoucher, LocalVoucherExtended } from '../../localdb/entities'
import { transaction } from '../../localdb/write'
import { type Logic, type Of, say, today, toJSON } from '../../runtime'
import { fuelPartner, VoucherExtended_DeselectFuelPartner, VoucherExtended_SelectToUse } from '../../services/coupons'
import { hasSynchronisedOn } from '../../services/variables'
import { GetBrandsToUse, GetCouponsCanUse, GetCouponsToUse, GetVouchersVersion } from './queries'

/** A coupon with the brand that gives it, the brand above that one, and the cardholder's marks. */
export interface Coupon {
  LocalInsignia: Of<typeof LocalInsignia>
  LocalInsignia_Parent: Of<typeof LocalInsignia>
  LocalVoucher: Of<typeof LocalVoucher>
  LocalVoucherExtended: Of<typeof LocalVoucherExtended>
  /** No purchase takes it any more. */
  isOver?: boolean
}

export const overText = () => say('Este cupão já não pode ser usado.', 'This coupon can no longer be used.')

const idOf = ({ LocalVoucher }: Coupon) => LocalVoucher.CouponId

export const isChosen = ({ LocalVoucherExtended }: Pick<Coupon, 'LocalVoucherExtended'>) => LocalVoucherExtended.SelectedToUse

/** With the brands under it, the fuel partner takes one coupon a purchase. */
export const isFuelPartner = ({ LocalInsignia, LocalInsignia_Parent }: Pick<Coupon, 'LocalInsignia' | 'LocalInsignia_Parent'>) =>
  [LocalInsignia.Code_Upper, LocalInsignia_Parent.Code_Upper].includes(fuelPartner)

const exclude = (one: Coupon, other: Coupon) => one !== other && isFuelPartner(one) && isFuelPartner(other)

/** A tap on this one would put it in the place of another of the fuel partner's. */
export const isInsteadOfAnother = (tapped: Coupon, chosen: Coupon[]) =>
  !isChosen(tapped) && isFuelPartner(tapped) && chosen.some(isFuelPartner)

/** What is chosen after a tap on one: it turns its mark, and takes the place of those that don't go with it. */
export const chosenAfter = <C extends Coupon>(tapped: C, coupons: C[]) =>
  coupons.filter(coupon => (coupon === tapped ? !isChosen(coupon) : isChosen(coupon) && (isChosen(tapped) || !exclude(tapped, coupon))))

/** As many as go together, those chosen before among them. */
export function allTogether<C extends Coupon>(coupons: C[]) {
  const together = coupons.filter(isChosen)
  for (const coupon of coupons) if (!isChosen(coupon) && !together.some(other => exclude(coupon, other))) together.push(coupon)
  return together
}

/** The rows with these chosen, and no others. A row whose mark stays is the same one. */
export function withChosen<C extends Coupon>(chosen: C[], coupons: C[]): C[] {
  const after = new Set(chosen)
  return coupons.map(coupon =>
    isChosen(coupon) === after.has(coupon)
      ? coupon
      : { ...coupon, LocalVoucherExtended: { ...coupon.LocalVoucherExtended, SelectedToUse: after.has(coupon) } },
  )
}

/**
 * Stores what changed between two states of a list. Coupons of the fuel
 * partner give way to a new one also where the list doesn't show them.
 */
export const storeChoice = (before: Coupon[], after: Coupon[]) =>
  transaction(() => {
    for (const [at, coupon] of after.entries()) {
      if (isChosen(coupon) === isChosen(before[at]!)) continue
      if (isChosen(coupon) && isFuelPartner(coupon)) void VoucherExtended_DeselectFuelPartner()
      void VoucherExtended_SelectToUse(coupon.LocalVoucher.CouponId, isChosen(coupon))
    }
  })

const most = 100

/** What a purchase can take. Of very many it is a share of each brand. Every chosen one is there: what is chosen elsewhere is never out of sight. */
export async function usableCoupons(day = today(), shown: Coupon[] = []) {
  const [all, others, [version]] = await Promise.all([
    GetCouponsCanUse.limit(most + 1)(day),
    GetCouponsToUse(day, shown.map(idOf)),
    GetVouchersVersion(),
  ])
  const hasMore = all.length > most
  const brands = hasMore ? await GetBrandsToUse(day) : []
  const share = GetCouponsCanUse.limit(Math.ceil(most / brands.length))
  const first = hasMore ? (await Promise.all(brands.map(({ LocalInsignia }) => share(day, LocalInsignia.Id)))).flat() : all
  const known = new Set(first.map(idOf))
  const coupons: Coupon[] = [...first, ...others.filter(coupon => !known.has(idOf(coupon)))]
  return {
    // The others join their brand.
    coupons: coupons.sort((a, b) => a.LocalInsignia.Priority - b.LocalInsignia.Priority),
    /** The wallet has others. */
    hasMore,
    /** A phone that is new, or wasn't used for weeks, may still wait for them: that isn't the same as none. */
    haveCome: version !== undefined && hasSynchronisedOn(day),
  }
}

/** A list in view stands still: each row keeps its place, one that can't be used any more says so, and new ones come below. */
export function inPlace(shown: Coupon[], usable: Coupon[]): Coupon[] {
  const coming = new Map(usable.map(coupon => [idOf(coupon), coupon]))
  const stay = shown.map(coupon => {
    const now = coming.get(idOf(coupon))
    coming.delete(idOf(coupon))
    return now ?? { ...coupon, isOver: true, LocalVoucherExtended: { ...coupon.LocalVoucherExtended, SelectedToUse: false } }
  })
  return [...stay, ...coming.values()]
}

/** Shows the code of the next purchase, and hands these coupons to the till. */
export const openTill = (from: Logic<any>, chosen: Coupon[]) =>
  from.go(
    'UseCardCode',
    {
      VouchersToUseListJSON: chosen.length
        ? toJSON(
            VouchersToUse,
            chosen.map(({ LocalVoucher }) => LocalVoucher),
          )
        : '',
    },
    'SlideFromBottom',
  )
