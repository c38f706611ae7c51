/*
 * Rebuilds the table of coupons for the home page's carousels in one transaction. The old rows go
 * first, then a single statement picks the valid coupons, gives them places and stores them with
 * their insignia and end point. The day handed in decides what counts as valid.
 */
import { CarouselType, Context, EndPointType } from '../contracts/records/tables'
import { couponColumns } from '../localdb/entities/couponColumns'
import { sql } from '../localdb/query'
import { execute, transaction } from '../localdb/write'
import { nullDate, today } from '../runtime'
import { lastDay } from './validity'

/**
 * Holds no bound values: the names go into the SQL as text. Insert and select share it, so their
 * columns can't fall out of step.
 */
const columns = { text: Object.keys(couponColumns).join(), values: [] }

/**
 * Works out anew which coupons the home page's carousels show: the first four places of each carousel, and where places are free,
 * the coupons that end soonest. Call it after a change of a coupon's state that the home page should follow.
 */
export const UpdateLocal_HomePageCarouselCoupons = (CurrDate = today()) =>
  transaction(() => {
    void execute(sql`delete from LocalHomePageCarouselCoupon`)
    // Places are numbered after the join with `usable`, so a coupon that has ended or was
    // discarded leaves no gap. `Turn` pairs free places with spare coupons: if the first carousel
    // has three coupons and the second has one, the turns 1 to 4 are place 4 of the first, then 2,
    // 3 and 4 of the second. With only two spare coupons, the last two places stay empty. There
    // are at most four spares for all carousels together, and none that already has a slot, even
    // one beyond the fourth.
    void execute(sql`
    with
    usable as (
      select * from LocalVoucher
      where StartDate <= ${CurrDate} and ${lastDay('DueDate')} >= ${CurrDate}
        and CouponId not in (select CouponId from LocalVoucherExtended where Discarded)
    ),
    slots as (
      select CarouselId, CouponNumber, EndPointId, EndDate,
        row_number() over (partition by CarouselId order by PositionInCarousel, LocalCarouselCoupon.Id) as Position
      from LocalCarouselCoupon
      join LocalCarousel on LocalCarousel.Id = CarouselId and CarouselTypeId = ${CarouselType.coupons}
      join usable on CouponId = CouponNumber
      where LocalCarouselCoupon.StartDate <= ${CurrDate} and ${lastDay('EndDate')} >= ${CurrDate}
    ),
    free as (
      select LocalCarousel.Id as CarouselId, value as Position, row_number() over (order by OrderInScreen, LocalCarousel.Id, value) as Turn
      from LocalCarousel join json_each('[1,2,3,4]')
      where CarouselTypeId = ${CarouselType.coupons} and value > (select count(*) from slots where CarouselId = LocalCarousel.Id)
    ),
    extra as (
      select CouponId, row_number() over (order by ${lastDay('DueDate')}, Id) as Turn from usable
      where CouponId not in (select CouponNumber from slots) limit 4
    ),
    shown as (
      select CarouselId, Position, CouponNumber as CouponId, EndPointId, EndDate from slots where Position <= 4
      union all
      select CarouselId, Position, CouponId, null, ${nullDate} from free join extra using (Turn)
    )
    insert into LocalHomePageCarouselCoupon (
      CarouselId, Position, EndDate, CouponId, ${columns},
      InsigniaName, InsigniaColor, ImagePath, DarkImagePath, EndPointTypeId, EndPointAddress, ContextId
    )
    select
      CarouselId, Position, min(${lastDay('EndDate')}, ${lastDay('DueDate')}), CouponId, ${columns},
      ifnull(Name, ''), ifnull(Color, ''), ifnull(ImagePath, ''), ifnull(DarkImagePath, ''),
      ifnull(EndPointTypeId, ${EndPointType.internal}), ifnull(EndPointAddress, ''),
      iif(EndPointTypeId is null, ${Context.coupons}, ContextId)
    from shown
    join usable using (CouponId)
    left join LocalInsignia on LocalInsignia.Id = InsigniaId
    left join LocalEndPoint on LocalEndPoint.Id = EndPointId`)
  })
