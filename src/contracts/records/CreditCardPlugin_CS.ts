// The whole contract with the back end, also what this app doesn't read.

import type { Day } from '../../runtime/dates'
import { boolean, integer, record, text } from '../../runtime/record'

/** How a payment method is paid with: the values of its `Type`. */
export const PaymentTypes = { Bank: 'BANK', Food: 'KU', Orbelle: 'ORBELLE', FoodToRemove: 'FOOD' }
export const isMealCard = ({ Type }: { Type: string }) => Type === PaymentTypes.Food || Type === PaymentTypes.FoodToRemove

/** Whether a card no longer pays on a day: it does until the last one of its month. */
export const hasExpiredBy = (day: Day, { CardValidity }: { CardValidity: string }) =>
  CardValidity !== '' && CardValidity.split('-').reverse().join('-') < day.slice(0, 7)

/** What is printed on the card: the values of its `CardType`. */
export const PaymentCardTypes = { KuToRemove: 'KÚ', Food: 'FOOD', Gift: 'GIFT', Visa: 'VISA', Maestro: 'MAESTRO', MC: 'MC' }

/** One card as it is to be: what isn't meant to change travels too. */
export const PatchPaymentRequestRec = record({ PaymentMethodId: text(), IsActive: boolean(), Alias: text() })

/** A tab of the payment area. */
export const BrevantaPay_FiltersRec = record({ Id: integer(), Label: text(), IconClass: text(), Order: integer(), Is_Active: boolean() })

/** The tabs that code knows by name. */
export const BrevantaPay_Filters = { Cartoes: 1, Preferencias: 2 }

// What support learns of a card and of the check by its bank: the first and last digits, never the whole number.

export const LogRec = record({ CardType: text(), Bin: text(), LastFour: text(), Has3DS: boolean(), IsEnrolled: boolean(), EciFlag: text() })
export const User3DSLog_StructRec = record({ Bin: text(), EciFlag: text(), Enrolled: text(),
  WasSuccess: boolean(), ErrorDescription: text() })

// Neither leaves the back end, which has them from the typed card and from the account. Never log or keep a meal card's PIN.

export const PaymentCardKuRec = record({ Number: text(), Pin: text() })
export const ThreeDSecure_UserInfoRec = record({ Email: text(), FirstName: text(), Surname: text(),
  PhoneNumber: text(), PostalCode: text() })
