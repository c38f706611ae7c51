import { observable } from 'mobx'
import { database } from '../../localdb/connection'
import { trace } from '../../logging/messageLog'
import { cardholder } from '../../logging/sender'
import {
  CommunicationError,
  type Day,
  endsVisit,
  formatDate,
  isNullDate,
  NeverDone,
  onceLeft,
  pause,
  say,
  screenInView,
  today,
  toJSON,
  unhandled,
  wayOut,
} from '../../runtime'
import { showNotice } from '../../services/messages'
import { TriggerOfflineDataSync } from '../../sync/run'
import { forgetStep, rememberStep } from './kept'
import { nothingCharged, type Step } from './step'

/** How a step ended: with an outcome, with a failure that moved nothing, or without having begun. */
export interface End<O> {
  outcome?: O
  failure?: unknown
}

/** An outcome can also be a refusal. */
export const isDone = <O>(end: End<O> | undefined): end is { outcome: O } => {
  const outcome = end?.outcome as { Success?: boolean; IsSuccess?: boolean } | undefined
  return outcome !== undefined && outcome.Success !== false && outcome.IsSuccess !== false
}

/** Goes on asking while a step is open. `settle.ts` puts it here. */
export const settler = { start() {} }

/** The steps that this run of the app knows of, by their references. What draws them follows. */
export const knownSteps = observable.map<string, OpenStep>(undefined, { deep: false })

/**
 * A step on its way to its end. `send` lets it go, and asks what became of it where no answer comes; from then on `settle.ts` asks,
 * until there is an end. As long as its screen watches it, that waits for the end with `seen` and shows it. Otherwise the app tells
 * it in a notice.
 */
export class OpenStep<I = any, O = any, K = any> {
  /** Names it towards the back end. */
  readonly Reference: string
  readonly Owner = cardholder.LogId
  /** Where it was begun, and when. */
  readonly Screen: string
  readonly Day: Day
  /** All that was chosen. It stays in this run: it may say who the cardholder is. */
  readonly choice: string
  end: End<O> | undefined
  readonly ended: Promise<End<O>>
  /** It lies on the phone, and a game still adds to it. */
  isHeld = false
  #hasEnded!: (end: End<O>) => void
  #asking: Promise<void> | undefined
  #isWatched = false
  #isAwaited = false
  #stopWatching = () => {}

  constructor(
    readonly step: Step<I, O, K>,
    public sent: K,
    { Reference = crypto.randomUUID() as string, Screen = screenInView() ?? '', Day = today(), choice = '' } = {},
  ) {
    this.Reference = Reference
    this.Screen = Screen
    this.Day = Day
    this.choice = choice
    this.ended = new Promise(done => {
      this.#hasEnded = done
    })
    knownSteps.set(Reference, this)
  }

  get name() {
    return this.step.name(this.sent)
  }

  watch() {
    this.#isWatched = true
    this.#stopWatching = onceLeft(() => this.leave())
  }

  get isLeft() {
    return !this.#isWatched
  }

  /** Its screen is gone, or leaves it to the app. */
  leave() {
    if (!this.#isWatched) return
    this.#stopWatching()
    this.#isWatched = false
    if (this.end) void this.#tell()
    else if (this.isHeld) void this.send()
  }

  /** A phone with a full disk remembers it until the app is closed. */
  async #remember() {
    const { step, sent, Reference, Owner, Screen, Day } = this
    try {
      await rememberStep({ Reference, Owner, Address: step.endpoint.address, Screen, Day }, toJSON(step.keeps, sent))
    } catch (error) {
      trace('steps', error)
    }
  }

  /** A game still adds to it: it lies on the phone as it is now, and goes once the game is over or left. */
  hold(sent: K) {
    if (!this.isHeld) this.watch()
    this.isHeld = true
    this.sent = sent
    return this.#remember()
  }

  /** Lies on the phone before it leaves, and goes under its reference from the first try on. */
  async send(inputs = this.sent as Partial<I>) {
    if (!this.isHeld) this.watch()
    this.isHeld = false
    const { step, Reference: reference } = this
    // Whoever asks meanwhile waits too: a step that is asked about before it has left is never done.
    await this.#inTurn(() =>
      this.#try(async () => {
        await this.#remember()
        return step.endpoint(inputs, { reference, seconds: 7 })
      }, !step.isClaim),
    )
    // What broke the connection is often over a moment later. Where it isn't, nobody is kept waiting while the app asks on.
    await Promise.race([this.#askOn(), pause(2500)])
  }

  async #askOn() {
    for (const time of [0, 2000]) {
      if (this.end) return
      await pause(time)
      await this.ask(5)
    }
    if (!this.end) settler.start()
  }

  /**
   * Asks what became of it; what was won is sent again. Whoever asks meanwhile waits for the same answer, so many seconds at most: then
   * the next question may go. On one bar the answer takes longer, and counts all the same.
   */
  async ask(seconds = 9) {
    // Somebody else has signed in: to them it was never done.
    if (this.Owner !== cardholder.LogId) return
    const { step, sent, Reference: reference } = this
    const call = () =>
      step.isClaim
        ? step.endpoint(sent as Partial<I>, { reference, seconds: 20 })
        : step.endpoint({}, { reference, asks: true, seconds: 20 })
    return this.#inTurn(() => Promise.race([this.#try(call), pause(seconds * 1000)]))
  }

  #inTurn(ask: () => Promise<void>) {
    return (this.#asking ??= ask().finally(() => {
      this.#asking = undefined
    }))
  }

  #try(call: () => Promise<O>, isFirst = false) {
    return call().then(
      outcome => this.#finish({ outcome }),
      async failure => {
        if (this.end) return
        if (failure instanceof NeverDone) return this.#finish({})
        if (failure instanceof CommunicationError) return
        // Only the cardholder's PIN or password lets them ask: whoever waits for the end gives it now.
        if (endsVisit(failure) && !isFirst) {
          if (!this.#isWatched || (this.step.isClaim && !this.#isAwaited) || (await wayOut.isInVain(failure))) return
          // What would say so goes with the screen.
          tellKept(
            this.step.isClaim
              ? say(
                  `${this.name}: fica tudo guardado, e segue assim que voltar a entrar.`,
                  `${this.name}: it’s all safe, and will be sent once you’re back in.`,
                )
              : say(
                  `${this.name}. Ainda não sabemos se ficou feito. Avisamos assim que voltar a entrar.`,
                  `${this.name}. We don’t know yet whether it went through. We’ll tell you once you’re back in.`,
                ),
          )
          return void unhandled(failure, 'steps')
        }
        return this.#finish({ failure })
      },
    )
  }

  async #finish(end: End<O>) {
    if (this.end) return
    this.end = end
    this.#hasEnded(end)
    if (!this.#isWatched) await this.#tell()
  }

  /** The end, once its screen is ready to show it. Whoever leaves before hears it elsewhere. */
  async seen(): Promise<End<O>> {
    this.#isAwaited = true
    const end = await this.ended
    if (!this.#isWatched) return new Promise(() => {})
    this.#stopWatching()
    await this.#close()
    return end
  }

  /** The phone gets what the step brought, and then forgets it. Who was refused has seen something old: they get how it stands. */
  async #close() {
    // Another window has the card by now: it asks too, and tells.
    if (database.isElsewhere) await new Promise(() => {})
    const { step, sent, end, Reference } = this
    try {
      if (isDone(end)) await step.store?.(end.outcome, sent)
      if (end?.outcome && step.brings) TriggerOfflineDataSync(...step.brings)
      await forgetStep(Reference)
    } catch (error) {
      void unhandled(error, 'steps')
    }
    knownSteps.delete(Reference)
  }

  async #tell() {
    await this.#close()
    tell(this)
  }
}

/** Whoever opens the app again after months shouldn't take it for today's. */
const whenOf = ({ Day }: OpenStep) =>
  isNullDate(Day) || Day >= today() ? '' : say(` Foi a ${formatDate(Day)}.`, ` That was on ${formatDate(Day)}.`)

/** "Pagamento de 12,00 €. Não ficou feito. Não foi cobrado nada. Pode tentar outra vez." */
function undoneText({ step, name, end }: OpenStep) {
  if (step.undone) return step.undone()
  const { outcome } = end!
  const why = outcome?.Message || outcome?.ErrorMessage || outcome?.FriendlyErrorMessage || (step.untouched ?? nothingCharged)()
  // What the back end has refused, it would refuse again.
  const again = outcome ? '' : say(' Pode tentar outra vez.', ' You can try again.')
  return `${name}. ${say('Não ficou feito.', 'It didn’t go through.')} ${why}${again}`
}

const tellKept = (Message: string, OnSee?: () => unknown) => showNotice({ Message, OnSee, TimeElapsed: 8000, isKept: true })

/** Says how it ended, in the step's own words and with the way there. */
export function sayEnd(open: OpenStep, more = '') {
  const { step, sent, end } = open
  if (end!.failure) trace('steps', end!.failure)
  const text = isDone(end) ? step.done(sent, end.outcome) : undoneText(open)
  if (text) tellKept(text + whenOf(open) + more, isDone(end) ? () => step.see(sent, end.outcome) : undefined)
}

/** Lets open screens know too. */
export function tell(open: OpenStep, more = '') {
  sayEnd(open, more)
  const { step, sent, end } = open
  dispatchEvent(new CustomEvent('settled', { detail: { step, sent, isDone: isDone(end) } }))
}
