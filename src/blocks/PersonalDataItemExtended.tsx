import type { ComponentChildren } from 'preact'
import { say } from '../runtime'
import css from './PersonalDataItemExtended.module.css'

interface PersonalDataProps {
  label: string
  /** Nothing yet: then it says so. */
  value: ComponentChildren
}

/** One thing that is known about a person or a place: a row of a `Group`. */
export const PersonalDataItemExtended = ({ label, value }: PersonalDataProps) => (
  <div class={css.row}>
    <p>
      <small>{label}</small>
      {value || <span class={css.missing}>{say('Por preencher', 'Not filled in')}</span>}
    </p>
  </div>
)
