import { addDays, today } from '../../runtime/dates'
import type { Examples } from '../../runtime/router'

/** The demo card never misses a Saturday. */
const saturday = addDays(today(), -1 - new Date(`${today()}T12:00:00Z`).getUTCDay())
const TransactionId = `${saturday.replaceAll('-', '')}003030`

export default { TransactionDetail: { TransactionId, InsigniaId: 1, CanRecoveryCoupons: true } } satisfies Examples
