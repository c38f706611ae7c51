import { today } from '../../src/runtime/dates'
import { preferencesOf } from '../account/preferences'
import { brandOf } from '../programme/brands'
import type { Account } from '../runtime/cardholder'
import type { Words } from '../runtime/sessions'
import { isBought, ownMovementsOf } from './purchases'

interface Challenge {
  picture: string
  title: Words
  goal: number
  count: number
  /** How often it was completed. */
  done: number
  /** What it gives each time. */
  points: number
}

/** This month's. The first one begins anew whenever it is done, the others every month. */
export function challengesOf(account: Account): Challenge[] {
  const month = today().slice(0, 7)
  const purchases = ownMovementsOf(account)
    .filter(isBought)
    .map(({ row }) => row)
    .filter(({ Date }) => Date.startsWith(month))
  const large = purchases.filter(({ Amount }) => Amount > 30).length
  const once = (goal: number, count: number) => ({ goal, count: Math.min(count, goal), done: count < goal ? 0 : 1 })
  return [
    {
      picture: 'menu/challenge',
      goal: 4,
      count: large % 4,
      done: Math.floor(large / 4),
      title: ['4 compras acima de 30\u00A0€', '4 purchases over €30'],
      points: 500,
    },
    {
      picture: 'coupons/vegetables',
      ...once(5, new Set(purchases.map(({ RetailStoreId }) => brandOf(RetailStoreId))).size),
      title: ['5 marcas diferentes', '5 different brands'],
      points: 50,
    },
    {
      picture: 'advantages/receipts',
      ...once(30, preferencesOf(account).IsElectronicInvoiceOn ? purchases.length : 0),
      title: ['30 faturas sem papel', '30 paperless invoices'],
      points: 100,
    },
  ]
}

/** A purchase comes onto the card, and with it the points of each challenge that it completes. */
export function countForChallenges<T>(account: Account, buy: () => T): T {
  const before = challengesOf(account).map(({ done }) => done),
    bought = buy()
  challengesOf(account).forEach(({ done, points }, at) => {
    if (done > before[at]!) account.Points += points
  })
  return bought
}
