import { icon } from '../ui/icon'
import { CardIcon, CutleryIcon } from '../ui/icons'
import css from './MiniCard.module.css'

export const ContactlessIcon = icon('M8 9a5 5 0 0 1 0 6M11.5 6.5a9 9 0 0 1 0 11M15 4a13 13 0 0 1 0 16')

/** `tap` pays without contact; `old` can't pay any more. */
export type CardLook = 'bank' | 'food' | 'tap' | 'old'

const signs = { bank: CardIcon, old: CardIcon, food: CutleryIcon, tap: ContactlessIcon }

/** A payment card as a sign before a line of text. */
export function MiniCard({ look = 'bank' }: { look?: CardLook }) {
  const Sign = signs[look]
  return (
    <i class={`${css.mini} ${css[look]}`}>
      <Sign size={18} />
    </i>
  )
}
