import type { ComponentChildren } from 'preact'
import { Sentence } from '../ui/Words'
import css from './GeneralFeedback.module.css'

interface GeneralFeedbackProps {
  /** The page's own colours: `--ground`, and `--ink` where the ground is dark. */
  class?: string
  /** Stands at the top, from edge to edge. */
  head?: ComponentChildren
  picture?: ComponentChildren
  title?: string
  text?: ComponentChildren
  /** What the cardholder got: a receipt, tickets, a balance. */
  children?: ComponentChildren
  /** The one way on. */
  footer: ComponentChildren
}

/** How an operation ended: the whole screen says it. */
export const GeneralFeedback = ({ class: look = '', head, picture, title, text, children, footer }: GeneralFeedbackProps) => (
  <section class={`${css.page} ${look}`}>
    {head}
    <div class={css.words} role="status">
      {picture}
      {title && <h1>{title}</h1>}
      {text && (
        <p>
          <Sentence>{text}</Sentence>
        </p>
      )}
      {children}
    </div>
    <footer data-unread>{footer}</footer>
  </section>
)
