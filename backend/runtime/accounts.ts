import type { Account } from './cardholder'
import { decrypt, hash, isHashOf, newKeys } from './secrets'
import type { Caller } from './sessions'
import { state, type Session } from './state'

const allowed = { Pin: 3, CardNumber: 3, EmailCode: 5 }
type Secret = keyof typeof allowed

export const attemptsLeft = ({ Attempts }: Account, secret: Secret) => Math.max(0, allowed[secret] - Attempts[secret])

export const isPinBlocked = (account: Account) => attemptsLeft(account, 'Pin') === 0

/** Counts the attempt before it looks, so that many at once are no way round the limit. */
export async function isRight(account: Account, secret: Secret, look: () => boolean | Promise<boolean>): Promise<boolean> {
  if (!attemptsLeft(account, secret)) return false
  account.Attempts[secret]++
  const isRight = await look()
  if (isRight) account.Attempts[secret] = 0
  return isRight
}

export const pinKeys = () => (state.pinKeys ??= newKeys())

/** Asked only of those who have proved who they are: no attempt is counted. */
export const isPinOf = ({ PinHash }: Account, encrypted: string) =>
  PinHash !== '' && isHashOf(decrypt(encrypted, pinKeys().privateKey), PinHash)

const lastTry = new WeakMap<Account, { encrypted: string; result: Promise<boolean> }>()

/** No two PINs come encrypted alike: the same text again is the same attempt, whose answer got lost. A wrong one stays wrong, and counts once. */
export async function checkPin(account: Account, encrypted: string): Promise<boolean> {
  const pin = decrypt(encrypted, pinKeys().privateKey),
    last = lastTry.get(account)
  if (last?.encrypted === encrypted && !(await last.result)) return false
  const result = isRight(account, 'Pin', () => isHashOf(pin, account.PinHash))
  lastTry.set(account, { encrypted, result })
  return result
}

export const forgive = (account: Account) => {
  account.Attempts = { Pin: 0, CardNumber: 0, EmailCode: 0 }
}

/** The cardholder has proved who they are without the PIN: a block is lifted, and another PIN may be chosen. */
export function prove(caller: Caller) {
  forgive(caller.account)
  caller.prove()
}

/** One address, and nothing that could add a line to the head of a letter. */
export const isEmail = (text: string) => /^[^\s@,;<>"]+@[^\s@,;<>"]+$/.test(text)

/** Another PIN, password or address: whoever is signed in elsewhere has to come in anew. */
export function endOtherSessions({ CardNumber }: Account, own: Session) {
  state.sessions = Object.fromEntries(
    Object.entries(state.sessions).filter(([, session]) => session === own || session.CardNumber !== CardNumber),
  )
}

export function choosePin({ account, session }: Caller, encrypted: string): boolean {
  const pin = decrypt(encrypted, pinKeys().privateKey)
  if (!/^\d{4}$/.test(pin)) return false
  account.PinHash = hash(pin)
  account.Attempts.Pin = 0
  account.Orders.ResetPin = false
  session.IsPinAccepted = true
  endOtherSessions(account, session)
  return true
}
