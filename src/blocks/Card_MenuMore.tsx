import type { ComponentChildren } from 'preact'
import { RoundPicture } from '../ui/RoundPicture'
import css from './Card_MenuMore.module.css'

/** Places that belong together, under their word. */
export const Card_MenuMore = ({ title, children }: { title: string; children: ComponentChildren }) => (
  <section class={css.menu}>
    <h2>{title}</h2>
    <div>{children}</div>
  </section>
)

/** One place: its round drawing and its name. */
export const Card_MenuMoreItem = ({ picture, children, onClick }: { picture: string; children: string; onClick(): unknown }) => (
  <button type="button" class={css.item} onClick={onClick}>
    <RoundPicture src={picture} />
    {children}
  </button>
)
