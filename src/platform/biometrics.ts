import { shell } from './shell'

/** The numbers under which the back end knows the kinds. */
export const BiometricType = { none: 0, fingerprint: 1, face: 2, generic: 3 } as const
export type BiometricType = (typeof BiometricType)[keyof typeof BiometricType]

/** How the phone can recognise its owner; `none` where it can't. A browser doesn't tell a finger from a face. */
export async function biometricType(): Promise<BiometricType> {
  if (shell.biometricType) return shell.biometricType()
  const canVerify = await globalThis.PublicKeyCredential?.isUserVerifyingPlatformAuthenticatorAvailable()
  return canVerify ? BiometricType.generic : BiometricType.none
}

/**
 * The phone keeps a key that it uses only once it has recognised its owner: who checks the signature needn't believe the page.
 * Options and answers are those of WebAuthn, as JSON. A phone that didn't recognise its owner, or has lost the key, gives the empty text.
 */
export async function makeOwnerKey(options: string, title: string, message: string): Promise<string> {
  if (shell.makeOwnerKey) return shell.makeOwnerKey(options, title, message)
  const { startRegistration } = await import('@simplewebauthn/browser')
  return startRegistration({ optionsJSON: JSON.parse(options) }).then(toText, refused)
}

export async function signAsOwner(options: string, title: string, message: string): Promise<string> {
  if (shell.signAsOwner) return shell.signAsOwner(options, title, message)
  const { startAuthentication } = await import('@simplewebauthn/browser')
  return startAuthentication({ optionsJSON: JSON.parse(options) }).then(toText, refused)
}

const toText = (answer: object) => JSON.stringify(answer)
const refused = () => ''
