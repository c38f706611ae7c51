import { LocalInsignia, LocalVoucher, LocalVoucherExtended } from '../../localdb/entities'
import { query, sql } from '../../localdb/query'
import type { Day } from '../../runtime/dates'

/**
 * The coupons that a purchase can take today, by brand; the liked ones first, then those that end soonest.
 * `cross` keeps the brands in front: they are read in their order, and no more of them than the limit needs.
 */
export const GetCouponsCanUse = query({ LocalInsignia, LocalInsignia_Parent: LocalInsignia, LocalVoucher, LocalVoucherExtended }, (day: Day) => sql`
  from LocalInsignia
  cross join LocalVoucher on LocalVoucher.InsigniaId = LocalInsignia.Id
  left join LocalInsignia as LocalInsignia_Parent on LocalInsignia_Parent.Id = LocalInsignia.InsigniaId_Parent
  left join LocalVoucherExtended on LocalVoucherExtended.CouponId = LocalVoucher.CouponId
  where StartDate <= ${day} and DueDate >= ${day} and Discarded is not true
  order by LocalInsignia.Priority, LocalInsignia.Id, Liked is true desc, DueDate, LocalVoucher.Id`, 100)
