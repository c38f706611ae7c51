/*
 * Defines the four steps of buying seats, each made by `step` from an endpoint and an object of
 * texts and callbacks. The two that reserve share `hold`, the two that pay share `pay`, and both
 * objects build on the same kept fields. A payment also raises a League flag, which the list of
 * vouchers lowers again when it opens.
 */
import { step } from '../../../app/steps/step'
import { PayTickets as payTickets, PutInCart } from '../../../contracts/endpoints/cup'
import { PayVouchers as payVouchers, ReserveVouchers } from '../../../contracts/endpoints/league'
import { decimal, go, long, say, shortMoney, text } from '../../../runtime'
import { League } from '../flow'
import { bringTickets } from '../tickets/tickets'

const keeps = { GameId: long(), Match: text() }
const about = ({ GameId }: { GameId: unknown }) => String(GameId)

const hold = {
  keeps,
  about,
  name: ({ Match }: { Match: string }) => say(`Reserva de lugares: ${Match}`, `Seat reservation: ${Match}`),
  untouched: () => say('Não tem lugares guardados.', 'No seats are being kept for you.'),
  see: () => go('FootballLeague'),
}
const held = (Match: string) =>
  say(`Tem lugares guardados por alguns minutos: ${Match}.`, `Your seats are being kept for a few minutes: ${Match}.`)

export const HoldPlaces = step(ReserveVouchers, {
  ...hold,
  // The endpoint can answer and still have reserved nothing, so IsOutOfStock is looked at before
  // the seats are called kept.
  done: ({ Match }, { IsOutOfStock }) => (IsOutOfStock ? say(`Já não há lugares: ${Match}.`, `No seats are left: ${Match}.`) : held(Match)),
})
export const FillCart = step(PutInCart, { ...hold, done: ({ Match }) => held(Match) })

const pay = {
  keeps: { ...keeps, Amount: decimal() },
  about,
  name: ({ Match, Amount }: { Match: string; Amount: number }) =>
    say(`Compra de ${shortMoney(Amount)}: ${Match}`, `Purchase of ${shortMoney(Amount)}: ${Match}`),
  done: ({ Match, Amount }: { Match: string; Amount: number }) =>
    say(`Pagou ${shortMoney(Amount)} pelos lugares: ${Match}.`, `You paid ${shortMoney(Amount)} for the seats: ${Match}.`),
  // The tickets are brought without being awaited, so the end of the payment doesn't wait for
  // them.
  store() {
    League.Show_NewTicketsWarning = true
    void bringTickets()
  },
  see: () => go('FootballLeague_Vouchers'),
}
export const PayVouchers = step(payVouchers, { ...pay, brings: ['Vouchers'] })
export const PayTickets = step(payTickets, pay)
