import { AccountTransactionType } from '../../src/contracts/records/tables'
import { Sync_TransactionsDetailsRec } from '../../src/contracts/records/Velmora_CS'
import { SavingsRec } from '../../src/contracts/records/Velmora_Users_CS'
import { addDays, today, type Day } from '../../src/runtime/dates'
import { roundTo, sum } from '../../src/runtime/numbers'
import { brandOf } from './brands'
import type { Cardholder } from './cardholders'
import { randomFrom } from './random'

/** Where a cardholder shops, how likely on a week day and on a day of the weekend, and for how much. */
export interface Habit {
  /** A store's code, as in stores.ts. */
  at: string
  weekDays: number
  weekends: number
  spends: [from: number, to: number]
}

type Buyer = Pick<Cardholder, 'CardNumber' | 'habits' | 'daysWithCard'>
type Kind = 'compra' | 'compraOrbelle' | 'devolucao'

const labels: Record<Kind, string> = { compra: 'Compra', compraOrbelle: 'Compra com Orbelle', devolucao: 'Devolução' }

const isWeekend = (day: Day) => [0, 6].includes(new Date(`${day}T12:00:00Z`).getUTCDay())

/** The same day brings the same purchases, whenever it is asked for. Some clothes go back three days later. */
function purchasesOn(day: Day, { CardNumber, habits }: Buyer) {
  const { chance, between, whole } = randomFrom(`${CardNumber} ${day}`)
  return habits.flatMap(({ at, weekDays, weekends, spends }, number) => {
    if (!chance(isWeekend(day) ? weekends : weekDays)) return []
    const amount = roundTo(2, between(...spends))
    const movement = (kind: Kind, Date: Day, sign = 1) => ({
      store: at,
      saved: sign * roundTo(2, amount * 0.06),
      row: Sync_TransactionsDetailsRec({
        Date,
        Amount: sign * amount,
        TransactionApiId: `${Date.replaceAll('-', '')}${number}${whole(1000, 9999)}`,
        RetailStoreId: at,
        TransactionTypeId: AccountTransactionType[kind],
        TransactionTypeLabel: labels[kind],
        PosID: String(whole(1, 14)).padStart(3, '0'),
      }),
    })
    const purchase = movement(amount > 60 && chance(0.2) ? 'compraOrbelle' : 'compra', day)
    return brandOf(at) === 'ZEFI' && chance(0.2) ? [purchase, movement('devolucao', addDays(day, 3), -1)] : purchase
  })
}

const allOf = (buyer: Buyer, day: Day) =>
  Array.from({ length: buyer.daysWithCard }, (_, ago) => purchasesOn(addDays(day, -1 - ago), buyer)).flat().filter(({ row }) => row.Date < day)

/** Up to yesterday, newest first. */
export const purchasesOf = (buyer: Buyer, day = today()) =>
  allOf(buyer, day).map(({ row }) => row).sort((a, b) => b.TransactionApiId.localeCompare(a.TransactionApiId))

/** What the purchases saved, by brand and month. */
export function savingsOf(buyer: Buyer, day = today()) {
  const savings = new Map<string, number[]>()
  for (const { store, saved, row } of allOf(buyer, day)) {
    const place = `${brandOf(store)} ${row.Date.slice(0, 7)}`
    savings.set(place, [...savings.get(place) ?? [], saved])
  }
  return [...savings].map(([place, amounts]) => {
    const [InsigniaCode, When] = place.split(' ')
    return SavingsRec({ InsigniaCode, When, Amount: sum(amounts) })
  })
}
