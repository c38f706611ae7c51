import { initialOf } from '../../services/plainText'
import { UserIcon } from '../../ui/icons'
import css from './Avatar.module.css'

/** The first letter of the name that the cardholder chose. */
export const Avatar = ({ name, size }: { name: string; size: number }) => (
  <span class={css.avatar} style={{ width: `${size}px`, height: `${size}px`, fontSize: `${size * 0.4}px` }} aria-hidden="true">
    {initialOf(name) || <UserIcon size={size / 2} />}
  </span>
)
