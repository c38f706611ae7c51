import { Seal } from '../../blocks/Seal'
import { LocalTopUp } from '../../localdb/entities'
import { query, sql } from '../../localdb/query'
import { type Day, formatDate, type Of, say } from '../../runtime'
import { NextIcon, WalletIcon } from '../../ui/icons'
import css from './TopUpOffer.module.css'

export const GetLocalTopUps = query({ LocalTopUp }, (day: Day) => sql`from LocalTopUp where TopUpEndDate >= ${day}`, 1)

/**
 * What the cardholder's top-up adds to every purchase at the chain's own brand, while it does. The brands under it take no part.
 * With `onClick` a tap leads to the top-up, also where none runs.
 */
export function TopUpOffer({ topUp, onClick }: { topUp?: Of<typeof LocalTopUp>; onClick?(): unknown }) {
  const isRunning = topUp?.TopUpLevelCode === 'TOP5V2' && topUp.Value > 0
  // Another kind runs: there is nothing to load before it ends.
  if (!isRunning && (topUp || !onClick)) return null
  const offer = !isRunning ? (
    <>
      <WalletIcon />
      <b>{say('Carregar o cartão', 'Top up your card')}</b>
    </>
  ) : (
    <>
      <Seal winnings={`${topUp.Value}P`} />
      <span>
        <b>
          {topUp.Value}
          {say('% em todas as compras no Brevanta', '% on every purchase at Brevanta')}
        </b>
        <small>
          {say('Com o carregamento do cartão, até', 'With your card’s top-up, until')} {formatDate(topUp.TopUpEndDate)}
        </small>
      </span>
    </>
  )
  return onClick ? (
    <button type="button" class={css.offer} onClick={onClick}>
      {offer}
      <NextIcon size={20} />
    </button>
  ) : (
    <div class={css.offer}>{offer}</div>
  )
}
