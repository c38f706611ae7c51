import { GetCustomerPreferencesAndCards_, type PaymentsAuthorizations } from '../../contracts/endpoints/UI_UseCard'
import { Velmora_MCS } from '../../services/variables'

type Answer<E extends (...given: any[]) => Promise<unknown>> = Awaited<ReturnType<E>>

/** The card that the chain's pay service charges; none while the cardholder doesn't use the service. */
export const activeCard = ({ CustomerPreferences, PaymentMethodsList }: Answer<typeof GetCustomerPreferencesAndCards_>) =>
  CustomerPreferences.IsActive ? PaymentMethodsList.find(({ IsActive }) => IsActive) : undefined

/** Whether that card pays this purchase. A service that gave no answer doesn't pay either. */
export const paymentState = ({ CanBrevantaPay, ActiveCardExpired }: Answer<typeof PaymentsAuthorizations>) =>
  (CanBrevantaPay ? 'pays' : ActiveCardExpired ? 'expired' : 'unavailable')

let asked: { answer: ReturnType<typeof GetCustomerPreferencesAndCards_>; until: number; VirtualCardNumber: unknown } | undefined

/** Asks what pays while the cardholder still chooses coupons, since the code at the till waits for the answer. */
export function askAhead() {
  asked = { answer: GetCustomerPreferencesAndCards_(), until: Date.now() + 60_000, VirtualCardNumber: Velmora_MCS.VirtualCardNumber }
  asked.answer.catch(() => {}) // the till asks again
}

/** What was asked ahead serves once, and only whom it is about. */
export function preferencesAndCards() {
  const ahead = asked
  asked = undefined
  return ahead && Date.now() < ahead.until && ahead.VirtualCardNumber === Velmora_MCS.VirtualCardNumber
    ? ahead.answer.catch(() => GetCustomerPreferencesAndCards_())
    : GetCustomerPreferencesAndCards_()
}
