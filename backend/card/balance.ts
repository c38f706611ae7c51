import { addMinutes, now, type Moment } from '../../src/runtime/dates'
import { roundTo, sum } from '../../src/runtime/numbers'
import { accountPart } from '../runtime/accountPart'
import { balanceOf, type Account } from '../runtime/cardholder'
import { demandOnce } from '../runtime/once'

/** All that is on the card. */
export const wholeBalance = (account: Account) => sum(balanceOf(account).map(({ Value }) => Value))

export const topUpPart = { Code: 'TOPUP', Description: 'Carregamentos', DescriptionEN: 'Top-ups' }

/** What was loaded can be spent an hour later. */
const loadedOf = accountPart('waitingBalance', () => ({ Parts: [] as { Amount: number; From: Moment }[] }))
export const holdBack = (account: Account, Amount: number, loadedAt = now()) => {
  const loaded = loadedOf(account)
  loaded.Parts = [...waitingBalance(account), { Amount, From: addMinutes(loadedAt, 60) }]
}

/** What can't be spent yet, and from when on it can; what comes first comes first. */
export const waitingBalance = (account: Account) => loadedOf(account).Parts.filter(({ From }) => From > now())

/** What can be spent now. */
export const useableBalance = (account: Account) =>
  Math.max(0, roundTo(2, wholeBalance(account) - sum(waitingBalance(account).map(({ Amount }) => Amount))))

/** A part of the balance that keeps for ever grows, or begins. */
export function credit(account: Account, part: { Code: string; Description: string; DescriptionEN: string }, amount: number) {
  demandOnce()
  const known = account.Balance.find(({ Code }) => Code === part.Code)
  if (known) known.Value = roundTo(2, known.Value + amount)
  else if (amount) account.Balance.push({ ...part, Value: roundTo(2, amount) })
}

/** What purchases give. */
export const creditPurchase = (account: Account, amount: number) =>
  credit(account, { Code: 'CARD', Description: 'Das suas compras', DescriptionEN: 'From your purchases' }, amount)

/** Takes an amount off the card, if so much can be spent: what would end first goes first. */
export function spend(account: Account, amount: number): boolean {
  demandOnce()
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
