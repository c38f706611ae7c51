import type { Examples } from '../../runtime/router'

export default { CouponDetail: { LocalParentInsigniaId: 1, CouponId: '101' } } satisfies Examples
