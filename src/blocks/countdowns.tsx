import type { ComponentChildren } from 'preact'
import { Block, block, clock, type Moment, say } from '../runtime'
import css from './countdowns.module.css'

export interface CountdownProps {
  /** Raised once: the same end is never told twice. */
  CountdownFinished?(): unknown
}

/** Compares clock times, since the phone sleeps between two ticks. */
export abstract class Counting<P extends CountdownProps> extends Block<P> {
  now = clock()
  startedAt = this.now
  #end = NaN
  #stop = () => {}

  /** When it is over, in milliseconds. */
  abstract get end(): number
  get secondsLeft() {
    return Math.max(0, Math.ceil((this.end - this.now) / 1000))
  }

  OnReady() {
    this.Start()
  }
  OnParametersChanged() {
    if (this.end !== this.#end) this.Start()
  }

  Start() {
    this.#end = this.end
    this.startedAt = clock()
    this.#stop()
    this.#stop = this.every(250, this.Tick)
    return this.Tick()
  }

  Tick() {
    this.now = clock()
    if (this.now < this.end) return
    this.#stop()
    return this.inputs.CountdownFinished?.()
  }
}

const lengths: Record<string, number> = { d: 86_400, h: 3600, m: 60, s: 1 }

/** The seconds in the periods of a format such as "hms"; the first one takes all that the others can't. */
function periods(seconds: number, format: string): string[] {
  return format.split('').map(letter => {
    const count = Math.floor(seconds / lengths[letter]!)
    seconds %= lengths[letter]!
    return String(count).padStart(2, '0')
  })
}

export const labelled = (seconds: number, format: string, labels = format.split('')) =>
  periods(seconds, format)
    .map((count, place) => count + (labels[place] ?? ''))
    .join(' ')

interface CountdownCartaoProps extends CountdownProps {
  /** A moment, or milliseconds as `clock()` has them. Hours wouldn't do: in October one comes twice. */
  Until: Moment | number
  /** The periods shown, of "dhms". */
  Format?: string
  /** What stands after each period, unless it is compact: then ":" stands between them. */
  Labels?: string[]
  Compact?: boolean
  /** Words before the time. */
  children?: ComponentChildren
}

/** The time left, beside a ring that empties. */
export const CountdownCartao = block(
  class extends Counting<CountdownCartaoProps> {
    get end() {
      return new Date(this.inputs.Until).getTime()
    }
  },
  ({ inputs: { Format = 'ms', Labels, Compact, children }, secondsLeft, startedAt, end }) => (
    <span class={css.countdown} role="timer">
      <svg class={css.ring} viewBox="0 0 32 32" aria-hidden="true">
        <circle cx="16" cy="16" r="13" />
        <circle cx="16" cy="16" r="13" pathLength="1" stroke-dasharray={`${Math.min(1, (secondsLeft * 1000) / (end - startedAt))} 1`} />
      </svg>
      <span>
        {children} {Compact ? periods(secondsLeft, Format).join(':') : labelled(secondsLeft, Format, Labels)}
      </span>
    </span>
  ),
)

export const CountDownPointsExpire = block(
  class extends Counting<CountdownProps & { ExpiresAt: Moment }> {
    get end() {
      return Date.parse(this.inputs.ExpiresAt)
    }
  },
  ({ secondsLeft }) => (
    <span class={css.countdown} role="timer">
      {say('Os pontos expiram em', 'Your points expire in')} {labelled(secondsLeft, 'dhms')}
    </span>
  ),
)
