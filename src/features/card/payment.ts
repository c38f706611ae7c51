import { GetCustomerPreferencesAndCards_, type PaymentsAuthorizations } from '../../contracts/endpoints/till'
import { isMealCard } from '../../contracts/records/CreditCardPlugin_CS'
import type { Logic } from '../../runtime'

type Answer<E extends (...given: any[]) => Promise<unknown>> = Awaited<ReturnType<E>>

/** The card chosen for the chain's pay service; none while the cardholder doesn't use the service. `paymentState` says whether it pays. */
export const activeCard = ({ CustomerPreferences, PaymentMethodsList }: Answer<typeof GetCustomerPreferencesAndCards_>) =>
  CustomerPreferences.IsActive ? PaymentMethodsList.find(({ IsActive }) => IsActive) : undefined

/** Whether the meal card pays for food first: through the same service. */
export const usesMealCard = ({
  CustomerPreferences: { IsActive, Preferences },
  PaymentMethodsList,
}: Answer<typeof GetCustomerPreferencesAndCards_>) =>
  IsActive && Preferences.IfPossibleUseFoodCard && PaymentMethodsList.some(card => isMealCard(card) && !card.isExpired)

/** What the cardholder lacks to pay with the app. */
export function missingToPay({ CustomerPreferences, PaymentMethodsList }: Answer<typeof GetCustomerPreferencesAndCards_>) {
  if (PaymentMethodsList.every(isMealCard)) return 'card'
  return CustomerPreferences.IsActive ? 'choice' : 'service'
}

/** Whether that card pays this purchase. A service that gave no answer doesn't pay either. */
export const paymentState = ({ CanBrevantaPay, ActiveCardExpired }: Answer<typeof PaymentsAuthorizations>) =>
  CanBrevantaPay ? 'pays' : ActiveCardExpired ? 'expired' : 'unavailable'

let asked: { answer: ReturnType<typeof GetCustomerPreferencesAndCards_>; until: number } | undefined

/** Asks what pays while the cardholder still chooses coupons, since the code at the till waits for the answer. */
export function askAhead(from: Pick<Logic<any>, 'untilLeft'>) {
  asked = { answer: GetCustomerPreferencesAndCards_(), until: Date.now() + 60_000 }
  asked.answer.catch(() => {}) // the till asks again
  // The answer is for the next screen alone. Later the cards may have changed.
  from.untilLeft(() =>
    setTimeout(() => {
      asked = undefined
    }),
  )
}

/** What was asked ahead serves once. */
export function preferencesAndCards() {
  const ahead = asked
  asked = undefined
  return ahead && Date.now() < ahead.until ? ahead.answer.catch(() => GetCustomerPreferencesAndCards_()) : GetCustomerPreferencesAndCards_()
}
