import { Block, block } from '../runtime'
import { applyMask } from '../services/forms'
import { TextField, type TextFieldProps } from './fields'

interface FormFieldProps extends Omit<TextFieldProps, 'error' | 'OnClear'> {
  value: string
  /** What is wrong with the value now; empty when nothing is. It is told once the field was left. */
  fault?: string
  /** Somebody wants to save: every fault is told. */
  isChecked?: boolean
  /** The form that the value has, however it was typed or pasted. */
  mask?(text: string): string
  /** What it may be about to become. */
  suggestions?: string[]
  OnChange(change: { Value: string }): unknown
}

class Field extends Block<FormFieldProps> {
  WasLeft = false

  get Told() {
    const { fault = '', isChecked } = this.inputs
    return this.WasLeft || isChecked ? fault : ''
  }

  Type(event: Event) {
    const { mask = text => text, OnChange } = this.inputs
    // What was right is judged again when it is left again.
    if (!this.Told) this.WasLeft = false
    return OnChange({ Value: applyMask(event.currentTarget as HTMLInputElement, mask) })
  }

  /**
   * The blank that a phone's keyboard adds behind a word goes. Told at once, a mistake would push away what the same tap was for, and the
   * tap be lost.
   */
  Leave() {
    const { value, OnChange } = this.inputs
    if (value.trim() !== value) OnChange({ Value: value.trim() })
    this.after(200, () => {
      this.WasLeft = true
    })
  }

  Clear() {
    document.getElementById(this.inputs.name)?.focus()
    return this.inputs.OnChange({ Value: '' })
  }
}

/** A field of a longer form: it helps to type, names a mistake when it is left, and can be emptied. */
export const FormField = block(Field, ({ inputs, Told, Type, Leave, Clear }) => {
  const { fault: _fault, isChecked: _isChecked, mask: _mask, suggestions, OnChange: _OnChange, ...field } = inputs
  const list = { list: suggestions && `${field.name}-list` }
  return (
    <>
      <TextField placeholder=" " {...field} {...list} error={Told} onInput={Type} onBlur={Leave} OnClear={Clear} />
      {suggestions && (
        <datalist id={`${field.name}-list`}>
          {suggestions.map(text => (
            <option key={text} value={text} />
          ))}
        </datalist>
      )}
    </>
  )
})

/** Leads to the first field whose mistake is told, once that stands there. What is wrong stands below it, and has to be seen, too. */
export const showFirstFault = () =>
  requestAnimationFrame(() => {
    const field = document.querySelector<HTMLElement>('[aria-invalid=true]')
    field?.focus()
    document.getElementById(`${field?.id}-note`)?.scrollIntoView({ block: 'nearest' })
  })
