import { Balance, DataStructure_BalanceRec } from '../localdb/documents'
import { LocalAccountBalanceItemsDetail } from '../localdb/entities'
import { query, sql } from '../localdb/query'
import { formatHour, type Moment, now, nullMoment, roundTo, say, shortMoney, sum, today } from '../runtime'

/** What was topped up within the last hour. */
const GetWaitingBalance = query(
  { LocalAccountBalanceItemsDetail },
  (now: Moment) => sql`from LocalAccountBalanceItemsDetail where AmountUseable < Amount and Date > ${now} order by Date`,
)

export const noBalance = { ...DataStructure_BalanceRec(), Later: { Amount: 0, From: nullMoment } }

/** What can be spent now, and what comes later. Nothing while the phone knows of no balance. Yesterday's counts as one that didn't come. */
export async function findBalance(): Promise<typeof noBalance | undefined> {
  const day = today()
  const [balance, rows] = await Promise.all([Balance.find(), GetWaitingBalance(now())])
  const waiting = rows.map(({ LocalAccountBalanceItemsDetail }) => LocalAccountBalanceItemsDetail)
  const Amount = sum(waiting.map(({ Amount, AmountUseable }) => Amount - AmountUseable))
  return (
    balance && {
      ...balance,
      LastSyncSuccess: balance.LastSyncSuccess && balance.Day >= day,
      Value: Math.max(0, roundTo(2, balance.Value - Amount)),
      Later: { Amount, From: waiting.at(-1)?.Date ?? nullMoment },
    }
  )
}

/** Stands beside the balance wherever the app shows it; nothing where all of it can be spent. */
export const moreLater = ({ Amount, From }: (typeof noBalance)['Later']) =>
  Amount > 0 && say(`Mais ${shortMoney(Amount)} a partir das ${formatHour(From)}`, `${shortMoney(Amount)} more from ${formatHour(From)}`)
