import css from './CheckMark.module.css'
import { CheckIcon } from './icons'

/** The round mark of what is chosen. The button around it turns it, by `aria-pressed` or `aria-checked`. */
export const CheckMark = ({ size = 18 }: { size?: number }) => (
  <i class={css.check}>
    <CheckIcon size={size} />
  </i>
)
