import { isOnline } from '../../platform/network'
import { CommunicationError, endsVisit, type Logic, say, toJSON } from '../../runtime'
import { SnackBar_Hide } from '../../services/messages'
import { type End, Going, goings, isDone, sayEnd, tell } from './going'
import { openGoings } from './settle'
import type { Step } from './step'
import { closeSheets, showUnknown } from './Unknown'

/**
 * Does a step, once. Gives its outcome. Nothing where it wasn't done, or where nobody knows yet: by then the cardholder has heard that.
 * While an earlier one about the same thing is open, the tap only asks.
 */
export async function once<I, O, K>(step: Step<I, O, K>, given: Partial<I & K>): Promise<O | undefined> {
  // What was said of an earlier try is over.
  SnackBar_Hide()
  const choice = toJSON(step.endpoint.inputs, step.endpoint.inputs(given))
  const sent = step.keeps(given)
  const earlier = (await openGoings(step)).find(going => step.about?.(going.sent) === step.about?.(sent))
  if (earlier) {
    earlier.watch()
    await earlier.ask()
    const isKnown = earlier.end !== undefined
    const end = await endOf(earlier)
    if (!end) return
    if (end.outcome && earlier.choice === choice) return end.outcome as O
    if (isDone(end) || !isKnown) {
      tell(earlier, isDone(end) ? say(' Agora não foi feito mais nada.', ' Nothing more was done now.') : '')
      if (isDone(end)) closeSheets()
      return
    }
  }
  if (!isOnline()) throw new CommunicationError('The phone is offline')
  const going = new Going(step, sent, undefined, undefined, choice)
  await going.send(given)
  const end = await endOf(going)
  if (end?.failure) {
    // Its screen can't say any more that nothing was done.
    if (endsVisit(end.failure)) sayEnd(going)
    throw end.failure
  }
  if (end && !end.outcome) tell(going)
  return end?.outcome
}

/** The end, or nothing when the cardholder leaves it to the app: they hear of it then. */
async function endOf<O>(going: Going<any, O>): Promise<End<O> | undefined> {
  if (going.end || going.isLeft || (await showUnknown(going))) return going.seen()
  going.leave()
}

/** Sends what was won until it arrives, whatever becomes of the screen and the network. The screen shows it once it is `seen`. */
export function claim<I, O, K>(step: Step<I, O, K>, given: Partial<K>): Going<I, O, K> {
  const going = new Going(step, step.keeps(given))
  void going.send()
  return going
}

/** What was won before comes first: asks about all of this kind, and says whether there was any. Fails while nobody knows. */
export async function askEarlier(step: Step) {
  const open = await openGoings(step)
  await Promise.all(open.map(going => going.ask()))
  if (open.some(({ end }) => !end)) throw new CommunicationError('An earlier step is still open')
  return open.length > 0
}

/** A screen about one thing names it, and is left alone by steps of the same kind about others. */
const isAbout = ({ step, sent }: Pick<Going, 'step' | 'sent'>, thing?: object) => !thing || step.about?.(sent) === step.about?.(thing)

/** The one whose end nobody knows yet. */
export const openOne = <K>(step: Step<any, any, K>, thing?: object): Going<any, any, K> | undefined =>
  [...goings.values()].find(going => going.step === step && !going.end && isAbout(going, thing))

/** For a screen that shows what these steps bring: it hears of one that settles after it has stopped waiting. */
export const follow = <K>(page: Logic<any>, steps: Step<any, any, K>[], read: (isDone: boolean, sent: K) => unknown, thing?: object) =>
  page.on(window, 'settled', ({ detail }) => steps.includes(detail.step) && isAbout(detail, thing) && read(detail.isDone, detail.sent))
