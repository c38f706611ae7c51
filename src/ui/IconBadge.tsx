import type { ComponentChildren } from 'preact'
import css from './IconBadge.module.css'

interface IconBadgeProps {
  /** Nothing shows at 0, nor while the number is still being read. */
  number: number
  /** The button that carries it; its label says the number too. */
  children: ComponentChildren
}

export const IconBadge = ({ number, children }: IconBadgeProps) => (
  <span class={css.badge}>
    {children}
    {number > 0 && (
      <b key={number} aria-hidden="true">
        {number}
      </b>
    )}
  </span>
)
