import { GetBalanceDetails } from '../contracts/endpoints/topUp'
import { roundTo, say, shortMoney } from '../runtime'

/** What was topped up within the last hour: it counts as balance, and can't be spent yet. */
export async function waitingBalance() {
  const {
    BalanceDetails_List: { Amount, AmountUseable },
  } = await GetBalanceDetails()
  return roundTo(2, Amount - AmountUseable)
}

/** What of the balance can be spent now. */
export const spendable = (balance: number, waiting: number) => Math.max(0, roundTo(2, balance - waiting))

export const moreSoon = (waiting: number) =>
  say(`Dentro de 1\u00A0hora pode usar mais ${shortMoney(waiting)}`, `${shortMoney(waiting)} more within 1\u00A0hour`)
