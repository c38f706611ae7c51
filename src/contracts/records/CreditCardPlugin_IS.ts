import { boolean, named, record, text } from '../../runtime/record'

/** A card or other way to pay, as the payment service knows it. */
export const PaymentMethodDTS_ResponseRec = record({
  PaymentMethodId: named('paymentMethodId', text()),
  /** "BANK", "KU" for the meal card, or "ORBELLE". */
  Type: text(),
  /** "VISA", "MC", "MAESTRO", "FOOD" or "GIFT". */
  CardType: named('cardType', text()),
  CardValidity: named('cardValidity', text()),
  /** The last four digits. */
  CardNumber: named('lastFourDigits', text()),
  /** Payments are charged to this one. */
  IsActive: named('isActive', boolean()),
  Alias: named('alias', text()),
  isExpired: boolean(),
})

export const CustomerPreferences_PreferencesRec = record({ IfPossibleUseFoodCard: named('ifPossibleUseFoodCard', boolean()) })

export const CustomerPreferencesRec = record({
  /** The chain's pay service is switched on. */
  IsActive: named('isActive', boolean()),
  Preferences: named('preferences', CustomerPreferences_PreferencesRec),
  ClientId: named('clientId', text()),
  CustomerId: named('customerId', text()),
})
