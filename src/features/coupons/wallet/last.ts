import type { Long } from '../../../runtime/numbers'

/** What was open last in the wallet, while the app runs: a pocket, and a coupon in it. */
export const last = { InsigniaId: 0 as Long, CouponId: '' }
