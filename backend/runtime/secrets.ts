import {
  constants,
  createHash,
  generateKeyPairSync,
  privateDecrypt,
  randomBytes,
  randomInt,
  scrypt,
  scryptSync,
  timingSafeEqual,
} from 'node:crypto'
import { promisify } from 'node:util'
import { Misfit } from '../../src/runtime/record'

export const newSecret = () => randomBytes(32).toString('base64url')

export const randomDigits = (count: number) => Array.from({ length: count }, () => randomInt(10)).join('')

/** How a random secret is kept and looked up: neither the state nor the time it takes tells anything about it. */
export const digest = (secret: string) => createHash('sha256').update(secret).digest('base64url')

/** How a secret is kept that a person chose and others could guess: salted, and slow to try. */
export function hash(word: string) {
  const salt = randomBytes(16)
  return `${salt.toString('base64url')}.${scryptSync(word, salt, 32).toString('base64url')}`
}

/** How something that others could guess is kept where it has to be found again: the same for its whole kind, and slow to try. */
export const fingerprint = (word: string, kind: string) => scryptSync(word, kind, 32).toString('base64url')

export async function isHashOf(word: string, kept: string) {
  const [salt = '', hashed = ''] = kept.split('.')
  const given = (await promisify(scrypt)(word, Buffer.from(salt, 'base64url'), 32)) as Buffer
  return hashed !== '' && timingSafeEqual(given, Buffer.from(hashed, 'base64url'))
}

export function newKeys() {
  const { publicKey, privateKey } = generateKeyPairSync('rsa', {
    modulusLength: 2048,
    publicKeyEncoding: { type: 'spki', format: 'der' },
    privateKeyEncoding: { type: 'pkcs8', format: 'pem' },
  })
  return { publicKey: publicKey.toString('base64'), privateKey }
}

export function decrypt(encrypted: string, privateKey: string) {
  try {
    return privateDecrypt(
      { key: privateKey, padding: constants.RSA_PKCS1_OAEP_PADDING, oaepHash: 'sha256' },
      Buffer.from(encrypted, 'base64'),
    ).toString()
  } catch {
    throw new Misfit('text that was encrypted for this back end')
  }
}
