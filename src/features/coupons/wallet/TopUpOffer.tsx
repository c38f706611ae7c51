import type { LocalTopUp } from '../../../localdb/entities'
import { formatDate } from '../../../runtime/dates'
import type { Of } from '../../../runtime/record'
import { say } from '../../../runtime/texts'
import { NextIcon } from '../../../ui/icons'
import css from './TopUpOffer.module.css'

const Seal = () => (
  <svg class={css.seal} width="46" height="46" viewBox="0 0 64 64" aria-hidden="true">
    <path d="M32 4.4A6.9 6.9 0 0 1 44 7.1 6.9 6.9 0 0 1 53.6 14.8 6.9 6.9 0 0 1 58.9 25.9 6.9 6.9 0 0 1 58.9 38.1 6.9 6.9 0 0 1 53.6 49.2 6.9 6.9 0 0 1 44 56.9 6.9 6.9 0 0 1 32 59.6 6.9 6.9 0 0 1 20 56.9 6.9 6.9 0 0 1 10.4 49.2 6.9 6.9 0 0 1 5.1 38.1 6.9 6.9 0 0 1 5.1 25.9 6.9 6.9 0 0 1 10.4 14.8 6.9 6.9 0 0 1 20 7.1 6.9 6.9 0 0 1 32 4.4Z" />
    <text x="32" y="39">5%</text>
  </svg>
)

/** What the cardholder's top-up adds to every purchase, while it does. */
export const TopUpOffer = ({ topUp, onClick }: { topUp?: Of<typeof LocalTopUp>; onClick(): unknown }) => (topUp?.TopUpLevelCode === 'TOP5V2' ? (
  <button type="button" class={css.offer} onClick={onClick}>
    <Seal />
    <span><b>{say('Mais 5% em todas as compras', '5% more on every purchase')}</b><small>{say('Com o seu carregamento, até', 'With your top-up, until')} {formatDate(topUp.TopUpEndDate)}</small></span>
    <NextIcon size={20} />
  </button>
) : null)
