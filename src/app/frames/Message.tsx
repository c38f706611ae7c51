import type { ComponentChildren } from 'preact'
import { isArriving } from '../../runtime'
import { readOn } from '../../ui/focus'
import css from './Message.module.css'

interface MessageProps {
  picture: ComponentChildren
  title: string
  text: string
  /** The one way on. */
  children?: ComponentChildren
}

/** Where it takes the place of a form, a screen reader goes on with it; a new screen's title is read anyway. */
const follow = (title: HTMLElement | null) => {
  if (!isArriving()) readOn(title)
}

/** A whole screen that says one thing and offers one way on. */
export const Message = ({ picture, title, text, children }: MessageProps) => (
  <section class={css.message}>
    {picture}
    <h1 ref={follow}>{title}</h1>
    <p>{text}</p>
    {children}
  </section>
)
