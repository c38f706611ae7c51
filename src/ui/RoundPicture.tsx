import css from './RoundPicture.module.css'

interface RoundPictureProps {
  /** A drawing of 240 by 160. */
  src: string
  /** 40 in rows, 64 in menus, more elsewhere. */
  size?: number
}

/** A drawing cut to a circle: it leads into a place or says what a screen is about. */
export const RoundPicture = ({ src, size = 64 }: RoundPictureProps) => (
  <img class={css.round} src={src} alt="" loading="lazy" decoding="async" width={size} height={size} />
)
