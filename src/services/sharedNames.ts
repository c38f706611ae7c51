/**
 * Names that are shared with the back end, links or earlier versions of the app, and that nothing here calls.
 * They stay as they are, slips included. What the app comes to need again moves to where it is used.
 * Blocks that no screen places stand in `app/sharedNames.tsx`.
 */

import { Get_Card_MailingToken_AccountAndVirtual } from '../contracts/endpoints/common'
import * as server from '../contracts/endpoints/profile'
import type { UserProfileRec } from '../contracts/records/Velmora_CS'
import { CaseTypificationDetailRec } from '../contracts/records/Velmora_CS/orders'
import {
  DataKeysRec,
  DataStructure_DevicePreferencesRec,
  DataStructure_UserPreferencesRec,
  DevicePreferences,
  document,
} from '../localdb/documents'
import {
  LocalCampaignRating,
  LocalCarouselQuickActions,
  LocalInsignia,
  LocalSettings,
  LocalTurnTicket,
  LocalUserInfo,
} from '../localdb/entities'
import { SetPinAttempts } from '../localdb/preferences'
import { query, sql } from '../localdb/query'
import { GetLocalUserInfo, Settings_Change } from '../localdb/settings'
import { execute } from '../localdb/write'
import { hasCodeScanner, scanCode } from '../platform/codeScanner'
import { toHex } from '../platform/hex'
import { shell } from '../platform/shell'
import { boolean, dateTime, fromJSON, InvalidSession, list, type Long, type Moment, named, now, type Of, record, text } from '../runtime'
import { profileOf } from './account'
import { messages, type MessagesRec } from './messages'
import { GetLocalAccountInfo } from './queries'
import { readPurchase } from './scanning'

// Calls that the back end answers to whoever makes them.
export {
  checkNIF,
  GET_ChangeSplash,
  GetRequestDomain,
  MeaWallet_LogNFCErrors,
  RemoveOrAddPoints,
  UnblockPinAccountByToken,
  UnblockPinAccountByUserInfoGet,
} from '../contracts/endpoints/app'
export { CheckNIF, GetStatisticById, Halvesta } from '../contracts/endpoints/health'
export { GetFeatureToggleById, InitiChangeManifest } from '../contracts/endpoints/home'
export { Check_ShowPopUpLeague } from '../contracts/endpoints/league'
export { InsertBetaFeedback } from '../contracts/endpoints/profile'
export { BinaryToBase64 } from '../contracts/endpoints/purchases'
export { GetStoreById } from '../contracts/endpoints/stores'
export { GetSubscriptionById } from '../contracts/endpoints/subscriptions'
export { GetDefaultDates } from '../contracts/endpoints/zefi'

/** One option of a drop-down list, which travels as a list of `OptionsRec`. */
export const SelectRec = record({ Code: text(), Value: text() })
export const OptionsRec = record({ X_COMBO: SelectRec })

/** What checking a field of a form gave. */
export const InputValidationsRec = record({ Valid: boolean(true), ValidMessage: text() })

/** An error whose code is a text. */
export const TextTextRecord = record({ ErrorCode: text(), ErrorMessage: text() })

export const GetDataKeys = () => ({ Keys: DataKeysRec() })

/** The keys that `GetMessage` knows. */
export const GetMessages = () => Object.fromEntries(Object.keys(messages).map(key => [key, key])) as MessagesRec

export const DataStructure_VoucherRec = record({ InSync: named('inSync', boolean()) })
export const Vouchers = document('Vouchers', DataStructure_VoucherRec)

export const DataStructure_NifCashRec = record({ Nif: named('nif', text()), Date: named('date', dateTime()) })
export const CashNIF = document('CashNIF', DataStructure_NifCashRec)

export const DataStructure_CaseTypificationsRec = record({
  DataStructure_CaseTypificationDetail: list(CaseTypificationDetailRec),
})
export const CaseTypifications = document('CaseTypifications', DataStructure_CaseTypificationsRec)

export const SetDevicePreferences = DevicePreferences.write
export const ResetPinRetries = () => SetPinAttempts(DataStructure_DevicePreferencesRec().NumberRetry)
export const DeserializeUserPreferencesTEMP = (json: string) => ({ UserPreferences: fromJSON(DataStructure_UserPreferencesRec, json) })

/** Writes the whole row, also what others have changed since it was read. */
export const Settings_Set = (row = LocalSettings()) =>
  Settings_Change(stored => {
    Object.assign(stored, row)
  })

export const ClearUserInfo = LocalUserInfo.deleteAll
export const GetLocalRatingById = query({ LocalCampaignRating }, (Id: Long) => sql`from LocalCampaignRating where Id = ${Id}`, 1)
export const QuickActions_DeleteLocalStorage = LocalCarouselQuickActions.deleteAll
export const DeleteLocalTurnTicket_ = LocalTurnTicket.delete
export const DeleteAllLocalTurnTickets_ = LocalTurnTicket.deleteAll

/** Stores these brands whole, new ones and those that are there. */
export const CreateOrUpdateSomeLocalInsignias_ = LocalInsignia.createOrUpdateAll

/** The phone's mailing token; one that is missing is fetched and kept. */
export async function CheckGetAndSetLocal_AccountInfoWithMailingToken() {
  const { MailingToken: kept } = (await GetLocalAccountInfo.first()).LocalAccountInfo
  if (kept.trim()) return { MailingToken: kept, IsSuccess: true, ErrorMessage: '' }
  const { MailingToken_AccountNumber: MailingToken, Success } = await Get_Card_MailingToken_AccountAndVirtual.ContextRedirection()
  if (!Success) return { MailingToken: '', IsSuccess: false, ErrorMessage: 'The back end gave no mailing token' }
  await execute(sql`update LocalAccountInfo set MailingToken = ${MailingToken}`)
  return { MailingToken, IsSuccess: true, ErrorMessage: '' }
}

/** The same for steps that deal with a lost session themselves: it can only be restored at the start, with the PIN. */
export async function UpdateUserProfile_DevicePref(UserProfile: Of<typeof UserProfileRec>) {
  try {
    return { ...(await server.UpdateUserProfile({ UserProfile })), CouldNotRecoverSession: false }
  } catch (error) {
    if (error instanceof InvalidSession) return { Success: false, ErrorMessage: error.message, CouldNotRecoverSession: true }
    throw error
  }
}

/** Sends the profile as the phone has it. */
export const UpdateUserProfile_Smart = async () =>
  UpdateUserProfile_DevicePref(await profileOf((await GetLocalUserInfo.first()).LocalUserInfo))

export async function CheckAndRead_Barcode(ScanInstructions = readPurchase()) {
  const IsAvailable = await hasCodeScanner()
  const { text, failure } = IsAvailable ? await scanCode(ScanInstructions) : { text: '', failure: 'No scanner' }
  return { IsAvailable, IsSuccess: text !== '', ScanResult: text, Error: { ErrorCode: text ? 0 : 1, ErrorMessage: failure } }
}

/** Whether the shell has the scanner's older door. */
export const CheckBarcodePlugin_Old_Version = () => shell.scanBarcode !== undefined

/** Reads any kind of code through the older door. A direction or orientation of 0 leaves the choice to the scanner. */
export async function ScanBarcode_Old_Version({
  ScanInstructions = 'Center your code on the frame',
  CameraDirection = 0,
  ScanOrientation = 0,
  ScanLine = true,
  ScanButton = false,
  ScanButtonText = 'Scan',
} = {}) {
  const failed = (ErrorCode: number, ErrorMessage: string) => ({ Success: false, ScanResult: '', Error: { ErrorCode, ErrorMessage } })
  if (!shell.scanBarcode) return failed(1, 'No scanner')
  try {
    const ScanResult = await shell.scanBarcode({
      scan_instructions: ScanInstructions,
      camera_direction: CameraDirection,
      scan_orientation: ScanOrientation,
      scan_line: ScanLine,
      scan_button: ScanButton,
      scan_button_text: ScanButtonText,
    })
    return { Success: true, ScanResult, Error: { ErrorCode: 0, ErrorMessage: '' } }
  } catch (failure) {
    const { code, message } = failure as { code: number; message: string }
    return failed(code, message)
  }
}

/** What Android tells its apps: here that the phone was unlocked, or that a tag was held to it. */
const actions = [
  'android.intent.action.USER_PRESENT',
  'android.nfc.action.NDEF_DISCOVERED',
  'android.nfc.action.TECH_DISCOVERED',
  'android.nfc.action.TAG_DISCOVERED',
]

const receiver = () => {
  if (!shell.intents) throw new Error('This phone tells no intents.')
  return shell.intents
}

/** The step runs each time the phone is unlocked, until the receiver is taken away. */
export function RegisterBroadcastReceiver(UserPresentFunction: () => unknown) {
  receiver().register(actions, intent => {
    console.info(`Received Intent: ${JSON.stringify(intent)}`)
    if (intent.action.endsWith('.USER_PRESENT')) UserPresentFunction()
  })
}

export const UnregisterBroadcastReceiver = () => receiver().unregister()

const environments: Record<string, 'PRD' | 'PP' | 'TST' | 'DEV'> = {
  brevanta: 'PRD',
  velmora: 'PRD',
  'brevanta-pp': 'PP',
  pp: 'PP',
  'brevanta-tst': 'TST',
  'brevanta-dev': 'DEV',
}

/** Which back end the app talks to, by the first part of its host name. One that isn't known counts as production. */
export function CheckEnvironment(host = location.hostname) {
  const Environment = environments[host.toLowerCase().split('.')[0]!] ?? ''
  return { Environment, isProduction: Environment !== 'TST' && Environment !== 'DEV' }
}

/** Whether the new version is newer. A part that is missing or no number counts as 0. */
export function CompareAppVersions(OldVersion: string, NewVersion: string): boolean {
  const old = OldVersion.split('.')
  for (const [at, part] of NewVersion.split('.').entries()) {
    const difference = (Number(part) | 0) - (Number(old[at]) | 0)
    if (difference) return difference > 0
  }
  return false
}

const groups = ['Segunda', 'Sextas', 'Domingos']

/** Whether a store's opening hours speak of a group of week days, named by its first word. */
export const CheckWeekDay = (WeekDay: string, Descr: string) => Descr.includes(groups.includes(WeekDay) ? WeekDay : 'null')

/** The closing hour of a line of "8h30 às 21h" ..., counted from 0, with its leading space. Hours of one digit don't count. */
export const EndingHourByDescr = (Descr: string, Case: number) => Descr.match(/\s\d\d(?::\d\d)?h/g)?.[Case] ?? ''

export const RegexMatch = (Pattern: string, Text: string) => new RegExp(Pattern).test(Text)

/** The pieces as a JSON array of texts. */
export const String_Split = (Str: string, Splitter: string) => JSON.stringify(Str.split(Splitter))

/** The moment at which the phone's clock shows what a clock in UTC shows now. */
export const GetUTCTime = (): Moment => new Date(now().slice(0, 19)).toISOString()

/** A random text in the form of a GUID. */
export const RandomGUID = () => toHex(crypto.getRandomValues(new Uint8Array(16))).replace(/^(.{8})(.{4})(.{4})(.{4})/, '$1-$2-$3-$4-')

/** A random whole number from `Min` to `Max`. */
export const RandomInt = (Min: number, Max: number) => Math.floor(Math.random() * (Max - Min + 1) + Min)

export const RoundUp = (Decimal: number) => Math.ceil(Decimal)

/** "Ação" becomes "Acao". */
export const ReplaceAccentMarks = (Dirty: string) =>
  Dirty.replace(/[À-ÏÑ-ÖÙ-Üà-ïñ-öù-ü]/g, letter => (letter === 'Æ' ? 'A' : letter === 'æ' ? 'a' : letter.normalize('NFD')[0]!))
