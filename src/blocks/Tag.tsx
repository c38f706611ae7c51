import type { ComponentChildren } from 'preact'
import css from './Tag.module.css'

interface TagProps {
  /** Its screen's own look. */
  TagClass?: string
  IsSelected: boolean
  children: ComponentChildren
  onClick(): unknown
}

/** One of a few ways to narrow what stands below: a period, a subject, a place. */
export const Tag = ({ TagClass = '', IsSelected, children, onClick }: TagProps) => (
  <button type="button" class={`${css.tag} ${TagClass}`} aria-pressed={IsSelected} onClick={onClick}>
    {children}
  </button>
)

interface TagsProps {
  /** What they are about, for a screen reader. */
  label: string
  /** On one line that is swiped. */
  isLine?: boolean
  children: ComponentChildren
}

export const Tags = ({ label, isLine, children }: TagsProps) => (
  <div class={isLine ? `${css.tags} ${css.line}` : css.tags} role="group" aria-label={label}>
    {children}
  </div>
)
