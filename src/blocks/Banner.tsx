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
  /** Its name where all its words stand in the picture. */
  label?: string
  /** What a tap does, where the words alone don't tell. */
  action?: string
  /** Without it the banner is only looked at. */
  onClick?(): unknown
}

/** A picture that leads somewhere, with its words on the calm half. */
export const Banner = ({ picture, isDark, sign, children, label, action, onClick }: BannerProps) => {
  // Our own drawings know the dark, pictures from elsewhere stay light.
  const theme = typeof picture === 'string' && picture && !picture.startsWith('/art/') ? 'light' : undefined
  const look = isDark ? `${css.banner} ${css.dark}` : css.banner
  const content = (
    <>
      <Art class={css.picture} picture={picture} />
      {children || action ? (
        <span class={css.words}>
          {sign && <small>{sign}</small>}
          {children}
          {action && <i>{action}</i>}
        </span>
      ) : (
        sign && <small class={css.sign}>{sign}</small>
      )}
    </>
  )
  return onClick ? (
    <button type="button" class={look} data-theme={theme} aria-label={label} onClick={onClick}>
      {content}
    </button>
  ) : (
    <div class={look} data-theme={theme}>
      {content}
    </div>
  )
}
