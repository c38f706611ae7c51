import type { ComponentChildren } from 'preact'
import css from './Callout.module.css'
import { InfoIcon } from './icons'

interface CalloutProps {
  /** Something is wrong, or has to be done first. */
  isWarning?: boolean
  /** A sign or a small drawing. */
  start?: ComponentChildren
  children: ComponentChildren
}

/** A sentence that belongs to what stands above it. A `plain` button may follow the words. */
export const Callout = ({ isWarning, start = <InfoIcon />, children }: CalloutProps) => (
  <div class={css.callout} data-warning={isWarning} role={isWarning ? 'alert' : undefined}>
    {start}
    <div>{children}</div>
  </div>
)
