/*
 * Describes taking a queue ticket as a step around IssueTicket: what is kept beside the request,
 * what the cardholder reads, and how the ticket reaches the local table. The kept codes matter
 * twice, for the wording and for the stored row. What store writes is what GetLocalTurnTickets
 * later lists.
 */
import { step } from '../../../app/steps/step'
import { IssueTicket } from '../../../contracts/endpoints/queues'
import { LocalTurnTicket } from '../../../localdb/entities'
import { go, now, say, text } from '../../../runtime'
import { GetLocalTurnTickets } from './queries'
import { numberOf } from './turns'

export const TakeTicket = step(IssueTicket, {
  /** The answer doesn't say where the ticket was taken. */
  keeps: { RetailStoreId: text(), InsigniaCode: text(), ServiceCode: text(), Service: text() },
  about: ({ RetailStoreId, ServiceCode }) => `${RetailStoreId} ${ServiceCode}`,
  name: ({ Service }) => say(`Senha: ${Service}`, `Queue ticket: ${Service}`),
  done: ({ Service }, { Ticket }) => {
    const number = numberOf(Ticket.Series, Ticket.IssuedNumber)
    return Ticket.ExpiresOn > now()
      ? say(`${Service}: a sua senha é a ${number}.`, `${Service}: your ticket is ${number}.`)
      : say(`${Service}: a sua senha ${number} já não é válida.`, `${Service}: your ticket ${number} is no longer valid.`)
  },
  untouched: () => say('Não tem senha para este balcão.', 'You have no ticket for this counter.'),
  async store({ Ticket }, { RetailStoreId, InsigniaCode }) {
    const { Series, IssuedNumber, IssuedOn } = Ticket
    // Numbers begin anew after a round, so the same series and number may be another ticket; the
    // moment of issue tells them apart.
    const isKept = (await GetLocalTurnTickets(now())).some(
      ({ LocalTurnTicket: kept }) =>
        kept.RetailStoreId === RetailStoreId && kept.Series === Series && kept.IssuedNumber === IssuedNumber && kept.IssuedOn === IssuedOn,
    )
    // The kept codes stand after the answer's fields, so they win where both have one.
    if (!isKept) await LocalTurnTicket.create(LocalTurnTicket({ ...Ticket, InsigniaCode, RetailStoreId }))
  },
  see: () => go('TurnTicket_Ticket'),
})
