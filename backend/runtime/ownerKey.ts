import type { AuthenticationResponseJSON, RegistrationResponseJSON } from '@simplewebauthn/server'
import { digest, newSecret } from './secrets'
import type { Caller } from './sessions'
import type { Session } from './state'

/** Loaded with the first phone that asks. */
const webAuthn = () => import('@simplewebauthn/server')

/**
 * What the phone has to sign, or to make a key for; empty where this session has no key. It stays the same until it is answered: who
 * asks again has lost it.
 */
export async function ownerChallenge({ domain, account, session }: Caller, isNewKey: boolean): Promise<string> {
  const { generateAuthenticationOptions, generateRegistrationOptions } = await webAuthn()
  const key = session.OwnerKey
  if (!isNewKey && !key) return ''
  const challenge = new Uint8Array(Buffer.from((session.Challenge ??= newSecret()), 'base64url'))
  const options = isNewKey
    ? await generateRegistrationOptions({
        challenge,
        rpName: 'Velmora',
        rpID: domain,
        userName: account.UserName,
        userID: Buffer.from(digest(String(account.CardNumber))),
        authenticatorSelection: { authenticatorAttachment: 'platform', residentKey: 'discouraged', userVerification: 'required' },
      })
    : await generateAuthenticationOptions({
        challenge,
        rpID: domain,
        allowCredentials: [{ id: key!.Id, transports: ['internal'] }],
        userVerification: 'required',
      })
  return JSON.stringify(options)
}

/** What each answer has to fit. A challenge is good for one. */
function expected({ domain, origins, session }: Caller) {
  const { Challenge = '' } = session
  delete session.Challenge
  return { expectedChallenge: Challenge, expectedOrigin: origins, expectedRPID: domain, requireUserVerification: true }
}

const read = <T>(text: string) => JSON.parse(text) as T

/** Keeps the key that the phone has made. False when it doesn't fit the challenge. */
export async function keepOwnerKey(caller: Caller, answer: string): Promise<boolean> {
  const { verifyRegistrationResponse } = await webAuthn()
  const fit = expected(caller)
  const { registrationInfo } = await verifyRegistrationResponse({ ...fit, response: read<RegistrationResponseJSON>(answer) }).catch(() => ({
    registrationInfo: undefined,
  }))
  if (!registrationInfo) return false
  const { id, publicKey, counter } = registrationInfo.credential
  caller.session.OwnerKey = { Id: id, PublicKey: Buffer.from(publicKey).toString('base64'), Counter: counter }
  return true
}

const lastAnswer = new WeakMap<Session, { answer: string; isOwner: Promise<boolean> }>()

/** Whether the phone has just recognised its owner: only then does it sign. The same again has lost its reply. */
export function isOwner(caller: Caller, answer: string): Promise<boolean> {
  const last = lastAnswer.get(caller.session)
  if (last?.answer === answer) return last.isOwner
  const isOwner = isSigned(caller, answer)
  lastAnswer.set(caller.session, { answer, isOwner })
  setTimeout(() => lastAnswer.delete(caller.session), 60_000).unref()
  return isOwner
}

async function isSigned(caller: Caller, answer: string): Promise<boolean> {
  const { verifyAuthenticationResponse } = await webAuthn()
  const fit = expected(caller),
    key = caller.session.OwnerKey
  if (!key || !fit.expectedChallenge) return false
  const credential = { id: key.Id, publicKey: new Uint8Array(Buffer.from(key.PublicKey, 'base64')), counter: key.Counter }
  const { verified, authenticationInfo } = await verifyAuthenticationResponse({
    ...fit,
    credential,
    response: read<AuthenticationResponseJSON>(answer),
  }).catch(() => ({ verified: false, authenticationInfo: undefined }))
  if (authenticationInfo) key.Counter = authenticationInfo.newCounter
  return verified
}
