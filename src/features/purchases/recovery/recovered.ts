import type { AddTransaction, AssociateAudit } from '../../../contracts/endpoints/purchases'
import { date, decimal, type Endpoint, isNullDate, long, type Of, record, say, text } from '../../../runtime'
import { Recovery_Set } from '../../../services/coupons'
import { SnackBar } from '../../../services/messages'
import { lastOutcome } from '../../../services/once'
import { LocalTransactionDetail_CreateOrUpdate } from '../../../services/purchases'
import { SavingsHaveChanged } from '../../../services/variables'
import { TriggerOfflineDataSync } from '../../../sync/run'
import { keptOf } from '../opening'

/** The purchase that is being recovered, as its receipt names it. */
export const recoveryInputs = {
  Date: date(),
  /** As it is shown. */
  Store: text(),
  InsigniaId: long(),
  AuditTrailNumber: text(),
  TransactionValue: decimal(),
}
export const RecoveryInputs = record(recoveryInputs)
type Inputs = Of<typeof RecoveryInputs>

export const receiptOf = ({ Date: TransactionDate, InsigniaId, AuditTrailNumber, TransactionValue }: Inputs) => ({
  TransactionDate,
  InsigniaId,
  AuditTrailNumber,
  TransactionValue,
})

type Recovered = Of<typeof AddTransaction.outputs> | Of<typeof AssociateAudit.outputs>

/** The phone keeps the purchase under its new number, and fetches what else has changed. */
export async function keepRecovered(
  { NewTransactionId, TransactionDetail }: Recovered,
  { Date, InsigniaId }: Pick<Inputs, 'Date' | 'InsigniaId'>,
) {
  const TransactionDate = isNullDate(TransactionDetail.TransactionDate) ? `${Date}T12:00:00.000Z` : TransactionDetail.TransactionDate
  await LocalTransactionDetail_CreateOrUpdate(keptOf({ ...TransactionDetail, TransactionDate }, NewTransactionId))
  await Recovery_Set(InsigniaId)
  SavingsHaveChanged()
  TriggerOfflineDataSync('Transactions', 'Balance', 'Vouchers')
}

/** Opens it as what it is. */
export const detailInputs = (
  { NewTransactionId, TransactionTypeId, TransactionTypeLabel }: Recovered,
  { InsigniaId }: Pick<Inputs, 'InsigniaId'>,
) => ({
  TransactionId: NewTransactionId,
  InsigniaId,
  AccountTransactionTypeId: TransactionTypeId,
  IsRecoveredTransaction: true,
  TransactionTypeLabel,
})

/** The app was closed before the last answer came: tells that the purchase is on the card. */
export async function tellLastOutcome(endpoint: Endpoint<any, { IsSuccess: boolean }>) {
  const outcome = await lastOutcome(endpoint)
  if (!outcome?.IsSuccess) return
  SnackBar(say('A compra que recuperou antes já está no seu cartão.', 'The purchase that you recovered before is on your card.'), 6000)
  TriggerOfflineDataSync('Transactions', 'Balance', 'Vouchers')
}
