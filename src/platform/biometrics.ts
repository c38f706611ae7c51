import { shell } from './shell'

/** The numbers under which the back end knows the kinds. */
export const BiometricType = { none: 0, fingerprint: 1, face: 2, generic: 3 } as const
export type BiometricType = typeof BiometricType[keyof typeof BiometricType]

/** How the phone can recognise its owner; `none` where it can't. A browser doesn't tell a finger from a face. */
export async function biometricType(): Promise<BiometricType> {
  if (shell.biometricType) return shell.biometricType()
  const canVerify = await globalThis.PublicKeyCredential?.isUserVerifyingPlatformAuthenticatorAvailable()
  return canVerify ? BiometricType.generic : BiometricType.none
}

/** Whether the phone has just recognised its owner. A cancel is a no. */
export async function checkBiometrics(title: string, message: string): Promise<boolean> {
  if (shell.checkBiometrics) return shell.checkBiometrics(title, message)
  try {
    return isOwner(await (localStorage.getItem(keptAs) ? recognise() : introduce()))
  } catch {
    return false
  }
}

/** The browser checks the owner for a key pair of its own, which is made at the first check. */
const keptAs = 'BiometricKey'

async function introduce() {
  const { rawId, response } = await navigator.credentials.create({
    publicKey: {
      challenge: crypto.getRandomValues(new Uint8Array(32)),
      rp: { name: 'Velmora' },
      user: { id: new Uint8Array(1), name: 'Velmora', displayName: 'Velmora' },
      pubKeyCredParams: [{ type: 'public-key', alg: -7 }, { type: 'public-key', alg: -257 }],
      authenticatorSelection: { authenticatorAttachment: 'platform', userVerification: 'required' },
    },
  }) as PublicKeyCredential
  localStorage.setItem(keptAs, String(new Uint8Array(rawId)))
  return (response as AuthenticatorAttestationResponse).getAuthenticatorData()
}

async function recognise() {
  const { response } = await navigator.credentials.get({
    publicKey: {
      challenge: crypto.getRandomValues(new Uint8Array(32)),
      allowCredentials: [{ type: 'public-key', id: Uint8Array.from(localStorage.getItem(keptAs)!.split(','), Number) }],
      userVerification: 'required',
    },
  }) as PublicKeyCredential
  return (response as AuthenticatorAssertionResponse).authenticatorData
}

/** The flags follow the 32 bytes of the site's digest; the third says that the owner was verified, not just somebody there. */
const isOwner = (data: ArrayBuffer) => (new Uint8Array(data)[32]! & 0b100) !== 0
