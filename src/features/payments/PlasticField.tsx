import type { ComponentChildren, JSX } from 'preact'
import css from './PlasticField.module.css'

interface PlasticFieldProps extends Omit<JSX.IntrinsicElements['input'], 'class' | 'label'> {
  name: string
  label: string
  end?: ComponentChildren
}

/** What stands on the plastic is typed there, on white paper in both themes. */
export const PlasticField = ({ name, label, end, ...native }: PlasticFieldProps) => (
  <div class={css.field}>
    <label for={name}>{label}</label>
    <div class={css.box}>
      <input id={name} name={name} autocomplete="off" {...(native as object)} />
      {end}
    </div>
  </div>
)

/** What was typed into a form. It stands in the form's fields alone, and goes with them. */
export function typedInto(event: SubmitEvent): Record<string, string> {
  event.preventDefault()
  return Object.fromEntries(new FormData(event.currentTarget as HTMLFormElement)) as Record<string, string>
}
