import type { GetCouponsCanUse } from './queries'

export type UsableCoupon = Awaited<ReturnType<typeof GetCouponsCanUse>>[number]

/** The fuel partner's brands: a purchase there takes one coupon. */
export const isFuelPartner = ({ LocalInsignia, LocalInsignia_Parent }: Pick<UsableCoupon, 'LocalInsignia' | 'LocalInsignia_Parent'>) =>
  [LocalInsignia, LocalInsignia_Parent].some(({ Code_Upper }) => Code_Upper === 'ZOVO')

/** The chosen coupons that this one takes the place of. */
export const replacedBy = (chosen: UsableCoupon, coupons: UsableCoupon[]) => isFuelPartner(chosen)
  ? coupons.filter(coupon => coupon !== chosen && coupon.LocalVoucherExtended.SelectedToUse && coupon.LocalInsignia.Id === chosen.LocalInsignia.Id)
  : []
