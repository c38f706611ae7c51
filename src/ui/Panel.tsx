import type { ComponentChildren } from 'preact'
import css from './Panel.module.css'

/** The app's own ground rises over a picture, a map or a colour, with what there is to read and do. */
export const Panel = ({ children, class: look = '' }: { children: ComponentChildren; class?: string }) => (
  <section class={`${css.panel} ${look}`}>{children}</section>
)
