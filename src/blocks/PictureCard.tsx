import type { ComponentChildren } from 'preact'
import { Art, type Picture } from '../ui/Art'
import css from './PictureCard.module.css'

interface PictureCardProps {
  picture: Picture
  title: string
  detail?: ComponentChildren
  onClick(): unknown
}

/** A place to go, as its picture with a word or two. */
export const PictureCard = ({ picture, title, detail, onClick }: PictureCardProps) => (
  <button type="button" class={css.card} onClick={onClick}>
    {picture && <Art class={css.picture} picture={picture} />}
    <span class={css.text}>
      <b>{title}</b>
      {detail && <small>{detail}</small>}
    </span>
  </button>
)

/** Two in a row, one below the other where the text is large. */
export const PictureCards = ({ children }: { children: ComponentChildren }) => <div class={css.cards}>{children}</div>
