import { dataAction, forAnyone, serverAction, untilAnswered } from '../../runtime/endpoint'
import { boolean, date, integer, record, text } from '../../runtime/record'
import { BillingData_Rec } from '../records/Velmora_Accounts_CS'
import { ContactPreferencesGet_ResponseRec, PatchContactPreferencesRequest_OvapisRec } from '../records/Velmora_Loyalty_IS'
import { UserPreferencesRec } from '../records/Velmora_Users_CS'
import { biometricTypes } from './pinEntry'

const hub = 'Velmora/UI_More/AccountManagement'
const details = 'Velmora/UI_More/AccountDetails'
const billing = 'Velmora/UI_More/BillingData'
const communications = 'Velmora/UI_More/Communications'

export const GetBiometric_Types = forAnyone(serverAction(hub, 'GetBiometric_Types', ...biometricTypes))

/** The settings that the back end keeps, by the numbers under which they travel. */
export const Setting = { IsElectronicInvoiceOn: 2, IsVouchersByEmail: 3, IsPrintCouponsPostTransaction: 4, IsPinProtected: 5 } as const

/** So many points a month each of the first two earns while it is on. Switched off, it gives this month's back. */
export const pointsForLessPaper = 100

/** Changes one setting, and gives back how all of them stand now. */
export const RefreshSettings = untilAnswered(serverAction(hub, 'RefreshSettings', { Setting: integer(), IsOn: boolean() },
  { IsSuccess: boolean(), UserPreferences: UserPreferencesRec }))

/** The number of the identity document, which the phone doesn't keep. */
export const GetDocId = dataAction(details, 'GetDocId', {}, { Doc_Id: text(), IsSuccess: boolean(true) })

export const AccountInfo_MSRec = record({
  AccountAddress: text(),
  AccountNumber: text(),
  City: text(),
  DateOfBirth: date(),
  Email: text(),
  FamilySize: text(),
  MobilePhoneNumber: text(),
  Name: text(),
  PhoneNumber: text(),
  PostalCode: text(),
  /** "F" or "M"; empty where it isn't known. */
  Sex: text(),
  UrlPortalSite: text(),
  HasOfflineChanges: boolean(),
  DocType: text('1'),
  DocId: text(),
  MailingToken: text(),
})

/** Another e-mail address or telephone needs the PIN. */
export const Update_AccountInfo_MDM = untilAnswered(serverAction(details, 'Update_AccountInfo_MDM', { AccountInfo: AccountInfo_MSRec },
  { Success: boolean(), ErrorMessage: text() }))

/** What the programme knows of the customer now; the phone may have an older address. */
export const GetMDMAccountInfo = dataAction('Velmora/UI_More/PersonalArea', 'GetMDMAccountInfo', {}, { Email: text() })

export const GetBillingData = dataAction(billing, 'GetBillingData', {}, { BillingData: BillingData_Rec })
export const SaveBillingData = untilAnswered(serverAction(billing, 'SaveBillingData', { BillingData: BillingData_Rec },
  { Success: boolean(), ErrorMessage: text() }))

/** A Portuguese tax number is valid when `pValid` is 0. */
export const checkNIF = serverAction(billing, 'checkNIF', { pNIF: text() }, { pValid: integer(99) })

export const Fetch_GetPreferences = dataAction(communications, 'Fetch_GetPreferences', {}, { Response: ContactPreferencesGet_ResponseRec })
/**
 * All channels travel, as they were fetched but for what the cardholder has changed: only a channel that differs from what
 * `Fetch_GetPreferences` gave this phone last is a consent given or taken back. Of the partners only the changed ones travel.
 */
export const Set_ContactsPreferences = untilAnswered(serverAction(communications, 'Set_ContactsPreferences',
  { ContactPreferences: PatchContactPreferencesRequest_OvapisRec }, { IsSuccess: boolean() }))
