import { toChildArray, type ComponentChildren } from 'preact'
import css from './Paper.module.css'

/** Torn off below: what was or will be paid. */
export const Receipt = ({ children }: { children: ComponentChildren }) => (
  <div class={css.lift}>
    <article class={css.receipt}>{children}</article>
  </div>
)

interface TicketProps {
  /** Each child is a part; between two of them it can be torn, along a dashed line with its bites. */
  children: ComponentChildren
  /** The parts stand side by side: a row of a list. */
  isRow?: boolean
  /** Its size and colours. */
  class?: string
}

/** Tickets, vouchers and passes. */
export function Ticket({ children, isRow, class: look = '' }: TicketProps) {
  // A row may be one button, and an article in it would leave that without a name.
  const Paper = isRow ? 'div' : 'article'
  return (
    <Paper class={`${css.lift} ${isRow ? css.row : css.ticket} ${look}`}>
      {toChildArray(children).map((part, place) => (
        <div key={place}>{part}</div>
      ))}
    </Paper>
  )
}
