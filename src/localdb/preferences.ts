import { SetProfileBiometric } from '../contracts/endpoints/profile'
import { today } from '../runtime/dates'
import { DevicePreferences } from './documents'
import { sql } from './query'
import { execute } from './write'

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
  if (IsToUpdateUserProfile && !(await SetProfileBiometric({ UseBiometric, BiometricType, NewKey })).IsSuccess) return false
  await DevicePreferences.change(device => {
    Object.assign(device, { UseBiometric, BiometricType })
  })
  return true
}

export const Set_LocationAuthorized = (isAllowed = false) =>
  execute(sql`update LocalUserInfo set AllowAccessLocation = ${isAllowed}, LocationAccessChangedAt = ${today()}`)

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
    device.TrainingModeShown = [...new Set([...device.TrainingModeShown, campaignCode])]
  })
