import type { GetCustomerPreferencesAndCards_, PaymentsAuthorizations } from '../../contracts/endpoints/UI_UseCard'

type Answer<E extends (...given: any[]) => Promise<unknown>> = Awaited<ReturnType<E>>

/** The card that the chain's pay service charges; none while the cardholder doesn't use the service. */
export const activeCard = ({ CustomerPreferences, PaymentMethodsList }: Answer<typeof GetCustomerPreferencesAndCards_>) =>
  CustomerPreferences.IsActive ? PaymentMethodsList.find(({ IsActive }) => IsActive) : undefined

/** Whether that card pays this purchase. A service that gave no answer doesn't pay either. */
export const paymentState = ({ CanBrevantaPay, ActiveCardExpired }: Answer<typeof PaymentsAuthorizations>) =>
  (CanBrevantaPay ? 'pays' : ActiveCardExpired ? 'expired' : 'unavailable')
