import { GetTransactionDetail } from '../../contracts/endpoints/UI_Transactions'
import { AccountTransactionType } from '../../contracts/records/tables'
import { TransactionDetailRec } from '../../contracts/records/Velmora_Customers_IS'
import { LocalTransactionDetail } from '../../localdb/entities'
import { CheckConnection } from '../../services/device'
import { CommunicationError } from '../../runtime/errors'
import type { Of } from '../../runtime/record'

/** Fetches one purchase in full. Without an answer it says why and throws nothing: the phone may know the purchase. */
export async function TransactionNetworkStatus(TransactionApiId: string, seconds?: number) {
  const failed = { Success: false, Exception: true, ErrorMessage: '', Response: TransactionDetailRec() }
  if (!CheckConnection()) return failed
  try {
    const { Success, ErrorMessage, TransactionDetail: Response } = await GetTransactionDetail({ TransactionApiId }, { seconds })
    return { Success, Exception: false, ErrorMessage, Response }
  } catch (error) {
    if (error instanceof CommunicationError) return failed
    throw error
  }
}

/** What the phone keeps of a purchase, under the number that it has now. */
export const keptOf = (detail: Of<typeof TransactionDetailRec>, TransactionApiId: string) => LocalTransactionDetail({
  Amount: detail.Amount,
  CardNumber: detail.CardNumber,
  RetailStoreId: detail.RetailStoreID,
  RetailStoreName: detail.RetailStoreName,
  TransactionDate: detail.TransactionDate,
  TransactionType: detail.TransactionType,
  EarnedAmount: detail.EarnedAmount,
  UsedAmount: detail.UsedAmount,
  TransactionApiId,
  TransactionUrlPdf: detail.LinkToReceptOnlinePDF,
  ReasonCodeDesc: detail.ReasonCodeDesc,
  UsedOrbelleToPay: detail.UsedOrbelleToPay,
  DocumentId: detail.DocumentId,
})

/** Numbers count as numbers, whatever their length: 9 comes before 10. */
export const isEarlier = (id: string, other: string) =>
  (/^\d+$/.test(id) && /^\d+$/.test(other) ? BigInt(id) < BigInt(other) : id < other)

export const isReturn = (type: number) => type === AccountTransactionType.devolucao || type === AccountTransactionType.devolucaoOrbelle

/** A purchase that the phone knows under an earlier number has been recovered; a return only names its purchase. */
export const isRecovered = (earlier: string | undefined, id: string, type: number) => earlier !== undefined && !isReturn(type) && isEarlier(earlier, id)
