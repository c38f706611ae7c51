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
      <ImageControl class={css.art} src="/art/payments/paid.svg" />
      <h1 class={css.title}>{title}</h1>
      <Figure>{amount}</Figure>
      <p>{place}</p>
      {facts.some(Boolean) && <Facts facts={facts} />}
    </Receipt>
  </div>
)
