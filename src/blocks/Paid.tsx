import type { ComponentProps } from 'preact'
import { Facts } from '../ui/Facts'
import { Figure } from '../ui/Figure'
import { ImageControl } from '../ui/ImageControl'
import { Receipt } from '../ui/Paper'
import css from './Paid.module.css'

interface PaidProps extends ComponentProps<typeof Facts> {
  title: string
  /** With its sign. */
  amount: string
  place: string
  /** What else a screen reader says at once, with the sum. */
  aloud?: string
}

/** The receipt of a purchase that is done: white paper in both themes. */
export const Paid = ({ title, amount, place, aloud, facts }: PaidProps) => (
  <div class={css.paid} data-theme="light">
    <Receipt>
      <div class={css.art}>
        <ImageControl src="/art/payments/paid.svg" />
        <svg viewBox="0 0 358 196" preserveAspectRatio="xMidYMid slice" aria-hidden="true">
          <g stroke="#fff" stroke-linecap="round" stroke-linejoin="round">
            <circle cx="214" cy="122" r="42" fill="#74B442" stroke-width="5" />
            <path d="m195 122 13 13 25-27" stroke-width="9" fill="none" />
          </g>
        </svg>
      </div>
      <h1 class={css.title}>
        {/* An iPhone would read only the first of several words on their own. */}
        <span class="spoken">{[title, amount, aloud].filter(Boolean).join(', ')}</span>
        <span aria-hidden="true">
          {title}
          <Figure>{amount}</Figure>
        </span>
      </h1>
      <p>{place}</p>
      {facts.some(Boolean) && <Facts facts={facts} />}
    </Receipt>
  </div>
)
