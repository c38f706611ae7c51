import { GetRecoveryVouchers } from '../contracts/endpoints/purchases'
import { LocalRecoverVoucher, LocalVoucherExtended, type LocalInsigniaExtended, type LocalVoucher } from '../localdb/entities'
import { sql } from '../localdb/query'
import { execute, transaction } from '../localdb/write'
import { addDays, type Day, dayOf, type Long, now, type Of, today } from '../runtime'
import { UpdateLocal_HomePageCarouselCoupons } from './homeCoupons'
import { GetLocalInsigniaExtendedById } from './queries'

/** The code of the brand that takes one coupon a purchase. */
export const fuelPartner = 'ZOVO'

/** Keeps what the cardholder did with a coupon: archived, liked, chosen, put into the calendar. */
export const VoucherExtended_CreateOrUpdate = (CouponId: string, VoucherExtended: Of<typeof LocalVoucherExtended>) =>
  LocalVoucherExtended.createOrUpdateAll([{ ...VoucherExtended, Id: 0, CouponId }])

/** Chooses a coupon for the next purchase, or takes the choice back. */
export const VoucherExtended_SelectToUse = (CouponId: string, ToUse: boolean) =>
  execute(sql`
  insert into LocalVoucherExtended (CouponId, SelectedToUse) values (${CouponId}, ${ToUse})
  on conflict do update set SelectedToUse = excluded.SelectedToUse`)

/** Nothing of the fuel partner and the brands under it is chosen any more. */
export const VoucherExtended_DeselectFuelPartner = () =>
  execute(sql`
  update LocalVoucherExtended set SelectedToUse = false where SelectedToUse and CouponId in (
    select CouponId from LocalVoucher join LocalInsignia on LocalInsignia.Id = InsigniaId
    left join LocalInsignia as LocalInsignia_Parent on LocalInsignia_Parent.Id = LocalInsignia.InsigniaId_Parent
    where ${fuelPartner} in (LocalInsignia.Code_Upper, LocalInsignia_Parent.Code_Upper))`)

/** Puts a coupon into the archive, where it is no longer chosen, or takes it out. The home page follows. */
export const VoucherExtended_Archive = (CouponId: string, Discarded: boolean) =>
  transaction(() => {
    void execute(sql`
    insert into LocalVoucherExtended (CouponId, Discarded) values (${CouponId}, ${Discarded})
    on conflict do update set Discarded = excluded.Discarded, SelectedToUse = SelectedToUse and not excluded.Discarded`)
    void UpdateLocal_HomePageCarouselCoupons()
  })

/** The coupons aren't new any more. */
export const UpdateLocal_VouchersIsSeen = (VouchersList: Of<typeof LocalVoucher>[]) =>
  execute(sql`update LocalVoucher set IsSeen = true where Id in ${VouchersList.map(({ Id }) => Id)}`)

/** Fetches the coupons that a past purchase can still get, in place of those of the last search. */
export async function RecoveryVouchers(
  TransactionDate: Day,
  Brand: string,
  In_InsigniaId: Long = 0,
  { AuditTrailNumber = '', TransactionValue = 0 } = {},
) {
  const { ListVouchers } = await GetRecoveryVouchers({ TransactionDate, Brand, AuditTrailNumber, TransactionValue })
  await LocalRecoverVoucher.replaceAll(ListVouchers.map(coupon => ({ ...coupon, InsigniaId: coupon.InsigniaId || In_InsigniaId })))
  return { HasVouchers: ListVouchers.length > 0 }
}

export const Voucher_SelectToUse = (LocalRecoverVoucherId: Long, ToUse: boolean) =>
  execute(sql`update LocalRecoverVoucher set SelectedToUse = ${ToUse} where Id = ${LocalRecoverVoucherId}`)

/** The recoveries that count. After the brand's interval without one, they begin anew. */
const recoveriesMade = ({ RecuperationDate, RecuperationTimes, RecoveryInterval }: Of<typeof LocalInsigniaExtended>) =>
  addDays(dayOf(RecuperationDate), RecoveryInterval) > today() ? RecuperationTimes : 0

/** Whether a purchase at this brand can still get coupons. */
export async function RecoveryCoupons_Check(InsigniaId: Long) {
  const { LocalInsigniaExtended: brand } = await GetLocalInsigniaExtendedById.first(InsigniaId)
  return { CanRecovery: brand.RecoveryCoupons && recoveriesMade(brand) < brand.RecoveryTimes }
}

/** Counts a recovery at this brand. */
export async function Recovery_Set(InsigniaId: Long) {
  const { LocalInsigniaExtended: brand } = await GetLocalInsigniaExtendedById.first(InsigniaId)
  await execute(sql`
    update LocalInsigniaExtended set RecuperationTimes = ${recoveriesMade(brand) + 1}, RecuperationDate = ${now()}
    where Id = ${InsigniaId}`)
}
