import type { ComponentChildren } from 'preact'
import css from './EasyPlaceholder.module.css'

interface EasyPlaceholderProps {
  /** What is coming, drawn with example texts: it shows as grey shapes. */
  children: ComponentChildren
  /** How often it stands there. */
  count?: number
}

export const EasyPlaceholder = ({ children, count = 1 }: EasyPlaceholderProps) => (
  <div class={css.place} aria-hidden="true" inert>
    {Array.from({ length: count }, () => children)}
  </div>
)
