/*
 * Draws a scalloped badge with what a top-up brings, as a percentage or an amount of money. The
 * ring inside it appears only above a size of 60, so the default of 46 goes without.
 */
import { shortMoney } from '../runtime'
import css from './Seal.module.css'

/** "5P" is 5 %, "5" are 5 €. */
export const winningsText = (winnings: string) => (winnings.endsWith('P') ? `${parseInt(winnings)}%` : shortMoney(Number(winnings)))

/** The sign of what a top-up brings, wherever the app speaks of it. */
export function Seal({ winnings, size = 46 }: { winnings: string; size?: number }) {
  // Its length sets the type size: "5P" gives "5%" at 20, "10P" gives "10%" at 18, and four
  // characters or more shrink to 15.5 on a slightly higher baseline.
  const text = winningsText(winnings)
  return (
    <svg class={css.seal} width={size} height={size} viewBox="0 0 64 64" aria-hidden="true">
      <path d="M32 4.4A6.9 6.9 0 0 1 44 7.1 6.9 6.9 0 0 1 53.6 14.8 6.9 6.9 0 0 1 58.9 25.9 6.9 6.9 0 0 1 58.9 38.1 6.9 6.9 0 0 1 53.6 49.2 6.9 6.9 0 0 1 44 56.9 6.9 6.9 0 0 1 32 59.6 6.9 6.9 0 0 1 20 56.9 6.9 6.9 0 0 1 10.4 49.2 6.9 6.9 0 0 1 5.1 38.1 6.9 6.9 0 0 1 5.1 25.9 6.9 6.9 0 0 1 10.4 14.8 6.9 6.9 0 0 1 20 7.1 6.9 6.9 0 0 1 32 4.4Z" />
      {size > 60 && <circle cx="32" cy="32" r="24" />}
      <text x="32" y={text.length > 3 ? 37.5 : 39} font-size={text.length > 3 ? 15.5 : text.length > 2 ? 18 : 20}>
        {text}
      </text>
    </svg>
  )
}
