import type { Ref } from 'preact'
import css from './TextArea.module.css'

interface TextAreaProps {
  ref?: Ref<HTMLTextAreaElement>
  /** Also its id on the page. */
  name: string
  label: string
  value: string
  maxLength?: number
  OnTextChange(change: { Text: string }): unknown
}

/** Room for a few sentences. */
export const TextArea = ({ label, OnTextChange, ...native }: TextAreaProps) => (
  <div class={css.field}>
    <label for={native.name}>{label}</label>
    <textarea id={native.name} rows={4} {...native} onInput={event => OnTextChange({ Text: event.currentTarget.value })} />
  </div>
)
