import { LocalVoucher } from '../localdb/entities'
import { query, sql } from '../localdb/query'
import { go, type Long } from '../runtime'
import { syncInTime } from '../sync/run'

/** What an answer says of the coupon that it has given. */
export interface WonCoupon {
  CouponId: string
  /** The brand among whose coupons it lies. */
  InsigniaId: Long
}

const find = query({ LocalVoucher }, (CouponId: string) => sql`from LocalVoucher where CouponId = ${CouponId}`, 1)

/** Opens it. The synchronisation that its step has begun has mostly brought it by now. */
export async function seeCoupon({ CouponId, InsigniaId }: WonCoupon) {
  if (!CouponId) return go('Coupons_List')
  if (!(await find(CouponId)).length) await syncInTime('Vouchers')
  await go('CouponDetail', { LocalParentInsigniaId: InsigniaId, CouponId })
}
