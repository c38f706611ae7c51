import { database } from '../../localdb/connection'
import { trace } from '../../logging/messageLog'
import { cardholder } from '../../logging/sender'
import { isOnline, onNetworkChange } from '../../platform/network'
import { secureStore } from '../../platform/secureStore'
import { onResume } from '../../platform/shell'
import {
  arriving,
  CommunicationError,
  endsVisit,
  fromJSON,
  type Logic,
  NeverDone,
  onceLeft,
  say,
  screenInView,
  toJSON,
  unhandled,
} from '../../runtime'
import { SnackBar, SnackBar_Hide } from '../../services/messages'
import { TriggerOfflineDataSync } from '../../sync/run'
import { hasEntered } from '../gate'
import { GetOpenSteps, OpenStep } from './open'
import { declared, nothingCharged, type Step } from './step'
import { closeSheets, showUnknown } from './Unknown'

/** How a step ended: with an outcome, with a failure that moved nothing, or without having begun. */
interface End<O> {
  outcome?: O
  failure?: unknown
}

const isDone = <O>(end: End<O> | undefined): end is { outcome: O } => {
  const outcome = end?.outcome as { Success?: boolean; IsSuccess?: boolean } | undefined
  return outcome !== undefined && outcome.Success !== false && outcome.IsSuccess !== false
}

const pause = (milliseconds: number) => new Promise(done => setTimeout(done, milliseconds))

/** Those that this run knows of, by their references. */
const goings = new Map<string, Going>()

/** A step on its way to its end. */
export class Going<I = any, O = any, K = any> {
  end: End<O> | undefined
  readonly ended: Promise<End<O>>
  readonly Owner = cardholder.LogId
  isHeld = false
  #hasEnded!: (end: End<O>) => void
  #asking: Promise<void> | undefined
  /** The screen that began it still stands, and will show its end. */
  #isWatched = false
  #stopWatching = () => {}

  constructor(
    readonly step: Step<I, O, K>,
    public sent: K,
    readonly Reference: string = crypto.randomUUID(),
    readonly Screen = screenInView() ?? '',
    /** All that was chosen. It stays in this run: it may say who the cardholder is. */
    readonly choice = '',
  ) {
    this.ended = new Promise(done => {
      this.#hasEnded = done
    })
    goings.set(Reference, this)
  }

  get name() {
    return this.step.name(this.sent)
  }

  watch() {
    this.#isWatched = true
    this.#stopWatching = onceLeft(() => this.leave())
  }

  /** Its screen is gone, or leaves it to the app. */
  leave() {
    this.#stopWatching()
    this.#isWatched = false
    if (this.end) void this.#tell()
    else if (this.isHeld) void this.send()
  }

  /** One with a full disk remembers it until the app is closed. */
  async #keep() {
    const { step, sent, Reference, Owner, Screen } = this
    try {
      await secureStore.set(Reference, toJSON(step.keeps, sent))
      await OpenStep.createOrUpdate({ Reference, Owner, Address: step.endpoint.address, Screen })
    } catch (error) {
      trace('steps', error)
    }
  }

  /** A game still adds to it: it lies on the phone as it is now, and goes once the game is over or left. */
  hold(sent: K) {
    if (!this.isHeld) this.watch()
    this.isHeld = true
    this.sent = sent
    return this.#keep()
  }

  /** Goes under its reference from the first try on, and lies on the phone before it leaves. */
  async send(inputs = this.sent as Partial<I>) {
    if (!this.isHeld) this.watch()
    this.isHeld = false
    const { step, Reference: reference } = this
    // Whoever asks before it has left waits too: a step that is asked about too early is never done.
    await this.#try(async () => {
      await this.#keep()
      return step.endpoint(inputs, { reference })
    }, !step.isClaim)
    // What broke the connection is often over a moment later.
    for (const time of [0, 2000]) {
      if (this.end) return
      await pause(time)
      await this.ask()
    }
    if (!this.end) keepAsking()
  }

  /** Asks what became of it; what was won is sent again. Whoever asks meanwhile waits for the same answer. */
  async ask() {
    // Somebody else has signed in: to them it was never done.
    if (this.Owner !== cardholder.LogId) return
    const { step, sent, Reference: reference } = this
    return this.#try(() => (step.isClaim ? step.endpoint(sent as Partial<I>, { reference }) : step.endpoint({}, { reference, asks: true })))
  }

  #try(call: () => Promise<O>, isFirst = false) {
    return (this.#asking ??= call()
      .then(
        outcome => this.#finish({ outcome }),
        failure => {
          if (failure instanceof NeverDone) return this.#finish({})
          // Nobody knows, or only the cardholder's PIN lets them ask.
          if (failure instanceof CommunicationError || (endsVisit(failure) && !isFirst)) return
          return this.#finish({ failure })
        },
      )
      .finally(() => {
        this.#asking = undefined
      }))
  }

  async #finish(end: End<O>) {
    this.end = end
    this.#hasEnded(end)
    if (!this.#isWatched) await this.#tell()
  }

  /** The end, once its screen is ready to show it. Whoever leaves before hears it elsewhere. */
  async seen(): Promise<End<O>> {
    const end = await this.ended
    if (!this.#isWatched) return new Promise(() => {})
    this.#stopWatching()
    await this.#close()
    return end
  }

  /** The phone gets what the step brought, and then forgets it. */
  async #close() {
    const { step, sent, end, Reference } = this
    try {
      if (isDone(end)) {
        await step.keep?.(end.outcome, sent)
        if (step.brings) TriggerOfflineDataSync(...step.brings)
      }
      await forget(Reference)
    } catch (error) {
      void unhandled(error, 'steps')
    }
    goings.delete(Reference)
  }

  async #tell() {
    await this.#close()
    tell(this)
  }
}

/** In the step's own words, with the way there. */
function tell({ step, sent, name, end }: Going, more = '') {
  const { outcome, failure } = end!
  if (failure) trace('steps', failure)
  const why = outcome?.Message || outcome?.ErrorMessage || outcome?.FriendlyErrorMessage || (step.untouched ?? nothingCharged)()
  const again = outcome ? '' : say(' Pode tentar outra vez.', ' You can try again.')
  const text = isDone(end)
    ? step.done(sent, outcome)
    : (step.undone?.() ?? `${name}: ${say('não ficou feito.', 'it didn’t go through.')} ${why}${again}`)
  if (text) telling = telling.then(() => show(text + more, isDone(end) ? () => step.see(sent, outcome) : undefined))
  dispatchEvent(new CustomEvent('settled', { detail: step }))
}

/** One notice has its time before the next one comes. */
let telling = Promise.resolve<unknown>(undefined)
function show(text: string, see?: () => unknown) {
  SnackBar(text, 8000, '', '', see)
  return pause(6000)
}

/** The end, or nothing when the cardholder leaves it to the app: they hear of it then. */
async function endOf<O>(going: Going<any, O>): Promise<End<O> | undefined> {
  if (going.end || (await showUnknown(going))) return going.seen()
  going.leave()
}

/**
 * Does a step, once. Gives its outcome. Nothing where it wasn't done, or where nobody knows yet: by then the cardholder has heard that.
 * While an earlier one about the same thing is open, the tap only asks.
 */
export async function once<I, O, K>(step: Step<I, O, K>, given: Partial<I & K>): Promise<O | undefined> {
  // What was said of an earlier try is over.
  SnackBar_Hide()
  const choice = toJSON(step.endpoint.inputs, step.endpoint.inputs(given))
  const sent = step.keeps(given)
  const earlier = (await openGoings()).find(going => going.step === step && step.about?.(going.sent) === step.about?.(sent))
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
  if (end?.failure) throw end.failure
  if (end && !end.outcome) tell(going)
  return end?.outcome
}

/** Sends what was won until it arrives, whatever becomes of the screen and the network. The screen shows it once it is `seen`. */
export function claim<I, O, K>(step: Step<I, O, K>, given: Partial<K>): Going<I, O, K> {
  const going = new Going(step, step.keeps(given))
  void going.send()
  return going
}

/** Whether nobody knows yet how the last one ended. */
export const isOpen = (step: Step) => [...goings.values()].some(going => going.step === step && !going.end)

/** The screen shows what these steps bring: it reads again when one settles that it no longer waits for. */
export const follow = (page: Logic<any>, steps: Step[], read: () => unknown) =>
  page.on(window, 'settled', ({ detail }) => steps.includes(detail) && read())

/** What was won before comes first: asks about all of this kind, and says whether there was any. Fails while nobody knows. */
export async function settled(step: Step) {
  const open = (await openGoings()).filter(going => going.step === step)
  await Promise.all(open.map(going => going.ask()))
  if (open.some(({ end }) => !end)) throw new CommunicationError('An earlier step is still open')
  return open.length > 0
}

/** The cardholder's open steps, those of earlier runs too. */
async function openGoings(): Promise<Going[]> {
  const rows = (await GetOpenSteps()).map(row => row.OpenStep)
  if (rows.some(({ Address }) => !declared.has(Address))) await declareAll()
  for (const { Reference, Address, Screen } of rows) {
    if (goings.has(Reference)) continue
    const step = declared.get(Address),
      sent = await secureStore.get(Reference)
    if (step && sent) new Going(step, fromJSON(step.keeps, sent), Reference, Screen)
    else await forget(Reference)
  }
  return [...goings.values()].filter(({ Owner, isHeld, end }) => Owner === cardholder.LogId && !end && !isHeld)
}

const forget = (Reference: string) => Promise.all([OpenStep.delete(Reference), secureStore.delete(Reference)])

/** Those of all areas. */
const declareAll = () => arriving(Promise.all(Object.values(import.meta.glob('../../features/**/steps.ts')).map(load => load())))

/** Asks about all that is open, and again until nothing is. */
export async function settle() {
  if (database.isElsewhere || !isOnline() || document.hidden) return
  try {
    const open = await openGoings()
    await Promise.all(open.map(going => going.ask()))
    if (open.some(({ end }) => !end)) keepAsking()
  } catch (error) {
    trace('steps', error)
    keepAsking()
  }
}

let next: ReturnType<typeof setTimeout> | undefined
let isFollowing = false,
  isMeeting = false

/** While one is open: after some seconds, with the network, and when the app comes back to the front. */
function keepAsking() {
  clearTimeout(next)
  next = setTimeout(askAgain, 5000)
  if (!isMeeting) onceLeft(meet)
  isMeeting = true
  if (isFollowing) return
  isFollowing = true
  onNetworkChange(askAgain)
  onResume(askAgain)
}

/** While somebody signs in, nobody knows whose phone it is. */
const askAgain = () => (hasEntered() ? settle() : keepAsking())

/** Whoever comes back to the screen where they began it finds the question again, and no button that knows of nothing. */
const meet = () =>
  setTimeout(async () => {
    const open = await openGoings()
    isMeeting = open.length > 0
    if (isMeeting) onceLeft(meet)
    const here = open.find(({ Screen, step }) => Screen === screenInView() && !step.isClaim && !step.about)
    await here?.ask()
    if (here && !here.end && here.Screen === screenInView()) await showUnknown(here)
  })
