import { database } from '../localdb/connection'
import { type Day, forgetVisits, go, nullDate, thisRun, today, unhandled, Velmora } from '../runtime'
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
  Velmora.DeepLinkDestination_Push = destination
  await beginDay()
  if (hasEntered()) await lead(destination)
}

/** The day that the open app shows. */
let day: Day = nullDate

/** Who comes back to the open app on another day starts it anew, with what that has brought: a new version, too, if the phone has it. */
export async function beginDay() {
  // Another window may have the card today: only a tap takes it back.
  if (!hasEntered() || database.isElsewhere || day === today()) return
  lockOut()
  if (navigator.serviceWorker?.controller) location.reload()
  else await go('Splash', {}, 'None')
}

/** The PIN or the login was accepted: on to what was waiting, else home. */
export async function enter(destination = '') {
  visitor = 'inside'
  day = today()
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
