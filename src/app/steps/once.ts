import { isOnline } from '../../platform/network'
import { CommunicationError, endsVisit, type Logic, say, toJSON } from '../../runtime'
import { type End, OpenStep, knownSteps, isDone, sayEnd, tell } from './openStep'
import { openSteps } from './settle'
import type { Step } from './step'
import { closeSheets, showUnknown } from './Unknown'

/**
 * Does a step, once. Gives its outcome where it was done, and nothing where it wasn't, or where nobody knows yet: by then the cardholder
 * has heard that. What the back end refuses goes to `refused`, where a screen says that in words of its own.
 * While an earlier one about the same thing is open, the tap only asks.
 */
export async function once<I, O, K>(step: Step<I, O, K>, given: Partial<I & K>, refused?: (outcome: O) => unknown): Promise<O | undefined> {
  const outcomeOf = async (open: OpenStep<any, O>, end: End<O>) => {
    if (isDone(end)) return end.outcome
    if (end.outcome && refused) await refused(end.outcome)
    else tell(open)
  }
  const choice = toJSON(step.endpoint.inputs, step.endpoint.inputs(given))
  const sent = step.keeps(given)

  const earlier = (await openSteps(step)).find(one => step.about?.(one.sent) === step.about?.(sent))
  if (earlier) {
    earlier.watch()
    await earlier.ask()
    const hadToWait = !earlier.end
    const end = await endOf(earlier)
    if (!end) return
    // It was this very choice: the tap gets its outcome.
    if (end.outcome && earlier.choice === choice) return outcomeOf(earlier, end)
    if (isDone(end)) {
      tell(earlier, say(' Agora não foi feito mais nada.', ' Nothing more was done now.'))
      closeSheets()
      return
    }
    // Whoever has waited to hear that it wasn't done taps again if they still want to.
    if (hadToWait) {
      tell(earlier)
      return
    }
  }

  if (!isOnline()) throw new CommunicationError('The phone is offline')
  const open = new OpenStep(step, sent, { choice })
  await open.send(given)
  const end = await endOf(open)
  if (end?.failure) {
    // The screen closes, and can't say any more that nothing was done.
    if (endsVisit(end.failure)) {
      sayEnd(open)
      end.failure.isOnPage = true
    }
    throw end.failure
  }
  return end && outcomeOf(open, end)
}

/** The end, or nothing when the cardholder leaves it to the app: they hear of it then. */
async function endOf<O>(open: OpenStep<any, O>): Promise<End<O> | undefined> {
  if (open.end || open.isLeft || (await showUnknown(open))) return open.seen()
  open.leave()
}

/** Sends what was won until it arrives, whatever becomes of the screen and the network. The screen shows it once it is `seen`. */
export function claim<I, O, K>(step: Step<I, O, K>, given: Partial<K>): OpenStep<I, O, K> {
  const open = new OpenStep(step, step.keeps(given))
  void open.send()
  return open
}

/** What was won before comes first: asks about all of this kind, and says whether there was any. Fails while nobody knows. */
export async function askEarlier(step: Step) {
  const open = await openSteps(step)
  await Promise.all(open.map(one => one.ask()))
  if (open.some(({ end }) => !end)) throw new CommunicationError('An earlier step is still open')
  return open.length > 0
}

/** A screen about one thing names it, and is left alone by steps of the same kind about others. */
const isAbout = ({ step, sent }: Pick<OpenStep, 'step' | 'sent'>, thing?: object) => !thing || step.about?.(sent) === step.about?.(thing)

/** The one whose end nobody knows yet. */
export const openOne = <K>(step: Step<any, any, K>, thing?: object): OpenStep<any, any, K> | undefined =>
  [...knownSteps.values()].find(one => one.step === step && !one.end && isAbout(one, thing))

/** For a screen that shows what these steps bring: it hears of one that settles after it has stopped waiting. */
export const follow = <K>(page: Logic<any>, steps: Step<any, any, K>[], read: (isDone: boolean, sent: K) => unknown, thing?: object) =>
  page.on(window, 'settled', ({ detail }) => steps.includes(detail.step) && isAbout(detail, thing) && read(detail.isDone, detail.sent))
