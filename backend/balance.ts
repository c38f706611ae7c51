import { roundTo, sum } from '../src/runtime/numbers'
import { balanceOf, type Account } from './cardholder'

/** All that is on the card. */
export const wholeBalance = (account: Account) => sum(balanceOf(account).map(({ Value }) => Value))

/** A part of the balance that keeps for ever grows, or begins. */
export function credit(account: Account, part: { Code: string; Description: string; DescriptionEN: string }, amount: number) {
  const known = account.Balance.find(({ Code }) => Code === part.Code)
  if (known) known.Value = roundTo(2, known.Value + amount)
  else account.Balance.push({ ...part, Value: amount })
}

/** What purchases give. */
export const creditPurchase = (account: Account, amount: number) => credit(account, { Code: 'CARD', Description: 'Das suas compras', DescriptionEN: 'From your purchases' }, amount)

/** Takes an amount off the card, if there is so much: what would end first goes first. */
export function spend(account: Account, amount: number): boolean {
  if (!(amount > 0) || amount > wholeBalance(account)) return false
  let rest = amount
  for (const part of account.Balance.toSorted((a, b) => (a.Days ?? Infinity) - (b.Days ?? Infinity) || 0)) {
    const taken = Math.min(part.Value, rest)
    part.Value = roundTo(2, part.Value - taken)
    rest = roundTo(2, rest - taken)
  }
  account.Balance = account.Balance.filter(({ Value }) => Value > 0)
  return true
}
