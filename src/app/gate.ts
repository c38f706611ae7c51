import { forgetVisits, go, run, unhandled, Velmora } from '../runtime'
import { TriggerOfflineDataSync } from '../sync/run'

/** Whether this run's PIN or login was accepted. Kept in memory only: every start asks again. */
let isKnown = false
export const isCardholder = () => isKnown
export const knowCardholder = () => {
  isKnown = true
}

/** After the first login there are steps before home. */
let isLetIn = false

export const hasEntered = () => isLetIn

/** Only the PIN or a sign-in leads in again, and no way back. */
export function lockOut() {
  if (isLetIn) forgetVisits(1)
  isLetIn = isKnown = false
  run.secret = crypto.randomUUID()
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
  if (isLetIn) await lead(destination)
  else Velmora.DeepLinkDestination_Push = destination
}

/** The PIN or the login was accepted: on to what was waiting, else home. */
export async function enter(destination = '') {
  isLetIn = isKnown = true
  forgetVisits()
  const waiting = destination || Velmora.DeepLinkDestination_Push
  if (waiting) await lead(waiting).catch(leadHome)
  else await go('HomePage')
  TriggerOfflineDataSync('DeviceOfflineData')
  // Whoever comes in for the till has the phone to themselves first.
  setTimeout(
    () =>
      import('./steps/open').then(
        ({ settleOpenSteps }) => settleOpenSteps(),
        () => {},
      ),
    1500,
  )
}
