import { randomUUID } from 'node:crypto'
import { hasExpiredBy, PaymentTypes } from '../../src/contracts/records/CreditCardPlugin_CS'
import { CustomerPreferencesRec, PaymentMethodDTS_ResponseRec } from '../../src/contracts/records/CreditCardPlugin_IS'
import { today } from '../../src/runtime/dates'
import type { Of } from '../../src/runtime/record'
import { accountPart } from '../runtime/accountPart'
import type { Account } from '../runtime/cardholder'
import { demandOnce } from '../runtime/once'
import { switches } from '../development/switches'
import type { Caller } from '../runtime/sessions'

export type PaymentMethod = Of<typeof PaymentMethodDTS_ResponseRec>

/** What the pay service keeps of a cardholder: of a card never more than its last digits. */
export const paymentsOf = accountPart('payments', ({ PaymentMethods }) => ({
  Methods: PaymentMethods.map(method => PaymentMethodDTS_ResponseRec(method)),
  Preferences: CustomerPreferencesRec({ IsActive: PaymentMethods.length > 0 }),
  MealCardBalance: PaymentMethods.some(({ Type }) => Type === PaymentTypes.Food) ? 63.2 : 0,
}))

export const methodsOf = (account: Account) =>
  paymentsOf(account).Methods.map(method =>
    PaymentMethodDTS_ResponseRec({
      ...method,
      isExpired: hasExpiredBy(today(), method) || (method.IsActive && switches.IsPaymentCardExpired),
    }),
  )

export const mealCardOf = (account: Account) => paymentsOf(account).Methods.find(({ Type }) => Type === PaymentTypes.Food)

const cardsOf = (account: Account) => methodsOf(account).filter(({ Type }) => Type !== PaymentTypes.Food)

/** Whether the pay service can pay now, and with which card: the active one, where none is named. */
export function authorization(account: Account, card?: string) {
  const ServiceUnavailable = switches.IsPaymentServiceDown
  const ActiveCard = cardsOf(account).find(({ IsActive, PaymentMethodId }) => (card ? PaymentMethodId === card : IsActive))
  const ActiveCardExpired = ActiveCard?.isExpired ?? false
  const isOpen = !ServiceUnavailable && !switches.IsAccountBlocked && paymentsOf(account).Preferences.IsActive
  const CanBrevantaPay = isOpen && ActiveCard !== undefined && !ActiveCardExpired
  return { ServiceUnavailable, CanBrevantaPay, ActiveCardExpired, ActiveCard }
}

/** The same for a phone that shows it. What is paid there next is charged to this card, though another phone makes another one active. */
export function showAuthorization({ account, session }: Caller) {
  const shown = authorization(account)
  session.ShownCard = shown.ActiveCard?.PaymentMethodId
  return shown
}

/**
 * Charges the card that the phone has shown (`session.ShownCard`): whether it paid.
 * Call it within an answer that is given once, after everything else is checked.
 */
export function charge(account: Account, amount: number, card: string | undefined) {
  demandOnce()
  return amount > 0 && authorization(account, card).CanBrevantaPay && !switches.IsPaymentRefused
}

/**
 * In euros. So much an open phone pays to others until the PIN is given again, as a contactless card does; and so much within five minutes
 * of the PIN that has opened it: whoever picks it up then doesn't empty the account.
 */
const mostWithoutPin = 50,
  mostAfterOpening = 200

/** The same for what goes to a merchant, or is worth something to whoever photographs or bears it. */
export function payOthers(caller: Caller, amount: number): boolean {
  const { account, session } = caller
  const sum = (session.PaidWithoutPin ?? 0) + amount
  if (sum > mostWithoutPin) caller.demandProof(sum > mostAfterOpening ? 'largePayment' : 'payment', amount)
  if (!charge(account, amount, session.ShownCard)) return false
  session.PaidWithoutPin = sum
  return true
}

/** A new card. It is the active one where no other can pay, or where it was added in order to pay with it. */
export function addMethod(account: Account, method: Partial<PaymentMethod>, isToPayWith = false) {
  const added = PaymentMethodDTS_ResponseRec({ ...method, PaymentMethodId: randomUUID() })
  paymentsOf(account).Methods.push(added)
  const canPay = cardsOf(account).some(({ IsActive, isExpired }) => IsActive && !isExpired)
  if (added.Type !== PaymentTypes.Food && (isToPayWith || !canPay)) activate(account, added.PaymentMethodId)
  return added
}

export function activate(account: Account, id: string) {
  for (const method of paymentsOf(account).Methods) method.IsActive = method.PaymentMethodId === id
}

/** Without the active card, the next one that can pay takes its place. */
export function removeMethod(account: Account, id: string): boolean {
  const payments = paymentsOf(account)
  const removed = payments.Methods.find(({ PaymentMethodId }) => PaymentMethodId === id)
  if (!removed) return false
  payments.Methods = payments.Methods.filter(method => method !== removed)
  const next = cardsOf(account).find(({ isExpired }) => !isExpired)
  if (removed.IsActive && next) activate(account, next.PaymentMethodId)
  return true
}
