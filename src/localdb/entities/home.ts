import { boolean, date, dateTime, integer, long, text } from '../../runtime/record'
import { own, reference, rounded, unique } from '../columns'
import { entity } from '../entity'
import { couponColumns } from './couponColumns'

/** Where a tap leads: to a place of the app (`ContextId`) or to an address. */
export const LocalEndPoint = entity('LocalEndPoint', {
  Id: long(),
  EndPointTypeId: reference(integer()),
  ContextId: reference(integer()),
  EndPointAddress: text(),
  StampId: reference(),
})

export const LocalCarousel = entity('LocalCarousel', {
  Id: long(),
  Title: text(),
  TitleEN: text(),
  OrderInScreen: integer(),
  CarouselTypeId: reference(integer()),
  LastCoupon_Title: text(),
  LastCoupon_Description: text(),
  LastCoupon_Color: text(),
  LastCoupon_EndPointId: reference(),
  LastCoupon_IsActive: boolean(),
  LastCoupon_IconPath: text(),
  LastCoupon_PicturePath: text(),
  Autoplay: text(),
})

/** A carousel of the content editors. */
export const LocalCarousel_ = entity('LocalCarousel_', {
  Id: long(),
  Title: text(),
  TitleEN: text(),
  Ranking: integer(),
  Autoplay: text(),
})

export const LocalCarouselBanner = entity('LocalCarouselBanner', {
  Id: long(),
  Description: text(),
  Ranking: integer(),
  StartDate: date(),
  EndDate: date(),
  CarouselId: reference(),
  IsLast: boolean(),
  EndPointId: reference(),
  SegmentedEndPoint: text(),
  Filename: text(),
  ImagePath: text(),
  RelationshipId: reference(),
  IsRetailMedia: boolean(),
  RetailMediaZoneId: long(),
  RetailMediaAdTypeId: long(),
})

/** A banner of the content editors, which carries its own destination. */
export const LocalCarouselBanner_ = entity('LocalCarouselBanner_', {
  Id: long(),
  Name: text(),
  Ranking: integer(),
  StartDate: date(),
  EndDate: date(),
  CarouselId: reference(),
  IsRetailMedia: boolean(),
  RetailMediaZoneId: long(),
  RetailMediaAdTypeId: long(),
  EndPointTypeId: reference(integer()),
  EndPointAddress: text(),
  ContextId: reference(integer()),
  StampId: reference(),
  ImagePath: text(),
})

/** A coupon's place in a carousel. */
export const LocalCarouselCoupon = entity('LocalCarouselCoupon', {
  Id: long(),
  CouponNumber: text(),
  PositionInCarousel: rounded(8),
  StartDate: date(),
  EndDate: date(),
  CarouselId: reference(),
  IsLast: boolean(),
  EndPointId: reference(),
})

/** The coupons of the home page's carousels, ready to draw: coupon, brand and destination in one row. */
export const LocalHomePageCarouselCoupon = entity('LocalHomePageCarouselCoupon', {
  Id: long(),
  CarouselId: reference(),
  Position: integer(),
  EndDate: date(),
  CouponId: text(),
  ...couponColumns,
  InsigniaName: text(),
  InsigniaColor: text(),
  ImagePath: text(),
  DarkImagePath: text(),
  EndPointTypeId: reference(integer()),
  EndPointAddress: text(),
  ContextId: reference(integer()),
})

/** An advantage or a partner brand. */
export const LocalRelationship = entity('LocalRelationship', {
  Id: long(),
  RelationshipTypeId: reference(integer()),
  Title: text(),
  Subtitle: text(),
  Label: text(),
  Description: text(),
  ImagePath: text(),
})

/** Every quick action that the cardholder can have, once, and the places of those withdrawn. One without a position isn't in the home page's carousel. */
export const LocalCarouselQuickActions = entity('LocalCarouselQuickActions', {
  Id: long(),
  CarouselId: own(reference()),
  CarouselQuickActionsId: own(reference()),
  QuickActionId: unique(reference()),
  QuickActionPosition: own(integer()),
  Name: text(),
  NameEN: text(),
  ShowAppEditMode: boolean(),
  AllowsPersonalization: boolean(),
  StartDate: date(),
  EndDate: date(),
  ContextId: reference(integer()),
  Context_QA_label: text(),
  Context_QA_ClassFont: text(),
  /** When the cardholder chose the positions; from then on the back end's don't count. */
  UpdatedByClientAt: own(dateTime()),
})
