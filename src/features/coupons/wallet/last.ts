import type { Long } from '../../../runtime'

/**
 * What stands in the wallet while the app runs: the pocket that was open
 * last, a coupon in it, and the brands to which the archive is narrowed.
 */
export const last = { InsigniaId: 0 as Long, CouponId: '', ArchivedBrands: [] as Long[] }
