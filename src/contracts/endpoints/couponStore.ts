import { dataAction, doneOnce, serverAction } from '../../runtime/endpoint'
import { boolean, date, dateTime, list, long, record, rows } from '../../runtime/record'
import { CouponStore_Prize_Coupon_StrcRec } from '../records/Velmora_CouponStore_CS'

const store = 'Velmora/UI_CouponsStore/CouponStore'

export const GetPointsAndStoreCoupons = dataAction(store, 'GetPointsAndStoreCoupons', {}, {
  Points: long(),
  /** When they end. */
  NextPointsResetDate: dateTime(),
  CouponStore_Prize: rows(CouponStore_Prize_Coupon_StrcRec),
  HasBoughtAll: boolean(),
  /** When other prizes come. */
  NextCouponsResetDate: date(),
})

/** Gives the coupons of these prizes for points: all of them, or none where the store refuses. */
export const PerformExchange = doneOnce(serverAction(store, 'PerformExchange',
  { CouponStorePrizeId_List: list(record({ CouponStore_PrizeIdentifierList: long() })) }, { IsSuccess: boolean() }))
