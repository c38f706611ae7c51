import type { ComponentChildren } from 'preact'
import css from './Group.module.css'
import { rows } from './rows'

interface GroupProps {
  title?: string
  /** `ListItem`, `Switch` and the like. */
  children: ComponentChildren
}

/** Rows that belong together, in a quiet frame: settings, ways to pay, the data of an account. */
export const Group = ({ title, children }: GroupProps) => (
  <section class={css.group}>
    {title && <h2>{title}</h2>}
    <ul>{rows(children)}</ul>
  </section>
)
