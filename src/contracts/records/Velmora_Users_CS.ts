// The whole contract with the back end, also what this app doesn't read.

import { boolean, decimal, long, record, text } from '../../runtime/record'
import { asItCame } from './asItCame'

/** What the programme saved a customer at a store brand in a month, "2026-12". */
export const SavingsRec = record({ InsigniaCode: text(), When: text(), Amount: decimal() })

/** What the back end has switched on for the account. */
export const DataAppFeaturesRec = record({
  PlayBanner: boolean(),
  ShowLocationInApp: boolean(),
  ShowOrbellePopup: boolean(),
  ShowVouchersPopup: boolean(),
  ShowRoulette: boolean(),
  ParkingLotIsAvailable: boolean(),
  ShowUserChallenges: boolean(),
})

/** What the cardholder chose for the account. */
export const UserPreferencesRec = record({
  IsElectronicInvoiceOn: boolean(),
  /** On this phone; the others go for all of them. */
  IsPinProtected: boolean(),
  IsVouchersByEmail: boolean(),
  IsPrintCouponsPostTransaction: boolean(),
})

// What the back end's own services tell one another about a user. The app sends none of it.

export const AssociatedAccountRec = record({ AccountNumber: text() })
export const AssociatedUserRec = record({ PhoneNumber: text(), CardNumber: text(), VirtualCardNumber: text(), UserProfile_UserId: text(),
  UserProfile_Username: text() })
/** Carries a PIN: never log or keep it. */
export const AssociationInfoRec = record({ NameInApp: text(), Email: text(), DeviceId: text(), Pin: text(), IsAppPinProtected: boolean() })
export const ClientIdentifiersRec = record({ PhoneNumber: text(), CardNumber: text(), VirtualCardNumber: text() })
export const UsersByCountryRec = record({ PhoneCountryCode: text(), CountryCode: text(), Count: long() })
export const QRCodeRec = asItCame
export const KuCardPaymentRec = asItCame
export const EnvironmentalSustainability_CanPlayCanWaterRec = asItCame
