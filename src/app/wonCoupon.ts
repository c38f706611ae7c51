import { go, type Long } from '../runtime'
import { OfflineDataSync } from '../sync/run'

/** What an answer says of the coupon that it has given. */
export interface WonCoupon {
  CouponId: string
  /** The brand among whose coupons it lies. */
  InsigniaId: Long
}

/** Opens it. It comes with the synchronisation that its step has begun. */
export async function seeCoupon({ CouponId, InsigniaId }: WonCoupon) {
  if (!CouponId) return go('Coupons_List')
  await OfflineDataSync('Vouchers')
  await go('CouponDetail', { LocalParentInsigniaId: InsigniaId, CouponId })
}
