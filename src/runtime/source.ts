import { makeObservable, observable, observableRef } from 'mobx'
import type { Logic } from './screen'

interface Plan<T> {
  /** Read only when a step asks for it. */
  onDemand?: boolean
  /** Start once this one has answered. */
  after?: Source<any, any>
  /** The step that follows an answer; with `evenIfFailed`, also a failure. */
  then?(answer: T): unknown
  evenIfFailed?: boolean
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
  #newest = 0

  constructor(private readonly logic: Logic<any>, empty: T, private readonly read: (...given: Partial<A>) => Promise<T>, readonly plan: Plan<T> = {}) {
    this.answer = empty
    makeObservable(this, { status: observable, answer: observableRef, isReady: observable })
  }

  /** Reads again. A step that waits for this ends here when the screen is left or a newer reading overtakes it. */
  async refresh(...given: Partial<A>): Promise<void> {
    const turn = ++this.#newest
    const isStale = () => turn !== this.#newest || this.logic.left
    const never = new Promise<void>(() => {})
    this.status = 'fetching'
    try {
      const answer = await this.read(...given)
      if (isStale()) return never
      this.answer = import.meta.env.DEV ? frozen(answer) : answer
      this.isReady = true
      this.status = 'fetched'
    } catch (failure) {
      if (isStale()) return never
      this.status = 'failed'
      if (!this.plan.evenIfFailed) throw failure
    }
    await this.plan.then?.(this.answer)
  }
}

function frozen<T>(value: T): T {
  if (typeof value !== 'object' || value === null || Object.isFrozen(value)) return value
  Object.values(value).forEach(frozen)
  return Object.freeze(value)
}

/** Reads what a screen declared: all that waits for nothing at once, each follower after the one it waits for. */
export async function runPlan(sources: Source<any, any>[], after?: Source<any, any>): Promise<void> {
  const due = sources.filter(source => source.plan.after === after && !source.plan.onDemand)
  await Promise.all(due.map(async source => {
    await source.refresh()
    await runPlan(sources, source)
  }))
}
