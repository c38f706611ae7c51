import type { ComponentChildren, JSX, TargetedKeyboardEvent } from 'preact'
import { isPortuguese, say } from '../runtime'
import css from './fields.module.css'
import { CloseIcon, SearchIcon } from './icons'

/** `autoCorrect`, and not `autocorrect`: that is a property in some browsers, which any text turns on, "off" too. */
export interface TextFieldProps extends Omit<JSX.IntrinsicElements['input'], 'class' | 'label' | 'autocorrect'> {
  /** Also its id on the page. */
  name: string
  label: string
  hint?: string
  /** What is wrong, and how to put it right. */
  error?: string
  /** Before the text: a sign, or a phone number's country as a button. */
  start?: ComponentChildren
  /** After the text: a mark that it is right. */
  end?: ComponentChildren
  /** Empties the field: its sign stands there while somebody types. */
  OnClear?(): unknown
}

/** An iPhone takes the focus from the field before the tap counts: the sign, which stands there only with it, would be gone by then. */
const keepFocus = (event: Event) => event.preventDefault()

/** Enter, which a phone's keyboard calls Go, puts the keyboard away. In a form it sends that. */
export function closeKeyboard({ key, currentTarget }: TargetedKeyboardEvent<HTMLInputElement>) {
  if (key === 'Enter' && !currentTarget.form) currentTarget.blur()
}

export const TextField = ({ name, label, hint, error, start, end, OnClear, ...native }: TextFieldProps) => (
  <div class={css.field}>
    <label for={name}>{label}</label>
    <div class={css.box}>
      {start}
      <input
        id={name}
        name={name}
        onKeyDown={closeKeyboard}
        {...(native as object)}
        aria-invalid={Boolean(error)}
        aria-describedby={`${name}-note`}
      />
      {OnClear && !end && (
        <button
          type="button"
          class={css.clear}
          aria-label={`${say('Apagar', 'Clear')}: ${label}`}
          onMouseDown={keepFocus}
          onClick={OnClear}>
          <CloseIcon size={20} />
        </button>
      )}
      {end}
    </div>
    <span id={`${name}-note`} class={error ? css.error : css.hint} role="status">
      {error || hint}
    </span>
  </div>
)

interface SearchBoxProps {
  /** What is searched; it stands in the empty box. */
  label: string
  value: string
  /** How many there are, or that there are none: a screen reader says it while somebody types. */
  found?: string | false
  OnSearch(search: { Text: string }): unknown
}

/** What was found stands there by itself: the keyboard's own key puts the keyboard away, which covers it. */
export const SearchBox = ({ label, value, found, OnSearch }: SearchBoxProps) => (
  <div class={`${css.box} ${css.search}`}>
    <SearchIcon />
    <input
      type="search"
      enterkeyhint="search"
      autocomplete="off"
      autoCorrect="off"
      spellcheck={false}
      maxLength={50}
      aria-label={label}
      placeholder={label}
      value={value}
      onInput={event => OnSearch({ Text: event.currentTarget.value })}
      onKeyUp={({ key, currentTarget }) => key === 'Enter' && currentTarget.blur()}
    />
    <span class="spoken" role="status">
      {found}
    </span>
  </div>
)

interface SwitchProps {
  label: string
  detail?: string
  /** A sign before the text. */
  start?: ComponentChildren
  isOn: boolean
  /** Turning it would change nothing now. */
  isIdle?: boolean
  onClick(): unknown
}

/** `isOn` decides what it shows: the tap asks, and the screen answers. */
export const Switch = ({ label, detail, start, isOn, isIdle, onClick }: SwitchProps) => (
  <button type="button" role="switch" aria-checked={isOn} disabled={isIdle} class={css.switch} onClick={onClick}>
    {start}
    <span>
      {label}
      {detail && <small>{detail}</small>}
    </span>
    <i />
  </button>
)

const inCents = (amount: number) => (amount ? amount.toFixed(2).replace('.', say(',', '.')) : '')

interface CurrencyMaskProps {
  name: string
  label: string
  error?: string
  Amount: number
  OnAmountChange(change: { Amount: number }): unknown
}

/** An amount of money: digits fill it from the right, so nobody types a comma. */
export function CurrencyMask({ Amount, OnAmountChange, ...field }: CurrencyMaskProps) {
  const type = (input: HTMLInputElement) => {
    const amount = Number(input.value.replace(/\D/g, '').slice(-9)) / 100
    input.value = inCents(amount)
    return OnAmountChange({ Amount: amount })
  }
  return (
    <TextField
      {...field}
      start={!isPortuguese() && '€'}
      end={isPortuguese() && '€'}
      inputMode="numeric"
      autocomplete="off"
      placeholder={say('0,00', '0.00')}
      value={inCents(Amount)}
      onInput={event => type(event.currentTarget)}
    />
  )
}
