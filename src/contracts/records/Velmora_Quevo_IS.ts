import { dateTime, integer, list, named, record, text } from '../../runtime/record'

/** A counter of a store with its own queue, and the number that it serves now. */
export const ServiceRec = record({
  /** "closed" while it gives no tickets. */
  Status: named('status', text()),
  Series: named('series', text()),
  Number: named('number', integer()),
  Code: named('code', text()),
  Name: named('name', text()),
})

export const StoreServicesRec = record({ StoreName: text(), Services: list(ServiceRec) })

/** A ticket for such a queue. */
export const TicketRec = record({
  ServiceCode: named('service_id', text()),
  Series: named('series', text()),
  IssuedNumber: named('number', integer()),
  /** When it was issued. */
  ClientsWaiting: named('clients_waiting', integer()),
  IssuedOn: named('timestamp', dateTime()),
  ExpiresOn: named('expiration_timestamp', dateTime()),
})
