/*
 * Answers for the coupons a cardholder holds and for the store where points buy more. A scanned
 * product is matched to a shelf and held against one coupon; an exchange looks the prizes of the
 * day up again, so that it takes neither price nor availability from the phone.
 */
import { CheckProduct, ProductPopupType } from '../../src/contracts/endpoints/coupons'
import { GetPointsAndStoreCoupons, PerformExchange } from '../../src/contracts/endpoints/couponStore'
import { startOf, today } from '../../src/runtime/dates'
import { sum } from '../../src/runtime/numbers'
import { answer } from '../runtime/answer'
import { isFor } from './savings'
import { couponStoreOf, hasBought, ownCouponsOf } from './store'
import { switches } from '../development/switches'
import { nextMonth } from '../programme/dates'
import { prizesOn } from './prizes.content'
import { shelfOfBarcode } from './products.content'

answer(CheckProduct, ({ CouponId, Barcode }, { account }) => {
  const coupon = ownCouponsOf(account).find(own => own.CouponId === CouponId)
  const shelf = shelfOfBarcode(Barcode)
  // An unknown barcode gets the same answer as a coupon that the account doesn't hold.
  if (!coupon || !shelf) return { ProductPopupType: ProductPopupType.notFound }
  return {
    ProductPopupType: isFor(coupon, shelf) ? ProductPopupType.valid : ProductPopupType.notValid,
  }
})

answer(GetPointsAndStoreCoupons, (_, { account }) => {
  const prizes = prizesOn(today())
  return {
    Points: account.Points,
    NextPointsResetDate: startOf(nextMonth(today())),
    CouponStore_Prize: prizes.map(({ id, points, words, english, picture }) => ({
      CouponStore_Prize: { Id: id, Description: words, Description_EN: english, Token: points, ImagePath: `/art/coupons/${picture}.svg` },
      IsBought: hasBought(account, id),
    })),
    HasBoughtAll: prizes.every(({ id }) => hasBought(account, id)),
    NextCouponsResetDate: nextMonth(today()),
  }
})

/** Prices are the store's, and nothing is given in part. */
answer(PerformExchange, ({ CouponStorePrizeId_List }, { account }) => {
  const ids = new Set(CouponStorePrizeId_List.map(row => Number(row.CouponStore_PrizeIdentifierList)))
  const prizes = prizesOn(today()).filter(({ id }) => ids.has(id) && !hasBought(account, id))
  const price = sum(prizes.map(({ points }) => points))
  // The length is held against the list as it was sent, so one unknown, already bought or repeated
  // prize refuses the whole exchange: 7 and 7 are two rows but one prize. All checks stand before
  // the points are taken, which leaves nothing to undo.
  if (!ids.size || prizes.length < CouponStorePrizeId_List.length || price > account.Points || switches.IsExchangeRefused)
    return { IsSuccess: false }
  account.Points -= price
  couponStoreOf(account).Bought.push(...prizes.map(({ id }) => ({ PrizeId: id, Day: today() })))
  return { IsSuccess: true }
})
