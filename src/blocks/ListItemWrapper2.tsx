import { toChildArray, type ComponentChildren } from 'preact'
import css from './ListItemWrapper2.module.css'

/** Rows that introduce something each, with a large picture before their words: apps, advantages, brands. */
export const ListItemWrapper2 = ({ children }: { children: ComponentChildren }) => (
  <ul class={css.list}>
    {toChildArray(children).map((row, place) => (
      <li key={typeof row === 'object' ? (row.key ?? place) : place}>{row}</li>
    ))}
  </ul>
)
