import type { AddTransaction, AssociateAudit } from '../../../contracts/endpoints/purchases'
import { date, decimal, isNullDate, long, type Of, record, text } from '../../../runtime'
import { Recovery_Set } from './recovery'
import { keptOf, LocalTransactionDetail_CreateOrUpdate } from '../opening'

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

/** The phone keeps the purchase under its new number, and under the old one too: by that it knows a recovered purchase ever after. */
export async function keepRecovered(
  { NewTransactionId, TransactionDetail }: Recovered,
  { Date, InsigniaId, AuditTrailNumber }: Pick<Inputs, 'Date' | 'InsigniaId' | 'AuditTrailNumber'>,
) {
  const TransactionDate = isNullDate(TransactionDetail.TransactionDate) ? `${Date}T12:00:00.000Z` : TransactionDetail.TransactionDate
  for (const id of [AuditTrailNumber, NewTransactionId])
    await LocalTransactionDetail_CreateOrUpdate(keptOf({ ...TransactionDetail, TransactionDate }, id))
  await Recovery_Set(InsigniaId)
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
