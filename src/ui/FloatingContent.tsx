import type { ComponentChildren } from 'preact'
import css from './floating.module.css'

/** Hangs above the tab bar, over the content: first in the layout's footer. */
export const FloatingContent = ({ children }: { children: ComponentChildren }) =>
  <div class={css.floating}><div class={css.content}>{children}</div></div>
