/*
 * Reads balance items and vouchers from the local database, each query naming the entities its
 * rows are made of.
 */
import { LocalAccountBalanceItem, LocalInsignia, LocalVoucher } from '../../localdb/entities'
import { query, sql } from '../../localdb/query'
import type { Day } from '../../runtime'
import { isValidOn } from '../../services/validity'

export const GetLocalAccountBalanceItems = query({ LocalAccountBalanceItem }, () => sql`from LocalAccountBalanceItem order by Id`, 9999)

/**
 * The left join keeps vouchers whose insignia isn't stored. Ordering by InsigniaId first puts
 * vouchers of the same insignia next to each other.
 */
export const GetVouchersToUse = query(
  { LocalVoucher, LocalInsignia },
  (CouponIds: string[]) => sql`
  from LocalVoucher left join LocalInsignia on LocalInsignia.Id = InsigniaId
  where CouponId in ${CouponIds} order by InsigniaId, LocalVoucher.Id`,
)

/** What is chosen for the next purchase. */
export const GetVouchersChosen = query(
  { LocalVoucher },
  (day: Day) => sql`
  from LocalVoucher where ${isValidOn(day)}
    and CouponId in (select CouponId from LocalVoucherExtended where SelectedToUse and Discarded is not true)`,
)
