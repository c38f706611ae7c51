import type { ServiceRec } from '../../../contracts/records/Velmora_Quevo_IS'
import type { LocalTurnTicket } from '../../../localdb/entities'
import { sql } from '../../../localdb/query'
import { execute } from '../../../localdb/write'
import { countOf, now, type Of, say } from '../../../runtime'

export type Ticket = Of<typeof LocalTurnTicket>
export type Service = Of<typeof ServiceRec>

/** The counter still serves who comes so many tickets late. */
export const tolerance = 3

/** What the service says of a queue may be some tickets old, and of those who wait some have left: nobody loses a ticket by that. */
const doubt = 20

/** "A 47" */
export const numberOf = (Series: string, Number: number) => `${Series}\u00A0${Number}`.trim()

export const serviceOf = (ticket: Ticket, store: string, services: Service[]) =>
  ticket.RetailStoreId === store ? services.find(({ Code, Series }) => Code === ticket.ServiceCode && Series === ticket.Series) : undefined

/**
 * How a ticket stands while its counter serves this number. After 99, or 999, the numbers begin anew: a ticket that is behind belongs to the
 * next round if hardly more are left before it than when it was taken. One that is ahead may always be still to come, and is never over.
 */
export function turnOf({ IssuedNumber, ClientsWaiting }: Pick<Ticket, 'IssuedNumber' | 'ClientsWaiting'>, served: number) {
  const round = Math.max(IssuedNumber, served) > 99 ? 999 : 99
  const past = (served - IssuedNumber + round) % round
  const left = round - past
  if (past <= tolerance) return { state: 'turn', text: say('É a sua vez', 'It’s your turn') } as const
  if (IssuedNumber < served && left > ClientsWaiting + doubt)
    return { state: 'over', text: say('A sua vez já passou', 'Your turn has passed') } as const
  return {
    state: 'waits',
    text: countOf(left, ['senha até à sua vez', 'senhas até à sua vez'], ['ticket until your turn', 'tickets until your turn']),
  } as const
}

export const DeleteExpiredTurnTickets = () => execute(sql`delete from LocalTurnTicket where ExpiresOn <= ${now()}`)

/** Takes the tickets off the phone that their counter no longer serves, and gives back the others. */
export async function TurnTicket_DeleteExceededTolerance(tickets: Ticket[], RetailStoreId: string, services: Service[]) {
  const isOver = (ticket: Ticket) => {
    const service = serviceOf(ticket, RetailStoreId, services)
    return service !== undefined && turnOf(ticket, service.Number).state === 'over'
  }
  const over = tickets.filter(isOver)
  if (over.length) await execute(sql`delete from LocalTurnTicket where Id in ${over.map(({ Id }) => Id)}`)
  return { NotExpiredTurnTickets: tickets.filter(ticket => !over.includes(ticket)) }
}
