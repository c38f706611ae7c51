import type { ComponentChildren } from 'preact'
import css from './ListItem.module.css'

interface ListItemProps {
  title: ComponentChildren
  detail?: ComponentChildren
  /** A sign or a picture before the text. */
  start?: ComponentChildren
  /** An amount, a mark or an arrow after it. */
  end?: ComponentChildren
  onClick?(): unknown
}

export function ListItem({ title, detail, start, end, onClick }: ListItemProps) {
  const row = <>{start}<span class={css.text}><b>{title}</b>{detail && <small>{detail}</small>}</span>{end && <span class={css.end}>{end}</span>}</>
  return onClick ? <button type="button" class={css.item} onClick={onClick}>{row}</button> : <div class={css.item}>{row}</div>
}
