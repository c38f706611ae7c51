import { LocalAccountBalanceItem, LocalVoucher } from '../../localdb/entities'
import { query, sql } from '../../localdb/query'

export const GetLocalAccountBalanceItems = query({ LocalAccountBalanceItem }, () => sql`from LocalAccountBalanceItem order by Id`, 9999)

export const GetVouchersToUse = query(
  { LocalVoucher },
  (CouponIds: string[]) => sql`from LocalVoucher where CouponId in ${CouponIds} order by InsigniaId, Id`,
)
