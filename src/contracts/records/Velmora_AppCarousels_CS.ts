// The whole contract with the back end, also what this app doesn't read.

import { apart, boolean, date, decimal, integer, long, record, rows, text, words } from '../../runtime/record'
import { asItCame } from './asItCame'

/** Its type is one of `CarouselType`; the `LastCoupon_` fields are the card that closes a carousel of coupons. */
export const HomePage_Carousel_DetailRec = record({
  Id: long(),
  Title: words(),
  TitleEN: words(),
  OrderInScreen: integer(),
  CarouselTypeId: integer(),
  LastCoupon_Title: words(),
  LastCoupon_Description: words(),
  LastCoupon_Color: text(),
  LastCoupon_EndPointId: long(),
  LastCoupon_IsActive: boolean(),
  LastCoupon_IconPath: text(),
  LastCoupon_PicturePath: text(),
  Autoplay: text(),
})

export const Sync_CarouselBannersDetailRec = record({
  Id: long(),
  Description: words(),
  Ranking: integer(),
  StartDate: date(),
  EndDate: date(),
  CarouselId: long(),
  IsLast: boolean(),
  EndPointId: long(),
  /** The `CouponId` of a coupon that it promises. */
  SegmentedEndPoint: text(),
  Filename: text(),
  ImagePath: text(),
  RelationshipId: long(),
  IsRetailMedia: boolean(),
  RetailMediaZoneId: long(),
  RetailMediaAdTypeId: long(),
})

/** A coupon's place in a carousel. */
export const Sync_CarouselCouponsDetailsRec = record({
  Id: long(),
  /** The coupon's `CouponId`. */
  CouponNumber: text(),
  PositionInCarousel: decimal(),
  StartDate: date(),
  EndDate: date(),
  CarouselId: long(),
  IsLast: boolean(),
  EndPointId: long(),
})

/** A quick action's place in the home page's carousel. */
export const Sync_CarouselQuickActionsDetailsRec = record({
  CarouselId: long(),
  CarouselQuickActionsId: long(),
  QuickActionId: long(),
  QuickActionPosition: integer(),
})

/** Where a tap leads: by `EndPointTypeId`, to the place `ContextId` or to the address. */
export const EndPointDetailRec = record({
  Id: long(),
  EndPointTypeId: integer(),
  ContextId: integer(),
  EndPointAddress: text(),
  StampId: long(),
})

export const Sync_CarouselsRec = record({ CarouselDetail: rows(HomePage_Carousel_DetailRec), LastSyncCarouselsGUID: text() })
export const Sync_CarouselBannersRec = record({ Sync_CarouselBannersDetail: rows(Sync_CarouselBannersDetailRec),
  LastSyncCaroucelBannersGUID: text() })
export const Sync_CarouselCouponsRec = record({ Sync_CaroucelcouponsDetail: rows(Sync_CarouselCouponsDetailsRec),
  LastSyncCaroucelCouponsGUID: text() })
export const Sync_CarouselQuickActionsRec = record({
  Sync_CarouselQuickActionsDetails: rows(Sync_CarouselQuickActionsDetailsRec),
  LastSyncCarouselQuickActionsGUID: text(),
})
export const Sync_EndPointsRec = record({ EndPoints: rows(EndPointDetailRec), LastSyncEndPointsGUID: text() })

export const Sync_Selective_Carousels_CSRec = record(apart({
  Sync_Carousels: Sync_CarouselsRec,
  Sync_CarouselBanners: Sync_CarouselBannersRec,
  Sync_CarouselCoupons: Sync_CarouselCouponsRec,
  Sync_CarouselQuickActions: Sync_CarouselQuickActionsRec,
  Sync_EndPoints: Sync_EndPointsRec,
}))

/** The rows of `CarouselType`, and those that say for whom a banner is. */
export const CarouselTypeRec = record({ Id: integer(), Label: text(), ContextIn: integer() })
export const CarouselBannerSegmentationTypeRec = record({ Id: integer(), Label: text(), Order: integer(), Is_Active: boolean() })

// The app knows these by name only.

export const CarouselRec = asItCame
export const CarouselBannerRec = asItCame
export const CarouselQuickActionsRec = asItCame
export const CarouselCouponCardNumberRec = asItCame
