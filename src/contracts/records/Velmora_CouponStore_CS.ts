// The whole contract with the back end, also what this app doesn't read.

import { boolean, long, record, text, words } from '../../runtime/record'
import { asItCame } from './asItCame'

/** What the cardholder can buy with points. */
export const CouponStore_PrizeRec = record({
  Id: long(),
  Description: words(),
  Description_EN: words(),
  /** The price in points. */
  Token: long(),
  ImagePath: text(),
})

/** A prize, and whether its coupon is the cardholder's already. */
export const CouponStore_Prize_Coupon_StrcRec = record({ CouponStore_Prize: CouponStore_PrizeRec, IsBought: boolean() })

export const CouponStore_Points_Logs_DescriptionsRec = asItCame
