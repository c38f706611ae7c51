import { addDays, type Examples, today } from '../../runtime'

/** The demo card never misses a Saturday. */
const saturday = addDays(today(), -1 - new Date(`${today()}T12:00:00Z`).getUTCDay())
const TransactionId = `${saturday.replaceAll('-', '')}003030`

/** A purchase without a card, as its receipt names it. */
const yesterday = addDays(today(), -1)
const missing = { Date: yesterday, Store: 'Brevanta Solum', InsigniaId: 1, AuditTrailNumber: `${yesterday.replaceAll('-', '')}903030` }
const own = { ...missing, Date: saturday, AuditTrailNumber: TransactionId }

export default {
  TransactionDetail: { TransactionId, InsigniaId: 1 },
  TransactionReturnReceipt: { TransactionId },
  TransactionShowInvoice: { TransactionId },
  TransactionShowInvoiceV2: { TransactionId },
  TransactionRecoveryConfirm: missing,
  CouponRecovery: own,
  // It stands only among the coupons of a purchase: the walk that recovers them looks at it.
  RecoveryCouponDetail: null,
  Rating_MoreFeedback: { LocalRatingId: 1 },
} satisfies Examples
