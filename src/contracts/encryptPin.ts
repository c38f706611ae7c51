import { antiForgery } from '../runtime/endpoint'
import { GetPinKey } from './endpoints/app'

const cipher = { name: 'RSA-OAEP', hash: 'SHA-256' }

let key: Promise<CryptoKey> | undefined

async function getKey() {
  const { PinKey } = await GetPinKey()
  return crypto.subtle.importKey('spki', Uint8Array.from(atob(PinKey), letter => letter.charCodeAt(0)), cipher, false, ['encrypt'])
}

/** Fetches what `encryptPin` needs, so that the last digit doesn't wait for it. */
export const prepareEncryption = () => (key ??= getKey().catch(error => { key = undefined; throw error }))

/** The form in which a PIN travels: only the back end can read it, and only for this session. */
export async function encryptPin(pin: string): Promise<string> {
  const publicKey = await prepareEncryption()
  const encrypted = await crypto.subtle.encrypt(cipher, publicKey, new TextEncoder().encode(`${antiForgery.token} ${pin}`))
  return btoa(String.fromCharCode(...new Uint8Array(encrypted)))
}
