import { AccountTransactionType } from '../../src/contracts/records/tables'
import { Sync_TransactionsDetailsRec } from '../../src/contracts/records/Velmora_CS'
import { SavingsRec } from '../../src/contracts/records/Velmora_Users_CS'
import { addDays, today, type Day } from '../../src/runtime/dates'
import { roundTo, sum } from '../../src/runtime/numbers'
import { brandOf } from '../programme/brands'
import type { Cardholder } from '../programme/cardholders'
import { randomFrom } from '../programme/random'

/** Where a cardholder shops, how likely on a week day and on a day of the weekend, and for how much. */
export interface Habit {
  /** A store's code, as in stores.ts. */
  at: string
  weekDays: number
  weekends: number
  spends: [from: number, to: number]
  /** Never misses a Saturday. */
  isWeekly?: boolean
}

type Buyer = Pick<Cardholder, 'CardNumber' | 'habits' | 'daysWithCard'>
type Kind = 'compra' | 'compraOrbelle' | 'devolucao' | 'credito' | 'debito'

const labels: Record<Kind, string> =
  { compra: 'Compra', compraOrbelle: 'Compra com Orbelle', devolucao: 'Devolução', credito: 'Crédito', debito: 'Débito' }

/** What movements are called, and why they came about. */
export const english: Record<string, string> = {
  Compra: 'Purchase', 'Compra com Orbelle': 'Purchase with Orbelle', Devolução: 'Return', Crédito: 'Credit', Débito: 'Debit',
  'Oferta de época': 'Seasonal gift', 'Saldo que terminou': 'Balance expired',
}

const weekday = (day: Day) => new Date(`${day}T12:00:00Z`).getUTCDay()
const isWeekend = (day: Day) => [0, 6].includes(weekday(day))

/** Tell the movements of a till and day apart; a purchase without a card has 9. */
const digits: Record<Kind, number> = { compra: 0, compraOrbelle: 0, devolucao: 1, credito: 2, debito: 3 }

/**
 * The same day brings the same purchases, whenever it is asked for. Some clothes go back three days later. The number on a
 * receipt tells the day, the till and the store.
 */
function purchasesOn(day: Day, { CardNumber, habits }: Buyer) {
  const { chance, between, whole } = randomFrom(`${CardNumber} ${day}`)
  return habits.flatMap(({ at, weekDays, weekends, spends, isWeekly }, number) => {
    if (!chance(isWeekend(day) ? weekends : weekDays) && !(isWeekly && weekday(day) === 6)) return []
    const amount = roundTo(2, between(...spends))
    const movement = (kind: Kind, Date: Day, Amount = amount, TransactionReason = '') => ({
      store: at,
      saved: TransactionReason ? 0 : roundTo(2, Amount * 0.06),
      row: Sync_TransactionsDetailsRec({
        Date,
        Amount,
        TransactionReason,
        TransactionApiId: `${Date.replaceAll('-', '')}${CardNumber ? digits[kind] : 9}${number}${at.slice(1)}`,
        RetailStoreId: at,
        TransactionTypeId: AccountTransactionType[kind],
        TransactionTypeLabel: labels[kind],
        PosID: String(whole(1, 14)).padStart(3, '0'),
      }),
    })
    const purchase = movement(amount > 60 && chance(0.2) ? 'compraOrbelle' : 'compra', day)
    if (brandOf(at) === 'ZEFI' && chance(0.2)) return [purchase, movement('devolucao', addDays(day, 3), -amount)]
    // After a big purchase the programme gives something, and what isn't spent ends.
    return amount > 115 ? [movement('debito', addDays(day, 20), -1.5, 'Saldo que terminou'),
      movement('credito', day, 2.5, 'Oferta de época'), purchase] : purchase
  })
}

/** What was left of a part of the balance leaves the card. */
export const endOfBalance = (Date: Day, amount: number, number: number, at: string) => ({
  store: at,
  saved: 0,
  row: Sync_TransactionsDetailsRec({
    Date, Amount: -amount, TransactionReason: 'Saldo que terminou', TransactionApiId: `${Date.replaceAll('-', '')}7${number}${at.slice(1)}`,
    RetailStoreId: at, TransactionTypeId: AccountTransactionType.debito, TransactionTypeLabel: labels.debito,
  }),
})

/** All that a cardholder bought, up to yesterday. */
export const movementsOf = (buyer: Buyer, day: Day) =>
  Array.from({ length: buyer.daysWithCard }, (_, ago) => purchasesOn(addDays(day, -1 - ago), buyer)).flat()
    .filter(({ row }) => row.Date < day)

/** Somebody buys at each of these stores every day and shows no card. */
const passersBy: Buyer = {
  CardNumber: 0, daysWithCard: 0, habits: ['B3030', 'R3000', 'Z3030', 'E3030', 'T3030']
    .map(at => ({ at, weekDays: 1, weekends: 1, spends: [48, 60] })),
}

/** The purchases without a card that a day brought. Whoever has the receipt can add one to theirs. */
export const loosePurchasesOn = (day: Day) => purchasesOn(day, passersBy)
  .filter(({ row }) => row.TransactionTypeId === AccountTransactionType.compra)

/** Up to yesterday, newest first. */
export const purchasesOf = (buyer: Buyer, day = today()) =>
  movementsOf(buyer, day).map(({ row }) => row).sort((a, b) => b.TransactionApiId.localeCompare(a.TransactionApiId))

/** What movements saved, by brand and month. */
export function savingsByMonth(movements: ReturnType<typeof movementsOf>) {
  const savings = new Map<string, number[]>()
  for (const { store, saved, row } of movements) {
    const place = `${brandOf(store)} ${row.Date.slice(0, 7)}`
    savings.set(place, [...savings.get(place) ?? [], saved])
  }
  return [...savings].map(([place, amounts]) => {
    const [InsigniaCode, When] = place.split(' ')
    return SavingsRec({ InsigniaCode, When, Amount: sum(amounts) })
  })
}
