import type { Day } from '../../runtime/dates'

/** A coupon's `Type`: how its `Amount` counts. */
export const SavingType = { Percentage: 'Percentage', Euros: 'Euros', EurosALitre: 'EurosALitre' }

/** A coupon's `CouponType`: who or what it is kept for; mostly empty. */
export const CouponType = {
  AppExclusive: 'AppExclusive',
  XmasExclusive: 'XmasExclusive',
  WeekendOnly: 'WeekendOnly',
  OnlineOnly: 'OnlineOnly',
}

const isWeekend = (day: Day) => [0, 6].includes(new Date(day).getUTCDay())

/** What no till takes on that day, though it lies between the coupon's first and last. */
export const notTakenOn = (day: Day) => (isWeekend(day) ? [CouponType.OnlineOnly] : [CouponType.OnlineOnly, CouponType.WeekendOnly])
