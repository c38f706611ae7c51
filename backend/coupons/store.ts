import { Sync_VouchersRec } from '../../src/contracts/records/Velmora_CS'
import type { Day } from '../../src/runtime/dates'
import { today } from '../../src/runtime/dates'
import { accountPart } from '../runtime/accountPart'
import type { Account } from '../runtime/cardholder'
import { addTo, whole } from '../runtime/dataSets'
import { personOf } from '../programme/cardholders'
import { couponsOf, isInSeason, voucher, type Voucher } from './coupons.content'
import { nextMonth } from '../programme/dates'
import { prizeOf } from './prizes.content'

/** What points have bought, and the coupons that a past purchase got afterwards. */
export const couponStoreOf = accountPart('couponStore', () => ({ Bought: [] as { PrizeId: number; Day: Day }[], Used: [] as string[] }))

/** Each prize can be bought once while it is on offer. */
export const hasBought = (account: Account, PrizeId: number, day = today()) =>
  couponStoreOf(account).Bought.some(bought => bought.PrizeId === PrizeId && nextMonth(bought.Day) === nextMonth(day))

/** The coupons that came of it, until they end. */
export const boughtCouponsOf = (account: Account, day = today()) =>
  couponStoreOf(account)
    .Bought.flatMap(({ PrizeId, Day }) => {
      const prize = prizeOf(PrizeId)
      return prize ? [voucher({ ...prize, id: Number(`${PrizeId}${Day.replaceAll('-', '')}`) }, Day)] : []
    })
    .filter(({ DueDate }) => DueDate >= day)

addTo(Sync_VouchersRec, 'couponStore', account => ({ Sync_VouchersDetails: boughtCouponsOf(account) }))

/** All that this cardholder may still use: what the programme gives and what the areas add. Each is valid once. */
export function ownCouponsOf(account: Account) {
  const { Used } = couponStoreOf(account)
  const { Sync_VouchersDetails } = whole(Sync_VouchersRec, account, { Sync_VouchersDetails: couponsOf(personOf(account)) })
  return (Sync_VouchersDetails as Voucher[]).filter(({ CouponId, coupon }) => !Used.includes(CouponId) && isInSeason(coupon))
}
