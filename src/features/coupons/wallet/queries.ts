import { LocalInsignia, LocalInsigniaExtended, LocalVoucher } from '../../../localdb/entities'
import { query, sql } from '../../../localdb/query'
import { type Day, integer, type Long, text } from '../../../runtime'
import { lastDay } from '../../../services/validity'
import { byBrand, couponParts, inOrder } from '../queries'

const due = lastDay('DueDate')

/**
 * The cardholder sees the brands that they have ticked; all of them while none is, or none of those has a valid coupon here:
 * the filter no longer lists such a brand, and nobody could untick it. `cross` begins with the few that are ticked.
 */
const isShown = (day: Day, isTicked = sql`LocalInsignia.CouponsFilter`) => sql`(${isTicked} or not exists (
  select 1 from LocalInsignia as Ticked
  cross join LocalVoucher as Own on Own.InsigniaId = Ticked.Id
  left join LocalVoucherExtended as Mark on Mark.CouponId = Own.CouponId
  where Ticked.CouponsFilter and ${lastDay('Own.DueDate')} >= ${day} and Mark.Discarded is not true))`

/** Every coupon in the wallet. A ticked brand brings those under it, new ones too. */
export const GetCoupons = query(
  couponParts,
  (day: Day) => sql`${byBrand}
  where Discarded is not true and ${isShown(day, sql`(LocalInsignia.CouponsFilter or LocalInsignia_Parent.CouponsFilter)`)}
  ${inOrder(day)}`,
  100,
)

/**
 * The wallet's pockets: each holds the coupons of a brand and of the brands under it. Brands are counted first, and the archive is
 * taken off: to join thousands of coupons with all that takes three times as long.
 */
export const GetPockets = query(
  { LocalInsignia, Coupons: integer(), EndToday: integer() },
  (day: Day) => sql`
  select sum(Own.Coupons) as Coupons, sum(Own.EndToday) as EndToday
  from (
    select InsigniaId, count(*) as Coupons, sum(DueDate = ${day}) as EndToday from LocalVoucher where ${due} >= ${day} group by InsigniaId
    union all
    select InsigniaId, -1, -(DueDate = ${day}) from LocalVoucherExtended
    cross join LocalVoucher on LocalVoucher.CouponId = LocalVoucherExtended.CouponId where Discarded and ${due} >= ${day}) as Own
  join LocalInsignia as Brand on Brand.Id = Own.InsigniaId
  left join LocalInsignia as Parent on Parent.Id = Brand.InsigniaId_Parent
  join LocalInsignia on LocalInsignia.Id = ifnull(Parent.Id, Brand.Id)
  where ${isShown(day)}
  group by LocalInsignia.Id having sum(Own.Coupons) > 0 order by LocalInsignia.Priority, LocalInsignia.Id`,
)

/** The valid coupons of a brand and of the brands under it, and the one that was tapped. */
export const GetVouchersOfInsignia = query(
  { ...couponParts, LocalInsigniaExtended },
  (day: Day, brand: Long, CouponId: string) => sql`${byBrand}
  left join LocalInsigniaExtended on LocalInsigniaExtended.Id = LocalInsignia.Id
  where ${brand} in (LocalInsignia.Id, LocalInsignia.InsigniaId_Parent) and (${due} >= ${day} or LocalVoucher.CouponId = ${CouponId})
  and Discarded is not true
  ${inOrder(day)}`,
  100,
)

/** Those of them that the phone still has. */
export const GetVouchersById = query({ LocalVoucher }, (CouponIds: string[]) => sql`from LocalVoucher where CouponId in ${CouponIds}`)

/** The archive; what ends first comes first. */
export const GetCouponsDiscarded = query(
  { LocalInsignia, LocalVoucher },
  () => sql`
  from LocalVoucherExtended
  join LocalVoucher on LocalVoucher.CouponId = LocalVoucherExtended.CouponId
  join LocalInsignia on LocalInsignia.Id = LocalVoucher.InsigniaId
  where Discarded order by ${due}, LocalVoucher.Id`,
)

export const CountCouponsDiscarded = query(
  { Coupons: integer() },
  () => sql`
  select count(*) as Coupons from LocalVoucherExtended join LocalVoucher on LocalVoucher.CouponId = LocalVoucherExtended.CouponId
  where Discarded`,
)

/** The brands that have coupons in the wallet, or in the archive, and the names of the brands under them. The archive keeps ended ones too. */
export const GetInsignias = query(
  { LocalInsignia, Includes: text() },
  (day: Day, IsDiscardedView: boolean) => sql`
  select group_concat(iif(Brand.Id = LocalInsignia.Id, null, Brand.Name)) as Includes
  from LocalInsignia as Brand
  left join LocalInsignia as Parent on Parent.Id = Brand.InsigniaId_Parent
  join LocalInsignia on LocalInsignia.Id = ifnull(Parent.Id, Brand.Id)
  where exists (
    select 1 from LocalVoucher
    where InsigniaId = Brand.Id and (${IsDiscardedView} or ${due} >= ${day})
    and CouponId in (select CouponId from LocalVoucherExtended where Discarded) = ${IsDiscardedView})
  group by LocalInsignia.Id order by LocalInsignia.Priority, LocalInsignia.Id`,
)
