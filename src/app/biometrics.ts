import { CheckEntryKey } from '../contracts/endpoints/Velmora'
import { DevicePreferences } from '../localdb/documents'
import { GetEntryKey, SetUseTouchID } from '../localdb/preferences'
import { BiometricType, biometricType, checkBiometrics } from '../platform/biometrics'
import { say } from '../runtime/texts'

const names: Partial<Record<BiometricType, string>> = { [BiometricType.fingerprint]: 'Fingerprint', [BiometricType.face]: 'FaceID' }

const isOwnerHere = () => checkBiometrics('Touch ID', say('Por favor autentique-se para continuar', 'Please confirm that it’s you'))

/** The phone knows its owner, who still opens the app with the PIN alone. */
export const canOfferBiometrics = async () => await biometricType() !== BiometricType.none && !(await DevicePreferences.read()).UseBiometric

/** The app opens with a finger or a face from now on, or no longer. False when the phone didn't recognise its owner. */
export async function ProtectWithBiometrics(UseBiometric: boolean): Promise<boolean> {
  if (!await isOwnerHere()) return false
  await SetUseTouchID(UseBiometric, names[await biometricType()] ?? 'No BiometricType', true)
  return true
}

/** Lets the cardholder in without the PIN when the phone recognises them. */
export async function EnterWithBiometrics(): Promise<boolean> {
  if (!await isOwnerHere()) return false
  const { CanProceed } = await CheckEntryKey({ EntryKey: await GetEntryKey() })
  // The key ends with its session: after another sign-in it has to be asked for again.
  if (!CanProceed) await SetUseTouchID()
  return CanProceed
}
