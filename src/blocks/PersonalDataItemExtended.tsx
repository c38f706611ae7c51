import type { ComponentChildren } from 'preact'
import { say } from '../runtime'
import css from './PersonalDataItemExtended.module.css'

interface PersonalDataProps {
  label: string
  /** Nothing yet: then it says so. */
  value: ComponentChildren
  /** A sign before it. */
  start?: ComponentChildren
  /** What can be done with it: call, copy. */
  end?: ComponentChildren
}

/** One thing that is known about a person or a place: a row of a `Group`. */
export const PersonalDataItemExtended = ({ label, value, start, end }: PersonalDataProps) => (
  <div class={css.row}>
    {start}
    <p>
      <small>{label}</small>
      {value || <span class={css.missing}>{say('Por preencher', 'Not filled in')}</span>}
    </p>
    {end}
  </div>
)
