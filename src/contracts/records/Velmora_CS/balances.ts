// The whole contract with the back end, also what this app doesn't read.

import { boolean, dateTime, decimal, integer, list, long, record, text } from '../../../runtime/record'
import { Sync_AccountBalanceItemRec, Sync_VouchersDetailRec } from './sync'

// The cardholder's money and purchases, as the back end's services tell each other of them.

/** A line of a balance; the synchronisation brings the same. */
export const BalanceItemRec = Sync_AccountBalanceItemRec

/** What can be spent at one brand. */
export const DMGRec = record({ InsigniaId: long(), Code: text(), Balance: decimal() })

export const VouchersRec = Sync_VouchersDetailRec
export const VouchersResponseRec = record({
  /** A text, as it came. */
  BalanceValue: text(),
  VouchersList: list(VouchersRec),
  toRebate: boolean(),
})

export const TransactionResult_NewRec = record({ TransactionId: text(), Date: dateTime(), Value: decimal() })
export const GetAccountTransactionsResultRec = record({ Code: long(), Message: text(), Result: list(TransactionResult_NewRec) })
export const Get_transactionsResponseRec = record({ GetAccountTransactionsResult: GetAccountTransactionsResultRec })
export const TransactionPdfResponseRec = record({ LinkToReceptOnlinePDF: text() })

/** The back end's access to the service that makes PDFs, and the number of the last transaction. */
export const SettingsRec = record({
  Id: long(), PdfAccessToken: text(), PdfAccessTokenCreatedAt: dateTime(), PdfAccessTokenExpireIn: long(), PdfAccessTokenType: text(),
  TransactionSequence: integer(),
})
export const TransactionSequence_SettingsRec = record({ TransactionSequence: integer() })

export const ImportTopUpSegmentsRec = record({ AccountNumber: long(), External_level_code: text() })
