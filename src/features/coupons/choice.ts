import type { GetCouponsCanUse } from './queries'

export type UsableCoupon = Awaited<ReturnType<typeof GetCouponsCanUse>>[number]

export const isChosen = ({ LocalVoucherExtended }: Pick<UsableCoupon, 'LocalVoucherExtended'>) => LocalVoucherExtended.SelectedToUse

/** The fuel partner takes one coupon of each of its brands. */
export const isFuelPartner = ({ LocalInsignia, LocalInsignia_Parent }: Pick<UsableCoupon, 'LocalInsignia' | 'LocalInsignia_Parent'>) =>
  LocalInsignia.Code_Upper === 'ZOVO' || LocalInsignia_Parent.Code_Upper === 'ZOVO'

const exclude = (one: UsableCoupon, other: UsableCoupon) => one !== other && isFuelPartner(one) && one.LocalInsignia.Id === other.LocalInsignia.Id

/** What is chosen after a tap on one: it turns its mark, and takes the place of those that don't go with it. */
export const chosenAfter = (tapped: UsableCoupon, coupons: UsableCoupon[]) =>
  coupons.filter(coupon => (coupon === tapped ? !isChosen(coupon) : isChosen(coupon) && (isChosen(tapped) || !exclude(tapped, coupon))))

/** As many as go together, those chosen before among them. */
export function allTogether(coupons: UsableCoupon[]) {
  const together = coupons.filter(isChosen)
  for (const coupon of coupons) if (!isChosen(coupon) && !together.some(other => exclude(coupon, other))) together.push(coupon)
  return together
}
