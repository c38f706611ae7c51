import type { JSX } from 'preact'
import { PaymentCardTypes } from '../contracts/records/CreditCardPlugin_CS'
import { icon } from '../ui/icon'
import { CardIcon, CutleryIcon } from '../ui/icons'
import css from './MiniCard.module.css'

export const ContactlessIcon = icon('M8 9a5 5 0 0 1 0 6M11.5 6.5a9 9 0 0 1 0 11M15 4a13 13 0 0 1 0 16')

/** `tap` pays without contact; `old` can't pay any more. */
export type CardLook = 'bank' | 'food' | 'tap' | 'old'

const signs = { bank: CardIcon, old: CardIcon, food: CutleryIcon, tap: ContactlessIcon }

const rings = (second: string) => () => (
  <svg width="32" height="20" viewBox="0 0 32 20" aria-hidden="true">
    <circle cx="10.5" cy="10" r="9" fill="#eb001b" />
    <circle cx="21.5" cy="10" r="9" fill={second} fill-opacity="0.85" />
  </svg>
)

const schemes: Record<string, () => JSX.Element> = {
  [PaymentCardTypes.Visa]: () => (
    <svg width="36" height="14" viewBox="0 0 36 14" fill="currentColor" aria-hidden="true">
      <text x="17.5" y="12" text-anchor="middle" font-size="14" font-style="italic" font-weight="800">
        VISA
      </text>
    </svg>
  ),
  [PaymentCardTypes.MC]: rings('#f79e1b'),
  [PaymentCardTypes.Maestro]: rings('#00a2e5'),
}

/** Whose network the card pays over, as its plastic shows it. */
export const schemeMark = (CardType = '') => schemes[CardType]?.()

/** A payment card as a sign before a line of text: with the mark of its scheme, where that is known. */
export function MiniCard({ look = 'bank', CardType }: { look?: CardLook; CardType?: string }) {
  const Sign = signs[look]
  return <i class={`${css.mini} ${css[look]}`}>{schemeMark(CardType) ?? <Sign size={18} />}</i>
}
