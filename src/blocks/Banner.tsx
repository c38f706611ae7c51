import type { ComponentChildren } from 'preact'
import { Art, type Picture } from '../ui/Art'
import css from './Banner.module.css'

interface BannerProps {
  picture: Picture
  /** The picture is dark. */
  isDark?: boolean
  /** Whose offer it is. */
  sign?: ComponentChildren
  children: ComponentChildren
  /** What a tap does, where the words alone don't tell. */
  action?: string
  onClick(): unknown
}

/** A picture that leads somewhere, with its words on the calm half. */
export const Banner = ({ picture, isDark, sign, children, action, onClick }: BannerProps) => (
  <button type="button" class={isDark ? `${css.banner} ${css.dark}` : css.banner} onClick={onClick}>
    <Art class={css.picture} picture={picture} />
    <span class={css.words}>{sign && <small>{sign}</small>}{children}{action && <i>{action}</i>}</span>
  </button>
)
