import { addMinutes, now, nullMoment } from '../../src/runtime/dates'
import { roundTo, sum } from '../../src/runtime/numbers'
import { accountPart } from '../runtime/accountPart'
import { balanceOf, type Account } from '../runtime/cardholder'

/** All that is on the card. */
export const wholeBalance = (account: Account) => sum(balanceOf(account).map(({ Value }) => Value))

/** What was loaded last can be spent after an hour. */
const waitingOf = accountPart('waitingBalance', () => ({ Amount: 0, Until: nullMoment }))
export const holdBack = (account: Account, Amount: number) => {
  Object.assign(waitingOf(account), { Amount, Until: addMinutes(now(), 60) })
}

/** What can be spent now. */
export function useableBalance(account: Account) {
  const { Amount, Until } = waitingOf(account)
  return Math.max(0, roundTo(2, wholeBalance(account) - (Until > now() ? Amount : 0)))
}

/** A part of the balance that keeps for ever grows, or begins. */
export function credit(account: Account, part: { Code: string; Description: string; DescriptionEN: string }, amount: number) {
  const known = account.Balance.find(({ Code }) => Code === part.Code)
  if (known) known.Value = roundTo(2, known.Value + amount)
  else if (amount) account.Balance.push({ ...part, Value: roundTo(2, amount) })
}

/** What purchases give. */
export const creditPurchase = (account: Account, amount: number) =>
  credit(account, { Code: 'CARD', Description: 'Das suas compras', DescriptionEN: 'From your purchases' }, amount)

/** Takes an amount off the card, if so much can be spent: what would end first goes first. */
export function spend(account: Account, amount: number): boolean {
  if (!(amount > 0) || amount > useableBalance(account)) return false
  let rest = amount
  for (const part of account.Balance.toSorted((a, b) => (a.Days ?? Infinity) - (b.Days ?? Infinity) || 0)) {
    const taken = Math.min(part.Value, rest)
    part.Value = roundTo(2, part.Value - taken)
    rest = roundTo(2, rest - taken)
  }
  account.Balance = account.Balance.filter(({ Value }) => Value > 0)
  return true
}
