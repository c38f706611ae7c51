import type { ComponentChildren } from 'preact'
import css from './Message.module.css'

interface MessageProps {
  picture: ComponentChildren
  title: string
  text: string
  /** The one way on. */
  children?: ComponentChildren
}

/** A whole screen that says one thing and offers one way on. */
export const Message = ({ picture, title, text, children }: MessageProps) => (
  <section class={css.message}>
    {picture}
    <h1>{title}</h1>
    <p>{text}</p>
    {children}
  </section>
)
