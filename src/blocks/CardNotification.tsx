import type { ComponentChildren } from 'preact'
import { say } from '../runtime'
import { IconButton } from '../ui/Button'
import css from './CardNotification.module.css'
import { CloseIcon } from '../ui/icons'
import { ImageControl } from '../ui/ImageControl'

interface CardNotificationProps {
  picture: string
  /** A few words over the title. */
  subtitle?: string
  title: ComponentChildren
  text: ComponentChildren
  /** One or two plain buttons. */
  children: ComponentChildren
  onClose?(): unknown
}

/** Something to tell, in a place of its own on the page: it never stands over anything. */
export const CardNotification = ({ picture, subtitle, title, text, children, onClose }: CardNotificationProps) => (
  <section class={css.drawer}>
    <div class={css.card}>
      <ImageControl class={css.picture} src={picture} />
      {subtitle && <small>{subtitle}</small>}
      <h2>{title}</h2>
      <p>{text}</p>
      <div class={css.actions}>{children}</div>
      {onClose && (
        <div class={css.close}>
          <IconButton label={say('Fechar', 'Close')} onClick={onClose}>
            <CloseIcon size={20} />
          </IconButton>
        </div>
      )}
    </div>
  </section>
)
