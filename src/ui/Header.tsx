import type { ComponentChildren } from 'preact'
import css from './Header.module.css'

interface HeaderProps {
  /** Not where the screen's content has the title. */
  title?: string
  /** The way back. */
  start?: ComponentChildren
  end?: ComponentChildren
}

/** A screen's head, on whatever ground it stands: the layout's `header`. */
export const Header = ({ title, start, end }: HeaderProps) => (
  <header class={css.header}>
    {start}
    {title && <h1>{title}</h1>}
    {end}
  </header>
)

/** Stands over a part of a screen, with one action beside it. */
export const SectionTitle = ({ title, end }: Pick<HeaderProps, 'end'> & { title: string }) => (
  <div class={css.section}>
    <h2>{title}</h2>
    {end}
  </div>
)
