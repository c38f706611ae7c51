/*
 * Gives CouponDetail example inputs, checked against the type Examples.
 */
import type { Examples } from '../../runtime'

export default { CouponDetail: { LocalParentInsigniaId: 1, CouponId: '101' } } satisfies Examples
