import type { ComponentChildren } from 'preact'
import { CheckMark } from './CheckMark'
import css from './ListItem.module.css'

interface ListItemProps {
  title: ComponentChildren
  detail?: ComponentChildren
  /** A sign or a picture before the text. */
  start?: ComponentChildren
  /** An amount, a mark or an arrow after it. */
  end?: ComponentChildren
  /** Where rows are chosen, each shows the round mark, and a tap turns it. */
  isChosen?: boolean
  onClick?(): unknown
}

export function ListItem({ title, detail, start, end, isChosen, onClick }: ListItemProps) {
  const row = (
    <>
      {start}
      <span class={css.text}>
        <b>{title}</b>
        {detail && <small>{detail}</small>}
      </span>
      {end && <span class={css.end}>{end}</span>}
      {isChosen !== undefined && <CheckMark />}
    </>
  )
  return onClick ? (
    <button type="button" class={css.item} aria-pressed={isChosen} onClick={onClick}>
      {row}
    </button>
  ) : (
    <div class={css.item}>{row}</div>
  )
}
