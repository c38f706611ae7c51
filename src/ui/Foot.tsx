import type { ComponentChildren } from 'preact'
import css from './Foot.module.css'

interface FootProps {
  /** What is being bought, on the left ... */
  count?: ComponentChildren
  /** ... and what it comes to. */
  sum?: ComponentChildren
  /** The one button, and perhaps a quiet one below it. */
  children: ComponentChildren
}

/** Keeps a screen's action in reach of the thumb: the layout's `footer`. */
export const Foot = ({ count, sum, children }: FootProps) => (
  <footer class={css.foot}>
    {sum && (
      <p>
        <span>{count}</span>
        <b>{sum}</b>
      </p>
    )}
    {children}
  </footer>
)
