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

/** The coupons that came of it. */
export const boughtCouponsOf = (account: Account) =>
  couponStoreOf(account).Bought.flatMap(({ PrizeId, Day }) => {
    const prize = prizeOf(PrizeId)
    return prize ? [voucher({ ...prize, id: Number(`${PrizeId}${Day.replaceAll('-', '')}`) }, Day)] : []
  })

addTo(Sync_VouchersRec, 'couponStore', account => ({ Sync_VouchersDetails: boughtCouponsOf(account) }))

/** All that this cardholder may still use, or might have used on a day before: what the programme gives and what the areas add. Each is valid once. */
export function ownCouponsOf(account: Account, day = today()) {
  const { Used } = couponStoreOf(account),
    added = whole(Sync_VouchersRec, account).Sync_VouchersDetails as Voucher[]
  return [...couponsOf(personOf(account), day), ...added.filter(({ DueDate }) => DueDate >= day)].filter(
    ({ CouponId, coupon }) => !Used.includes(CouponId) && isInSeason(coupon, day),
  )
}
