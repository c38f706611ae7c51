import { CheckOwner, DemandProof, GetOwnerChallenge } from '../contracts/endpoints/app'
import { DevicePreferences } from '../localdb/documents'
import { SetUseTouchID } from '../localdb/preferences'
import { BiometricType, biometricType, makeOwnerKey, signAsOwner } from '../platform/biometrics'
import { clientVariables, integer, record, say } from '../runtime'

const names: Partial<Record<BiometricType, string>> = { [BiometricType.fingerprint]: 'Fingerprint', [BiometricType.face]: 'FaceID' }

const prompt = () => ['Touch ID', say('Por favor autentique-se para continuar', 'Please confirm that it’s you')] as const

/** How often in a row the phone didn't recognise its owner. */
const refusals = clientVariables('Biometrics', record({ Count: integer() }), 'phone')

/** The phone knows its owner, who still opens the app with the PIN alone. */
export const canOfferBiometrics = async () =>
  (await biometricType()) !== BiometricType.none && !(await DevicePreferences.read()).UseBiometric

/** Whether the phone recognises its owner now. No `Options` stand where the back end has no key of this phone. */
async function recogniseOwner() {
  const { Options } = await GetOwnerChallenge()
  const Signed = Options && (await signAsOwner(Options, ...prompt()))
  return { Options, ...(Signed ? await CheckOwner({ Signed }) : { CanProceed: false }) }
}

/**
 * The app opens with a finger or a face from now on, or no longer. False when the phone didn't recognise its owner.
 * A phone that has lost its key looks like one whose owner said no: then the PIN switches it off.
 */
export async function ProtectWithBiometrics(UseBiometric: boolean): Promise<boolean> {
  if (!UseBiometric && !(await recogniseOwner()).CanProceed) await DemandProof()
  const NewKey = UseBiometric ? await makeOwnerKey((await GetOwnerChallenge({ IsNewKey: true })).Options, ...prompt()) : ''
  if (UseBiometric && !NewKey) return false
  refusals.Count = 0
  return SetUseTouchID(UseBiometric, names[await biometricType()] ?? 'No BiometricType', true, NewKey)
}

/** Lets the cardholder in without the PIN when the phone recognises them. */
export async function EnterWithBiometrics(): Promise<boolean> {
  const { Options, CanProceed } = await recogniseOwner()
  refusals.Count = CanProceed ? 0 : refusals.Count + 1
  // The back end has no key of this phone any more, or the phone itself
  // has lost it, which looks like a cancel: then it can be offered anew.
  if (!Options || refusals.Count === 3) await SetUseTouchID()
  return CanProceed
}
