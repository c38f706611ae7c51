import { Seal } from '../../../blocks/Seal'
import type { LocalTopUp } from '../../../localdb/entities'
import { formatDate } from '../../../runtime/dates'
import type { Of } from '../../../runtime/record'
import { say } from '../../../runtime/texts'
import { NextIcon } from '../../../ui/icons'
import css from './TopUpOffer.module.css'

/** What the cardholder's top-up adds to every purchase, while it does. */
export const TopUpOffer = ({ topUp, onClick }: { topUp?: Of<typeof LocalTopUp>; onClick(): unknown }) => (topUp?.TopUpLevelCode === 'TOP5V2' && topUp.Value > 0 ? (
  <button type="button" class={css.offer} onClick={onClick}>
    <Seal winnings={`${topUp.Value}P`} />
    <span><b>{topUp.Value}{say('% em todas as compras', '% on every purchase')}</b><small>{say('Com o seu carregamento, até', 'With your top-up, until')} {formatDate(topUp.TopUpEndDate)}</small></span>
    <NextIcon size={20} />
  </button>
) : null)
