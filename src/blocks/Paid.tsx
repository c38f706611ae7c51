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
}

/** The receipt of a purchase that is done: white paper in both themes. */
export const Paid = ({ title, amount, place, facts }: PaidProps) => (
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
      {/* A screen reader begins here: with the sum. */}
      <h1 class={css.title}>
        {title} <Figure>{amount}</Figure>
      </h1>
      <p>{place}</p>
      {facts.some(Boolean) && <Facts facts={facts} />}
    </Receipt>
  </div>
)
