import type { ComponentChildren } from 'preact'
import { CheckMark } from '../ui/CheckMark'
import css from './Choice.module.css'

interface ChoiceProps {
  title: ComponentChildren
  detail?: ComponentChildren
  isChosen: boolean
  /** What the choice asks further, below it. */
  children?: ComponentChildren
  onClick(): unknown
}

/** One of a few answers, each a card of its own: a red ring tells which is chosen. */
export const Choice = ({ title, detail, isChosen, children, onClick }: ChoiceProps) => (
  <div class={css.choice} data-chosen={isChosen || undefined}>
    <button type="button" aria-pressed={isChosen} onClick={onClick}>
      <span>
        <b>{title}</b>
        {detail && <small>{detail}</small>}
      </span>
      <CheckMark />
    </button>
    {isChosen && children}
  </div>
)
