/*
 * Changes what the phone remembers about its use: PIN attempts, biometrics, leave to use the
 * location, and messages not to show again. Most functions alter the `DevicePreferences` document
 * through `change`, which hands them the current values to modify in place. Leave for the location
 * is kept in database tables instead, and the biometric choice may have to pass the back end
 * first.
 */
import { SetProfileBiometric } from '../contracts/endpoints/profile'
import { today } from '../runtime/dates'
import { DevicePreferences } from './documents'
import { LocalStoreDistance } from './entities'
import { sql } from './query'
import { execute, transaction } from './write'

export const SetPinAttempts = (attempts: number) =>
  DevicePreferences.change(device => {
    device.NumberRetry = attempts
  })

export const SetRecoveryPinRetry = () =>
  DevicePreferences.change(device => {
    device.RecoveryPinRetry++
  })

/** False when the back end didn't accept the phone's new key. */
export async function SetUseTouchID(
  UseBiometric = false,
  BiometricType = '',
  IsToUpdateUserProfile = false,
  NewKey = '',
): Promise<boolean> {
  // The back end is asked first, so a refusal leaves the phone's choice as it was. Without
  // `IsToUpdateUserProfile` it isn't asked, and `NewKey` goes unused.
  if (IsToUpdateUserProfile && !(await SetProfileBiometric({ UseBiometric, BiometricType, NewKey })).IsSuccess) return false
  await DevicePreferences.change(device => {
    Object.assign(device, { UseBiometric, BiometricType })
  })
  return true
}

/** Without leave the phone forgets where it was last, and how far the stores were from there. */
export const Set_LocationAuthorized = (isAllowed = false) =>
  transaction(() => {
    // Without a `where` this needs no user id; before the first sign-in there is no row to change.
    void execute(sql`update LocalUserInfo set AllowAccessLocation = ${isAllowed}, LocationAccessChangedAt = ${today()}`)
    if (isAllowed) return
    void execute(sql`delete from LocalMapMarker where IsMe`)
    void LocalStoreDistance.deleteAll()
  })

export const SetDontShowMessageDiscarded = () =>
  DevicePreferences.change(device => {
    device.DontShowMessageDiscarded = true
  })

export const SetDontShowMessageZovoSelection = () =>
  DevicePreferences.change(device => {
    device.DontShowMessageZovoSelection = true
  })

export const SetDontShowMessageRecoveryZovoSelection = () =>
  DevicePreferences.change(device => {
    device.DontShowMessageRecoveryZovoSelection = true
  })

/** The training pop-up of this memory game isn't shown again. */
export const ShowPopup_TrainingMode_SET = (campaignCode: string) =>
  DevicePreferences.change(device => {
    // The set drops a repeat: A, B with A added stays A, B; with C it becomes A, B, C.
    device.TrainingModeShown = [...new Set([...device.TrainingModeShown, campaignCode])]
  })
