/*
 * Keeps on the phone the coupons a past purchase can still get, and the count of recoveries at
 * each brand. `RecoveryVouchers` fills `LocalRecoverVoucher`, and `Voucher_SelectToUse` then marks
 * its rows by id. `RecoveryCoupons_Check` and `Recovery_Set` both take their count from
 * `recoveriesMade`, so the limit and the counter go by the same number.
 */
import { GetRecoveryVouchers } from '../../../contracts/endpoints/purchases'
import { recoveriesOn } from '../../../contracts/recovery'
import { LocalInsigniaExtended, LocalRecoverVoucher } from '../../../localdb/entities'
import { query, sql } from '../../../localdb/query'
import { execute } from '../../../localdb/write'
import { type Day, dayOf, type Long, now, type Of, today } from '../../../runtime'

const GetLocalInsigniaExtendedById = query(
  { LocalInsigniaExtended },
  (brand: Long) => sql`from LocalInsigniaExtended where Id = ${brand}`,
  1,
)

/** Fetches the coupons that a past purchase can still get, in place of those of the last search. */
export async function RecoveryVouchers(
  TransactionDate: Day,
  Brand: string,
  In_InsigniaId: Long = 0,
  { AuditTrailNumber = '', TransactionValue = 0 } = {},
) {
  const { ListVouchers } = await GetRecoveryVouchers({ TransactionDate, Brand, AuditTrailNumber, TransactionValue })
  // A coupon that comes with brand 0 takes the caller's; if the caller gave none either, it stays
  // 0.
  await LocalRecoverVoucher.replaceAll(ListVouchers.map(coupon => ({ ...coupon, InsigniaId: coupon.InsigniaId || In_InsigniaId })))
  return { HasVouchers: ListVouchers.length > 0 }
}

export const Voucher_SelectToUse = (LocalRecoverVoucherId: Long, ToUse: boolean) =>
  execute(sql`update LocalRecoverVoucher set SelectedToUse = ${ToUse} where Id = ${LocalRecoverVoucherId}`)

const recoveriesMade = ({ RecuperationDate, RecuperationTimes, RecoveryInterval }: Of<typeof LocalInsigniaExtended>) =>
  recoveriesOn(today(), { Since: dayOf(RecuperationDate), Times: RecuperationTimes }, RecoveryInterval).Times

/** Whether a purchase at this brand can still get coupons. */
export async function RecoveryCoupons_Check(InsigniaId: Long) {
  const { LocalInsigniaExtended: brand } = await GetLocalInsigniaExtendedById.first(InsigniaId)
  // The limit is strict: with `RecoveryTimes` 2, one recovery made still leaves room, two don't.
  return { CanRecovery: brand.RecoveryCoupons && recoveriesMade(brand) < brand.RecoveryTimes }
}

/** Counts a recovery at this brand. */
export async function Recovery_Set(InsigniaId: Long) {
  const { LocalInsigniaExtended: brand } = await GetLocalInsigniaExtendedById.first(InsigniaId)
  const made = recoveriesMade(brand)
  // With none counted, the date becomes now and the count 1. With 2 counted, it writes 3 and
  // leaves the date, since the count runs from there.
  await execute(sql`
    update LocalInsigniaExtended set RecuperationTimes = ${made + 1}, RecuperationDate = ${made ? brand.RecuperationDate : now()}
    where Id = ${InsigniaId}`)
}
