import type { ComponentChildren } from 'preact'
import { Art, type Picture } from './Art'
import css from './ConfirmSheet.module.css'
import { Figure } from './Figure'
import { Sheet } from './Sheet'

interface ConfirmSheetProps {
  isOpen: boolean
  title: string
  picture?: Picture
  /** The one figure that matters: a price, what was won. The title then stands above. */
  figure?: string
  /** One sentence. */
  text?: ComponentChildren
  /** `Facts`, conditions, a switch. */
  children?: ComponentChildren
  /** The button that names what it does, perhaps a `plain` one below it. */
  footer: ComponentChildren
  OnClose(): unknown
}

/** Asks before something counts, and tells how it ended. */
export const ConfirmSheet = ({ picture, figure, text, children, ...sheet }: ConfirmSheetProps) => (
  <Sheet {...sheet} isTitleHidden={!figure}>
    <div class={css.words}>
      {picture && <Art class={css.picture} picture={picture} />}
      {figure ? <Figure>{figure}</Figure> : <h2 aria-hidden="true">{sheet.title}</h2>}
      {text && <p>{text}</p>}
    </div>
    {children && <div class={css.more}>{children}</div>}
  </Sheet>
)
