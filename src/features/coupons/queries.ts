import { notTakenOn } from '../../contracts/records/couponCodes'
import { LocalInsignia, LocalVoucher, LocalVoucherExtended } from '../../localdb/entities'
import { query, sql } from '../../localdb/query'
import type { Day } from '../../runtime'

export const coupon = { LocalInsignia, LocalInsignia_Parent: LocalInsignia, LocalVoucher, LocalVoucherExtended }

/** `indexed by` and `cross` keep the brands in front: they are read in their order, and no more of them than the limit needs. */
export const byBrand = sql`
  from LocalInsignia indexed by "LocalInsignia.Priority"
  cross join LocalVoucher on LocalVoucher.InsigniaId = LocalInsignia.Id
  left join LocalInsignia as LocalInsignia_Parent on LocalInsignia_Parent.Id = LocalInsignia.InsigniaId_Parent
  left join LocalVoucherExtended on LocalVoucherExtended.CouponId = LocalVoucher.CouponId`

/** Whether a purchase of that day can take the coupon, as `isValid` says it of one. */
const isValidOn = (day: Day) => sql`StartDate <= ${day} and DueDate >= ${day} and CouponType not in ${notTakenOn(day)}`

/** The coupons that a purchase can take today, by brand; the liked ones first, then those that end soonest. */
export const GetCouponsCanUse = query(
  coupon,
  (day: Day) => sql`${byBrand}
  where ${isValidOn(day)} and Discarded is not true
  order by LocalInsignia.Priority, LocalInsignia.Id, Liked is true desc, DueDate, LocalVoucher.Id`,
  100,
)

/** Those of them that are chosen for the next purchase. */
export const GetCouponsToUse = query(
  coupon,
  (day: Day) => sql`
  from LocalVoucherExtended
  cross join LocalVoucher on LocalVoucher.CouponId = LocalVoucherExtended.CouponId
  join LocalInsignia on LocalInsignia.Id = LocalVoucher.InsigniaId
  left join LocalInsignia as LocalInsignia_Parent on LocalInsignia_Parent.Id = LocalInsignia.InsigniaId_Parent
  where SelectedToUse and not Discarded and ${isValidOn(day)}
  order by LocalInsignia.Priority, LocalInsignia.Id, DueDate, LocalVoucher.Id`,
)
