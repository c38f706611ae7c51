import type { ComponentChildren } from 'preact'
import css from './FloatingContent.module.css'

/** Hangs over the lower edge of the content. A keyboard and a screen reader meet it where it stands among the layout's children. */
export const FloatingContent = ({ children }: { children: ComponentChildren }) => (
  <div class={css.floating} data-floating>
    <div>{children}</div>
  </div>
)
