import { CouponType } from '../../contracts/records/couponCodes'
import { CarouselType } from '../../contracts/records/tables'
import {
  LocalAccountBalanceItemsDetail,
  LocalCarousel,
  LocalCarousel_,
  LocalCarouselBanner,
  LocalCarouselBanner_,
  LocalCarouselQuickActions,
  LocalEndPoint,
  LocalGamingCampaigns,
  LocalHomePageCarouselCoupon,
  LocalSoccerLeaguePurchaseGames,
  LocalVoucher,
} from '../../localdb/entities'
import { query, sql } from '../../localdb/query'
import type { Day, Long } from '../../runtime'
import { isShownOn, lastDay } from '../../services/validity'

/** The part of the balance that ends first. */
export const GetNextBalanceToEnd = query(
  { LocalAccountBalanceItemsDetail },
  (today: Day) => sql`from LocalAccountBalanceItemsDetail where AmountUseable > 0 and Date >= ${today} order by Date`,
  1,
)

export const GetLocalCarouselQuickActionsByDates = query(
  { LocalCarouselQuickActions },
  (today: Day) => sql`from LocalCarouselQuickActions where QuickActionPosition > 0 and ${isShownOn(today)} order by QuickActionPosition`,
  50,
)

/** With the place that the closing card of a coupon carousel leads to. */
export const GetLocalCarousels = query(
  { LocalCarousel, LocalEndPoint },
  () => sql`
  from LocalCarousel left join LocalEndPoint on LocalEndPoint.Id = LastCoupon_EndPointId
  where CarouselTypeId in ${[CarouselType.banners, CarouselType.coupons]} order by OrderInScreen`,
)

export const GetLocalHomePageCarouselCoupon = query(
  { LocalHomePageCarouselCoupon },
  (today: Day) => sql`from LocalHomePageCarouselCoupon where StartDate <= ${today} and EndDate >= ${today} order by CarouselId, Position`,
  50,
)

export const GetLocalBannersByCarouselId = query(
  { LocalCarouselBanner, LocalEndPoint },
  (carousel: Long, today: Day, withAds: boolean) => sql`
  from LocalCarouselBanner left join LocalEndPoint on LocalEndPoint.Id = EndPointId
  where CarouselId = ${carousel} and ${isShownOn(today)} and iif(IsRetailMedia, ${withAds}, LocalEndPoint.Id is not null)
  order by Ranking, LocalCarouselBanner.Id`,
  5,
)

/** The coupon hasn't been put away. */
const isKept = sql`CouponId not in (select CouponId from LocalVoucherExtended where Discarded)`

/** The coupon that a banner promises, while it lies in the wallet. */
export const GetPromisedCoupon = query(
  { LocalVoucher },
  (CouponId: string) => sql`
  from LocalVoucher where CouponId = ${CouponId} and ${isKept}`,
  1,
)

/** The banners of advantages and partners. */
export const GetLocalBannerRelationships = query(
  { LocalCarouselBanner, LocalEndPoint },
  (today: Day) => sql`
  from LocalCarouselBanner join LocalEndPoint on LocalEndPoint.Id = EndPointId join LocalCarousel on LocalCarousel.Id = CarouselId
  where CarouselTypeId in ${[CarouselType.advantages, CarouselType.partnerships]} and ${isShownOn(today)} and not IsRetailMedia
  order by Ranking, LocalCarouselBanner.Id`,
  4,
)

export const GetLocalCarousels_ = query({ LocalCarousel_ }, () => sql`from LocalCarousel_ order by Ranking`)

export const GetLocalBannersByCarouselId_ = query(
  { LocalCarouselBanner_ },
  (carousel: Long, today: Day) => sql`
  from LocalCarouselBanner_ where CarouselId = ${carousel} and ${isShownOn(today)} order by Ranking, Id`,
  20,
)

export const GetLocalGamingCampaignsBanners = query(
  { LocalGamingCampaigns },
  () => sql`from LocalGamingCampaigns where ShowCarousel order by CanPlay desc, "Order"`,
  15,
)

/** The league games that the cardholder has tickets for and that can be lived in the app now. */
export const GetLocalPurchaseGamesFanEngagement = query(
  { LocalSoccerLeaguePurchaseGames },
  () => sql`from LocalSoccerLeaguePurchaseGames where IsFanEngagementStart order by GameDate`,
  5,
)

/** New coupons that only the app has; those that end first come first. */
export const GetLocalVouchersNotSeen = query(
  { LocalVoucher },
  (today: Day) => sql`
  from LocalVoucher where not IsSeen and CouponType = ${CouponType.AppExclusive} and StartDate <= ${today} and ${lastDay('DueDate')} >= ${today}
  and ${isKept}
  order by ${lastDay('DueDate')}, Id`,
  5,
)

/** Every quick action that the cardholder can have, the chosen ones first. */
export const GetLocalCarouselQuickActionsByStartDate = query(
  { LocalCarouselQuickActions },
  (today: Day) => sql`
  from LocalCarouselQuickActions where ${isShownOn(today)}
  order by QuickActionPosition = 0, QuickActionPosition, Id`,
)
