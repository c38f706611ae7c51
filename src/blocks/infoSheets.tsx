/*
 * Frames text for reading: `children` is taken out of the props and wrapped in the styles for HTML
 * text, while everything else goes on to `Sheet` as it came.
 */
import type { ComponentChildren } from 'preact'
import { say } from '../runtime'
import css from '../ui/SafeHtml.module.css'
import { Sheet } from '../ui/Sheet'

export interface InfoSheetProps {
  isOpen: boolean
  /**
   * `unknown` lets a handler return anything, a promise included.
   */
  OnClose(): unknown
}

export interface InfoLayoutProps extends InfoSheetProps {
  title: string
  children: ComponentChildren
  footer?: ComponentChildren
}

/** A sheet for reading: rules, explanations, terms. */
export const BottomSheet_InfoLayout = ({ children, ...sheet }: InfoLayoutProps) => (
  <Sheet {...sheet}>
    <div class={css.html}>{children}</div>
  </Sheet>
)

/** What somebody gets who brings a product back. */
export const returnRule = () =>
  say(
    'Ao devolver um produto recebe o que pagou por ele, e o desconto sai do saldo em cartão.',
    'You get back what you paid, and the discount is taken from your card balance.',
  )
