import { boolean, dateTime, integer, long, text } from '../../runtime/record'
import { indexed, own, reference, unique } from '../columns'
import { entity } from '../entity'
import { couponColumns } from './couponColumns'

/** A store brand, under the back end's id. */
export const LocalInsignia = entity('LocalInsignia', {
  Id: long(),
  Name: text(),
  Label: text(),
  Code_Upper: text(),
  CouponsFilter: own(boolean()),
  TransactionsFilter: own(boolean()),
  Color: text(),
  Priority: indexed(integer()),
  ImagePath: text(),
  ThumbnailPath: text(),
  DarkImagePath: text(),
  DarkThumbnailPath: text(),
  NumberOfStores: long(),
  StoresFilter: own(boolean()),
  InsigniaId_Parent: reference(),
  CanReturnReceipt: boolean(),
  FaviconLightPath: text(),
  FaviconDarkPath: text(),
})

/** A brand's rules for recovered purchases and ratings, under the brand's id. */
export const LocalInsigniaExtended = entity('LocalInsigniaExtended', {
  Id: long(),
  RecoveryTransactions: boolean(),
  RecoveryCoupons: boolean(),
  /** How many days back a purchase can be recovered. */
  RecoveryDays: integer(),
  /** How often in `RecoveryInterval`. */
  RecoveryTimes: integer(),
  /** In days. */
  RecoveryInterval: integer(),
  RecuperationDate: own(dateTime()),
  RecuperationTimes: own(integer()),
  ShowCouponVerifier: boolean(),
  HasPostTransactionRating: boolean(),
})

export const LocalVoucher = entity('LocalVoucher', {
  Id: long(),
  CouponId: unique(text()),
  ...couponColumns,
  IsSeen: own(boolean()),
})

/** What the cardholder did with a coupon. A coupon without such a row is not archived, liked or chosen. */
export const LocalVoucherExtended = entity('LocalVoucherExtended', {
  Id: long(),
  CouponId: unique(text()),
  Discarded: boolean(),
  Liked: boolean(),
  SelectedToUse: boolean(),
  hasCalendar: boolean(),
})

/** The coupons that one past purchase can still get. */
export const LocalRecoverVoucher = entity('LocalRecoverVoucher', {
  Id: long(),
  ...couponColumns,
  SelectedToUse: boolean(),
})
