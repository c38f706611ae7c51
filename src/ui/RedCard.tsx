import type { ComponentChildren } from 'preact'
import css from './RedCard.module.css'

interface RedCardProps {
  /** Its layout. */
  class?: string
  children: ComponentChildren
  /** The whole card leads somewhere. */
  onClick?(): unknown
}

/** The programme's red, for who the cardholder is and what they have: one a screen. */
export const RedCard = ({ class: look = '', children, onClick }: RedCardProps) =>
  onClick ? (
    <button type="button" class={`${css.card} ${look}`} onClick={onClick}>
      {children}
    </button>
  ) : (
    <section class={`${css.card} ${look}`}>{children}</section>
  )
