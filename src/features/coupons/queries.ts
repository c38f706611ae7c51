import { LocalDataSyncControl, LocalInsignia, LocalVoucher, LocalVoucherExtended } from '../../localdb/entities'
import { query, sql } from '../../localdb/query'
import type { Day, Long } from '../../runtime'
import { isValidOn, lastDay } from '../../services/validity'

const due = lastDay('DueDate')

export const couponParts = { LocalInsignia, LocalInsignia_Parent: LocalInsignia, LocalVoucher, LocalVoucherExtended }

/** `indexed by` and `cross` keep the brands in front: they are read in their order, and no more of them than the limit needs. */
export const byBrand = sql`
  from LocalInsignia indexed by "LocalInsignia.Priority"
  cross join LocalVoucher on LocalVoucher.InsigniaId = LocalInsignia.Id
  left join LocalInsignia as LocalInsignia_Parent on LocalInsignia_Parent.Id = LocalInsignia.InsigniaId_Parent
  left join LocalVoucherExtended on LocalVoucherExtended.CouponId = LocalVoucher.CouponId`

/** The order of coupons wherever they are listed by brand: the liked ones first, then those that end soonest, and last those that have ended. */
export const inOrder = (day: Day) => sql`
  order by LocalInsignia.Priority, LocalInsignia.Id, ${due} < ${day}, Liked is true desc, ${due}, LocalVoucher.Id`

/** The coupons that a purchase can take today, of all brands or of one. */
export const GetCouponsCanUse = query(
  couponParts,
  (day: Day, brand: Long = 0) => sql`${byBrand}
  where ${isValidOn(day)} and Discarded is not true and ${brand} in (0, LocalInsignia.Id)
  ${inOrder(day)}`,
  100,
)

/** The brands that give them. */
export const GetBrandsToUse = query(
  { LocalInsignia },
  (day: Day) => sql`
  from LocalInsignia where exists (select 1 from LocalVoucher where InsigniaId = LocalInsignia.Id and ${isValidOn(day)})
  order by Priority, Id`,
)

/** Those of them that are chosen for the next purchase, and those of these. */
export const GetCouponsToUse = query(
  couponParts,
  (day: Day, CouponIds: string[] = []) => sql`
  from LocalVoucher
  join LocalInsignia on LocalInsignia.Id = LocalVoucher.InsigniaId
  left join LocalInsignia as LocalInsignia_Parent on LocalInsignia_Parent.Id = LocalInsignia.InsigniaId_Parent
  left join LocalVoucherExtended on LocalVoucherExtended.CouponId = LocalVoucher.CouponId
  where (LocalVoucher.CouponId in (select CouponId from LocalVoucherExtended where SelectedToUse) or LocalVoucher.CouponId in ${CouponIds})
    and Discarded is not true and ${isValidOn(day)}
  ${inOrder(day)}`,
)

/** A synchronisation has brought the cardholder's coupons, none perhaps, and the brands without which none is shown. */
export const GetVouchersVersion = query(
  { LocalDataSyncControl },
  () => sql`from LocalDataSyncControl where LastSyncVouchersGUID <> '' and LastSyncInsigniaGUID <> ''`,
  1,
)
