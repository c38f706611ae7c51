import { GetTransactionDetail } from '../../contracts/endpoints/purchases'
import { isReturn } from '../../contracts/movements'
import { TransactionDetailRec } from '../../contracts/records/Velmora_Customers_IS'
import { LocalTransactionDetail } from '../../localdb/entities'
import { CommunicationError, now, type Of } from '../../runtime'
import { CheckConnection } from '../../services/device'
import { GetLocalTransactionDetailsByTransactionApiId } from './queries'

/** Keeps what an opened purchase shows. One that was opened before keeps its row, whatever key the given record has. */
export const LocalTransactionDetail_CreateOrUpdate = LocalTransactionDetail.createOrUpdate

/**
 * Fetches one purchase in full, and the phone keeps it. Without an answer
 * it says why and throws nothing: the phone may know the purchase.
 */
export async function TransactionNetworkStatus(TransactionApiId: string) {
  const failed = { Success: false, Exception: true, ErrorMessage: '', Response: TransactionDetailRec() }
  if (!CheckConnection()) return failed
  try {
    const { Success, ErrorMessage, TransactionDetail: Response } = await GetTransactionDetail({ TransactionApiId })
    if (Success) await LocalTransactionDetail_CreateOrUpdate({ ...keptOf(Response, TransactionApiId), UpdatedAt: now() })
    return { Success, Exception: false, ErrorMessage, Response }
  } catch (error) {
    if (error instanceof CommunicationError) return failed
    throw error
  }
}

/** What the phone keeps of a purchase, under the number that it has now. */
export const keptOf = (detail: Of<typeof TransactionDetailRec>, TransactionApiId: string) =>
  LocalTransactionDetail({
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

/** The purchase as the phone has it; empty where it has never come. */
export const readKnown = async (TransactionId: string) =>
  (await GetLocalTransactionDetailsByTransactionApiId.first(TransactionId)).LocalTransactionDetail

/** One that the phone has never seen is fetched. */
export async function readDetail(TransactionId: string): Promise<Of<typeof LocalTransactionDetail>> {
  const known = await readKnown(TransactionId)
  if (known.TransactionApiId || !TransactionId) return known
  await TransactionNetworkStatus(TransactionId)
  return readKnown(TransactionId)
}

/** Numbers count as numbers, whatever their length: 9 comes before 10. */
const isEarlier = (id: string, other: string) => (/^\d+$/.test(id) && /^\d+$/.test(other) ? BigInt(id) < BigInt(other) : id < other)

/** A purchase that the phone knows under an earlier number has been recovered; a return only names its purchase. */
export const isRecovered = (earlier: string | undefined, id: string, type: number) =>
  earlier !== undefined && !isReturn(type) && isEarlier(earlier, id)
