// The whole contract with the back end, also what this app doesn't read.

import { boolean, integer, list, named, record, text } from '../../runtime/record'
import { RegisterCartaoKURec } from './Velmora_Customers_IS'

/** A card or other way to pay, as the payment service knows it. */
export const PaymentMethodDTS_ResponseRec = record({
  PaymentMethodId: named('paymentMethodId', text()),
  /** One of `PaymentTypes`. */
  Type: text(),
  /** One of `PaymentCardTypes`. */
  CardType: named('cardType', text()),
  /** "09-2029", its last month. */
  CardValidity: named('cardValidity', text()),
  /** The last four digits. */
  CardNumber: named('lastFourDigits', text()),
  /** Payments are charged to this one. */
  IsActive: named('isActive', boolean()),
  /** What the cardholder calls it, in at most 12 characters. */
  Alias: named('alias', text()),
  isExpired: boolean(),
})

export const CustomerPreferences_PreferencesRec = record({
  /** The meal card pays first where it may. */
  IfPossibleUseFoodCard: named('ifPossibleUseFoodCard', boolean()),
})

export const CustomerPreferencesRec = record({
  /** The chain's pay service is switched on. */
  IsActive: named('isActive', boolean()),
  Preferences: named('preferences', CustomerPreferences_PreferencesRec),
  ClientId: named('clientId', text()),
  CustomerId: named('customerId', text()),
})

export const CustomerPreferences_StatusRec = record({ StatusId: named('statusId', integer()), Description: named('description', text()) })

/** The preferences with the cards that they speak of. */
export const CustomerPreferencesAndCardsRec = record({
  IsActive: named('isActive', boolean()),
  Preferences: named('preferences', CustomerPreferences_PreferencesRec),
  Cards: named('cards', list(PaymentMethodDTS_ResponseRec)),
  Status: named('status', CustomerPreferences_StatusRec),
})

/** Registers a meal card. It carries the card's secret code: never log or keep it. */
export const CardKU_RequestRec = RegisterCartaoKURec
