import { boolean, decimal, record, text } from '../../runtime/record'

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
  IsPinProtected: boolean(),
  IsVouchersByEmail: boolean(),
  IsPrintCouponsPostTransaction: boolean(),
})
