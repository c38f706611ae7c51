import type { ComponentChildren } from 'preact'
import { say } from '../runtime'
import { CalendarIcon } from '../ui/icons'
import css from './CardButton.module.css'

interface CardButtonProps {
  label: string
  /** The coupon, where there are others beside it. */
  of?: string
  /** What the button turns on and off stands as it is now. */
  isOn?: boolean
  /** Its sign. */
  children: ComponentChildren
  onClick(): unknown
}

/** One of the things to do with a coupon: a sign with its word below. */
export const CardButton = ({ label, of, isOn, children, onClick }: CardButtonProps) => (
  <button type="button" class={css.button} aria-label={of && `${label}: ${of}`} aria-pressed={isOn} onClick={onClick}>
    <i>{children}</i>
    {label}
  </button>
)

/** Puts the coupon's last day into the phone's calendar. */
export const CardButtonCalendar = (props: Pick<CardButtonProps, 'of' | 'isOn' | 'onClick'>) => (
  <CardButton label={say('Lembrar', 'Remind me')} {...props}>
    <CalendarIcon />
  </CardButton>
)
