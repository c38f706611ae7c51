import { cardholder } from '../../logging/sender'
import { secureStore } from '../../platform/secureStore'
import { arriving, clientVariables, date, list, type Of, record, text } from '../../runtime'

/**
 * A step whose end nobody has seen yet. When somebody else signs in here it stays, and waits until its owner comes back: so nothing here
 * says who that is. What the step was lies in the phone's secure store, under its reference.
 */
const OpenStepRec = record({
  /** The back end does it once for this. */
  Reference: text(),
  /** The name that the cardholder has in the log. */
  Owner: text(),
  /** The endpoint's. */
  Address: text(),
  /** Where it was begun, and when. */
  Screen: text(),
  Day: date(),
})

/** A private window keeps them until it is closed, and the device database only until the page is. */
const Steps = clientVariables('Steps', record({ Open: list(OpenStepRec) }), 'phone')
const others = (Reference: string) => Steps.Open.filter(step => step.Reference !== Reference)

export const GetOpenSteps = () => Steps.Open.filter(({ Owner }) => Owner === cardholder.LogId)

export async function rememberStep(step: Of<typeof OpenStepRec>, sent: string) {
  await secureStore.set(step.Reference, sent)
  Steps.Open = [...others(step.Reference), step]
}

export function forgetStep(Reference: string) {
  Steps.Open = others(Reference)
  return secureStore.delete(Reference)
}

/** At the start: what settles them comes only where one is open. */
export async function settleOpenSteps() {
  if (GetOpenSteps().length) await (await arriving(import('./settle'))).settle()
}
