import { step } from '../../app/steps/step'
import { FoodFest_ReserveTickets } from '../../contracts/endpoints/festival'
import { go, integer, say } from '../../runtime'
import { readTickets, ticketsOf } from './flow'

export const ReserveTickets = step(FoodFest_ReserveTickets, {
  /** All that are held afterwards. */
  keeps: { Count: integer() },
  name: ({ Count }) =>
    Count
      ? say(`Reserva: ${ticketsOf(Count)} dos chefs`, `Chefs’ tickets: ${Count}`)
      : say('Devolução dos bilhetes dos chefs', 'Returning the chefs’ tickets'),
  done: ({ Count }) =>
    Count
      ? say(`Festival: tem ${ticketsOf(Count)} dos chefs.`, `Festival: you have ${ticketsOf(Count)} for the chefs’ dishes.`)
      : say('Festival: devolveu os bilhetes dos chefs.', 'Festival: you returned the chefs’ tickets.'),
  untouched: () => say('Os seus bilhetes continuam como estavam.', 'Your tickets haven’t changed.'),
  /** Whoever hears of it later may see them again only at the stall, without a network. */
  store() {
    readTickets().catch(() => {})
  },
  see: () => go('FoodFest_TicketsDetail'),
})
