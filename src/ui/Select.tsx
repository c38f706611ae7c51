import css from './Select.module.css'
import { DownIcon } from './moreIcons'

export interface Option {
  value: string
  label: string
  /** A second line, which is searched too. */
  detail?: string
  /** A sign before the label, and something short at the end. */
  start?: string
  end?: string | false
  /** Words that find it too, though nobody sees them. */
  words?: string
}

export interface SelectProps {
  /** Also its id on the page. */
  name: string
  label: string
  options: Option[]
  value: string
  /** Stands there while nothing is chosen. */
  placeholder?: string
  error?: string
  /** There is nothing to choose yet. */
  isOff?: boolean
  OnSelect(choice: { Value: string }): unknown
}

/** One of a few values, with the phone's own list. From some fifteen on take `SearchSelect`. */
export const Select = ({ name, label, options, value, placeholder, error, isOff, OnSelect }: SelectProps) => (
  <div class={css.field}>
    <label for={name}>{label}</label>
    <div class={css.box}>
      <select
        id={name}
        name={name}
        value={value}
        disabled={isOff}
        aria-invalid={Boolean(error)}
        aria-describedby={`${name}-note`}
        onChange={event => OnSelect({ Value: event.currentTarget.value })}>
        {placeholder && (
          <option value="" disabled>
            {placeholder}
          </option>
        )}
        {options.map(option => (
          <option key={option.value} value={option.value}>
            {option.label}
          </option>
        ))}
      </select>
      <DownIcon size={20} />
    </div>
    <span id={`${name}-note`} class={css.error} role="status">
      {error}
    </span>
  </div>
)
