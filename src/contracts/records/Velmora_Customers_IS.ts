import { boolean, dateTime, decimal, named, record, text } from '../../runtime/record'

/** One purchase in full. */
export const TransactionDetailRec = record({
  Amount: decimal(),
  CardNumber: text(),
  RetailStoreID: text(),
  RetailStoreName: text(),
  TransactionDate: dateTime(),
  TransactionType: text(),
  /** What it added to the balance, */
  EarnedAmount: decimal(),
  /** and what it took from there. */
  UsedAmount: decimal(),
  /** Where its invoice lies; empty where there is none. */
  LinkToReceptOnlinePDF: text(),
  ReasonCodeDesc: text(),
  UsedOrbelleToPay: boolean(),
  /** The invoice's number. */
  DocumentId: text(),
  /** Not blank once the purchase was recovered: its coupons are settled. */
  AuditRetour: named('auditretour', text()),
})
