import type { ComponentChildren, JSX } from 'preact'
import { applyMask } from '../../services/forms'
import css from './PlasticField.module.css'

interface PlasticFieldProps extends Omit<JSX.IntrinsicElements['input'], 'class' | 'label'> {
  name: string
  label: string
  end?: ComponentChildren
  /** The form that the text has, however it was typed or pasted. */
  mask?(text: string): string
}

/** What stands on the plastic is typed there, on white paper in both themes. */
export const PlasticField = ({ name, label, end, mask, ...native }: PlasticFieldProps) => (
  <div class={css.field}>
    <label for={name}>{label}</label>
    <div class={css.box}>
      <input
        id={name}
        name={name}
        autocomplete="off"
        onInput={mask && (event => void applyMask(event.currentTarget, mask))}
        {...(native as object)}
      />
      {end}
    </div>
  </div>
)

/** What was typed into a form. It stands in the form's fields alone, and goes with them. */
export function typedInto(event: SubmitEvent): Record<string, string> {
  event.preventDefault()
  return Object.fromEntries(new FormData(event.currentTarget as HTMLFormElement)) as Record<string, string>
}
