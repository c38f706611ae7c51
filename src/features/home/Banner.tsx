import type { ComponentChildren } from 'preact'
import { ImageControl } from '../../ui/ImageControl'
import css from './Banner.module.css'

interface BannerProps {
  picture: string
  /** The picture is dark. */
  isDark?: boolean
  children: ComponentChildren
  onClick(): unknown
}

/** A picture that leads somewhere, with its words on the calm half. */
export const Banner = ({ picture, isDark, children, onClick }: BannerProps) => (
  <button type="button" class={isDark ? `${css.banner} ${css.dark}` : css.banner} onClick={onClick}>
    <ImageControl class={css.picture} src={picture} />
    <span class={css.words}>{children}</span>
  </button>
)
