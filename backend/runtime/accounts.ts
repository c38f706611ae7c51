import { pinTries } from '../../src/contracts/limits'
import { addMinutes, now, type Moment } from '../../src/runtime/dates'
import { NotAuthenticated } from '../../src/runtime/errors'
import type { Account } from './cardholder'
import { Misfit } from '../../src/runtime/record'
import { decrypt, hash, isHashOf, newKeys } from './secrets'
import type { Caller } from './sessions'
import { state, type Session } from './state'

const allowed = { Pin: pinTries, CardNumber: 3, EmailCode: 5 }
type Secret = keyof typeof allowed

/** Each phone has tries of its own: the owner's right PIN gives a lost phone no new ones. */
const triesLeft = ({ Misses }: Session, secret: Secret) => Math.max(0, allowed[secret] - (Misses?.[secret] ?? 0))

const sessionsOf = ({ CardNumber }: Account) => Object.entries(state.sessions).filter(([, session]) => session.CardNumber === CardNumber)

/** What the PIN has opened on a phone is shut, and the till no longer takes the codes that it shows: to go on it needs the PIN. */
export function shut(account: Account, except?: Session) {
  for (const [, session] of sessionsOf(account))
    if (session !== except) session.Run = session.Checkouts = session.OpensWithoutPin = undefined
}

export const attemptsLeft = ({ account, session }: Caller, secret: Secret) =>
  secret === 'Pin' && account.IsPinBlocked ? 0 : triesLeft(session, secret)

/** Counts the attempt before it looks, so that many at once are no way round the limit. */
export async function isRight(caller: Caller, secret: Secret, look: () => boolean | Promise<boolean>): Promise<boolean> {
  if (!attemptsLeft(caller, secret)) return false
  const misses = (caller.session.Misses ??= {})
  misses[secret] = (misses[secret] ?? 0) + 1
  const isRight = await look()
  if (isRight) misses[secret] = 0
  return isRight
}

export const pinKeys = () => (state.pinKeys ??= newKeys())

/** A PIN travels with the mark of its session: whoever has caught one opens nothing with it elsewhere. */
function readPin({ antiForgery }: Caller, encrypted: string) {
  const [mark, pin = ''] = decrypt(encrypted, pinKeys().privateKey).split(' ')
  if (mark !== antiForgery) throw new Misfit('PIN of this session')
  return pin
}

/** Asked only of those who have proved who they are: no attempt is counted. */
const isPinOf = (caller: Caller, encrypted: string) =>
  caller.account.PinHash !== '' && isHashOf(readPin(caller, encrypted), caller.account.PinHash)

const triesOf = new WeakMap<Session, Map<string, { result: Promise<boolean>; until: Moment }>>()

/**
 * No two PINs come encrypted alike: the same text again is the same attempt, whose answer got lost. A wrong one stays wrong, and counts
 * once. A right one is good for a minute, and not for whoever finds it later.
 */
export async function checkPin(caller: Caller, encrypted: string): Promise<boolean> {
  const { account, session } = caller,
    pin = readPin(caller, encrypted),
    tries = triesOf.get(session) ?? new Map(),
    before = tries.get(encrypted)
  if (before && !(await before.result)) return false
  if (before && before.until < now()) throw new NotAuthenticated()
  const result = isRight(caller, 'Pin', () => isHashOf(pin, account.PinHash))
  triesOf.set(session, tries.set(encrypted, { result, until: before?.until ?? addMinutes(now(), 1) }))
  if (!(await result) && !triesLeft(session, 'Pin') && !account.IsPinBlocked) {
    account.IsPinBlocked = true
    // Who has just given the password may choose another PIN at once.
    shut(account, caller.isProven ? session : undefined)
  }
  return result
}

/** The back office lifts the block: every phone may try again. */
export function unblock(account: Account) {
  account.IsPinBlocked = false
  for (const [, session] of sessionsOf(account)) delete session.Misses
}

/** The back office takes the card or the account off every phone that has it by now: each clears its data. Who signs in later goes on. */
export function takeOff(account: Account) {
  const { RemoveAccount, UnassociateCard } = account.Orders
  if (!RemoveAccount && !UnassociateCard) return
  if (RemoveAccount) account.PinHash = ''
  for (const [, session] of sessionsOf(account)) session.Removal = RemoveAccount ? 'RemoveAccount' : 'UnassociateCard'
  account.Orders = { ...account.Orders, UnassociateCard: false, RemoveAccount: false }
}

/** The cardholder has proved who they are without the PIN: the block is lifted, and a phone that brought it about has to sign in anew. */
export function forgive({ account, session }: Caller) {
  account.IsPinBlocked = false
  delete session.Misses
  for (const [key, other] of sessionsOf(account)) if (!triesLeft(other, 'Pin')) delete state.sessions[key]
}

/** The same, and another PIN may be chosen. */
export function prove(caller: Caller) {
  forgive(caller)
  caller.prove()
}

/** Another PIN, password or address: whoever is signed in elsewhere has to come in anew. */
export function endOtherSessions({ CardNumber }: Account, own: Session) {
  state.sessions = Object.fromEntries(
    Object.entries(state.sessions).filter(([, session]) => session === own || session.CardNumber !== CardNumber),
  )
}

const lastChoice = new WeakMap<Session, string>()

/** Another one than now. The same text again is the same choice, whose answer got lost. */
export const changePin = async (caller: Caller, encrypted: string) =>
  lastChoice.get(caller.session) === encrypted || (!(await isPinOf(caller, encrypted)) && choosePin(caller, encrypted))

export function choosePin(caller: Caller, encrypted: string): boolean {
  const { account, session } = caller,
    pin = readPin(caller, encrypted)
  if (!/^\d{4}$/.test(pin)) return false
  account.PinHash = hash(pin)
  lastChoice.set(session, encrypted)
  delete session.Misses
  account.IsPinBlocked = account.Orders.ResetPin = false
  caller.letIn()
  endOtherSessions(account, session)
  return true
}
