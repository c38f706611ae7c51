import type { VNode } from 'preact'
import { say } from '../runtime'
import css from './WayPast.module.css'

/** To what a keyboard comes to after the list; where nothing follows, round to the beginning, as it would go itself. */
function goPast({ currentTarget }: MouseEvent) {
  const list = (currentTarget as Element).parentElement!.parentElement!
  const controls = [
    ...(list.closest('dialog, #app > *') ?? document).querySelectorAll<HTMLElement>('button:enabled, a, input:enabled'),
  ].filter(control => !list.contains(control) && control.getClientRects().length > 0 && getComputedStyle(control).visibility === 'visible')
  const next = controls.find(control => list.compareDocumentPosition(control) & Node.DOCUMENT_POSITION_FOLLOWING) ?? controls[0]
  next?.focus()
}

interface WayPastProps {
  /** What holds it, in the list or in whatever else is long. */
  as?: 'li' | 'div'
  label?: string
}

/** Leads a keyboard past the rest of what it stands in. Seen once that has come to it. */
export const WayPast = ({ as: Place = 'li', label = say('Saltar a lista', 'Skip the list') }: WayPastProps) => (
  <Place class={css.way} data-way-past>
    <button type="button" onClick={goPast}>
      {label}
    </button>
  </Place>
)

/** A long list's rows, with the way past the others behind the first of each few. `from` is the first row's place among all. */
export const withWaysPast = (rows: VNode[], count: number, from = 0, each = 10) =>
  rows.flatMap((row, at) => ((from + at) % each === 0 && count > from + at + each ? [row, <WayPast key={`past ${from + at}`} />] : [row]))
