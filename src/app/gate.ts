import { minutesOpen } from '../contracts/limits'
import { clock, forgetVisits, go, proof, screenInView, thisRun, unhandled, Velmora } from '../runtime'
import { Velmora_MCS } from '../services/variables'
import { TriggerOfflineDataSync } from '../sync/run'
import { outside } from './outside'

/**
 * Who stands before the app: anybody, its cardholder since the PIN or the login was accepted, or its cardholder inside. After the first
 * login there are steps before home. Kept in memory only: every start asks again.
 */
let visitor: 'anybody' | 'cardholder' | 'inside' = 'anybody'

export const isCardholder = () => visitor !== 'anybody'
export const hasEntered = () => visitor === 'inside'

export function knowCardholder() {
  if (!hasEntered()) visitor = 'cardholder'
}

/** Only the PIN or a sign-in leads in again, and no way back. */
export function lockOut() {
  if (hasEntered()) forgetVisits(1)
  visitor = 'anybody'
  thisRun.secret = crypto.randomUUID()
}

/** When somebody last touched the app that stands open, and when the back end last had to hear that. */
let usedAt = 0,
  toldAt = 0

/** A clock that was set back tells nothing about the time since. */
const isInUse = () => Math.abs(clock() - usedAt) < minutesOpen * 60_000

/** Whoever waits at a counter sees their ticket, however long that takes. */
export const isAtCounter = () => screenInView() === 'TurnTicket_Ticket'

/** What the phone knows needs no call, so the back end alone can't close it. */
const isDueToClose = () => hasEntered() && Velmora_MCS.IsPinNeeded && !isInUse() && !isAtCounter()

/** The touch that finds it closed doesn't open it. */
export function keepOpen() {
  const isOpen = isInUse()
  if (isOpen) usedAt = clock()
  return isOpen
}

/**
 * Runs each second. Touches in a frame, such as the online shop's, come to the page only as this. Whoever shops or plays for long asks
 * the back end nothing, and it would take the phone for one that lies about.
 */
export function noticeUse() {
  if (!hasEntered() || !navigator.userActivation?.isActive || !keepOpen() || usedAt < toldAt + 5 * 60_000) return
  toldAt = usedAt
  TriggerOfflineDataSync('Balance')
}

let isAsking = false

/** Has nobody used the app for a while, it asks for the PIN before anybody reads on. */
export async function closeUnused() {
  if (isAsking || !isDueToClose()) return
  isAsking = true
  // Without its file, the start asks.
  const isGiven = await proof.ask().catch(() => go('Splash', {}, 'None'))
  isAsking = false
  if (!isGiven) return
  usedAt = clock()
  // The programme may have changed since.
  TriggerOfflineDataSync('DeviceOfflineData')
  if (Velmora.DeepLinkDestination_Push) await lead(Velmora.DeepLinkDestination_Push).catch(leadHome)
}

/** Whatever becomes of it, no destination leads twice. */
async function lead(DeepLinkDestination: string) {
  Velmora.DeepLinkDestination_Push = ''
  await go('ContextRedirection', { DeepLinkDestination }, 'None')
}

/** The destination doesn't come: whoever wanted the till has it all the same. */
export async function leadHome(error: unknown) {
  await go('HomePage', {}, 'None')
  void unhandled(error, 'Common')
}

/** A link or an opened push leads here. Before the cardholder is let in, the destination waits. */
export async function openFromOutside(destination: string) {
  if (hasEntered() && !isDueToClose()) await lead(destination)
  else Velmora.DeepLinkDestination_Push = destination
}

/** The PIN or the login was accepted: on to what was waiting, else home. */
export async function enter(destination = '') {
  visitor = 'inside'
  usedAt = toldAt = clock()
  forgetVisits()
  const waiting = destination || Velmora.DeepLinkDestination_Push
  Velmora.DeepLinkDestination_Push = ''
  // A browser's new page often has the address of home or of the PIN: neither needs a detour.
  if (!waiting || waiting === 'HomePage' || waiting in outside) await go('HomePage')
  else await lead(waiting).catch(leadHome)
  TriggerOfflineDataSync('DeviceOfflineData')
  // Whoever comes in for the till has the phone to themselves first.
  setTimeout(
    () =>
      import('./steps/kept').then(
        ({ settleOpenSteps }) => settleOpenSteps(),
        () => {},
      ),
    1500,
  )
}
