import { makeObservable, observable, observableRef } from 'mobx'
import { AppError, endsVisit, forPage, unhandled } from './errors'
import { pictured } from './router'
import type { Logic } from './screen'

interface Plan<T> {
  /** Read only when a step asks for it. */
  onDemand?: boolean
  /** Start once this one has answered. */
  after?: Source<any, any>
  /** Read once the picture stands that is being drawn: a question to the back end holds it up. */
  canWait?: boolean
  /** The step that follows an answer. */
  then?(answer: T): unknown
  /** Only the log hears of a failure, once a visit, and what follows an answer follows it too. */
  failsQuietly?: boolean
}

/**
 * One thing that a screen reads, from the device or from the back end: its newest answer, and how the reading stands.
 * An answer is one value: a step that changes a row assigns a new answer. In development an edited row throws.
 */
export class Source<T, A extends unknown[] = []> {
  status: 'idle' | 'fetching' | 'fetched' | 'failed' = 'idle'
  answer: T
  /** Whether there is something to draw instead of a skeleton. While it is read again, the last answer stands. */
  isReady = false
  /** Why the last reading that failed did so. */
  failure?: unknown
  #newest?: Promise<void>
  #given = [] as unknown as Partial<A>
  readonly #followers: Source<any, any>[] = []

  constructor(
    private readonly logic: Logic<any>,
    empty: T,
    private readonly read: (...given: Partial<A>) => Promise<T>,
    readonly plan: Plan<T> = {},
  ) {
    this.answer = empty
    if (plan.after) plan.after.#followers.push(this)
    makeObservable(this, { status: observable, answer: observableRef, isReady: observable })
  }

  /** Reads again as it was read last. */
  again = () => this.refresh(...this.#given)

  /** Reads again by itself: nobody has asked. Where that fails as before, what is said of it stays, and isn't said anew. */
  catchUp = () => this.#ask(true)

  /** Reads again, and then what comes after it. Whoever waits while a newer reading overtakes this one waits for that one. */
  refresh(...given: Partial<A>): Promise<void> {
    this.#given = given
    return this.#ask()
  }

  #ask(isBehind = false) {
    const reading: Promise<void> = this.#read(this.#given, () => this.#newest === reading, isBehind)
    return (this.#newest = reading)
  }

  async #read(given: Partial<A>, isNewest: () => boolean, isBehind: boolean): Promise<void> {
    if (!isBehind) this.status = 'fetching'
    if (this.plan.canWait) await pictured()
    const [result] = await Promise.allSettled([this.read(...given)])
    // What the screen began ends with it.
    if (this.logic.left) return new Promise(() => {})
    if (!isNewest()) return this.#newest
    if (result.status === 'fulfilled') {
      this.answer = import.meta.env.DEV ? frozen(result.value) : result.value
      this.isReady = true
      this.status = 'fetched'
    } else {
      const { reason } = result,
        isNews = this.failure === undefined
      this.status = 'failed'
      this.failure = reason
      if (isBehind && !endsVisit(reason)) return
      if (!this.plan.failsQuietly || endsVisit(reason)) throw reason
      // As what it was it might lead elsewhere: the app begins anew where a part of it is lost.
      if (isNews) void unhandled(Object.assign(new AppError(String(reason)), { isOnPage: true }), this.logic.flow)
    }
    await this.plan.then?.(this.answer)
    await readAll(this.#followers)
  }
}

function frozen<T>(value: T): T {
  if (typeof value !== 'object' || value === null || Object.isFrozen(value)) return value
  Object.values(value).forEach(frozen)
  return Object.freeze(value)
}

/** Reads what waits for no step of the screen. */
export const readAll = (sources: Source<any, any>[]) =>
  Promise.all(sources.filter(({ plan }) => !plan.onDemand).map(source => forPage(source.again())))
