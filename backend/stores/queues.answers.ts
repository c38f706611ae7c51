/*
 * Lists the ticket queues of a store and hands out turns in them. A store's brand decides which
 * queues it has. The number at a counter isn't stored but worked out from the clock, and both the
 * list and a new ticket take it from the same function. Only the last number given is remembered,
 * in this process's memory.
 */
import { GetServicesFromStore, GetStoreServices, IssueTicket } from '../../src/contracts/endpoints/queues'
import { ServiceRec, StoreServicesRec } from '../../src/contracts/records/Velmora_Quevo_IS'
import { addMinutes, now } from '../../src/runtime/dates'
import { answer } from '../runtime/answer'
import { allows } from '../runtime/limits'
import type { Say } from '../runtime/sessions'
import { brandOf } from '../programme/brands'
import { queues } from './queues.content'
import { randomFrom } from '../programme/random'
import { stores } from '../programme/stores'

const queuesOf = (store: string) => queues[brandOf(store)] ?? []

/** Each counter serves somebody every few minutes, from 1 at midnight on. */
function numberAt(store: string, code: string) {
  const pace = randomFrom(`${store} ${code}`).whole(90, 240)
  // Seconds since local midnight over seconds per customer: at 10:00 with a pace of 120, 36,000 /
  // 120 = 300, so number 301 is being served.
  return Math.floor((Date.now() - new Date().setHours(0, 0, 0, 0)) / 1000 / pace) + 1
}

/**
 * Undefined for an unknown store, which callers must expect; a known store whose brand has no
 * queues gets an empty list.
 */
function servicesOf(store: string, say: Say) {
  const found = stores.find(({ RentalStoreID }) => RentalStoreID === store)
  return (
    found &&
    StoreServicesRec({
      StoreName: found.Name,
      Services: queuesOf(store).map(({ code, series, name, isClosed }) =>
        ServiceRec({ Code: code, Series: series, Name: say(...name), Status: isClosed ? 'closed' : 'open', Number: numberAt(store, code) }),
      ),
    })
  )
}

answer(GetStoreServices, ({ SelectedRetailStoreId }, { say }) => ({ StoreServices: servicesOf(SelectedRetailStoreId, say) }))

for (const endpoint of Object.values(GetServicesFromStore))
  answer(endpoint, ({ RetailStoreId }, { say }) => {
    const StoreServices = servicesOf(RetailStoreId, say)
    return StoreServices ? { StoreServices, Success: true } : { ErrorMessage: 'There is no such store' }
  })

/** The last number that each queue has given, with its day: the next one begins at 1 again. */
const given = new Map<string, number>()

answer(IssueTicket, ({ RetailStoreId, ServiceCode }, { account }) => {
  // The limit is asked last, so that requests for an unknown, closed or full queue don't count
  // towards it.
  const queue =
    stores.some(({ RentalStoreID }) => RentalStoreID === RetailStoreId) && queuesOf(RetailStoreId).find(({ code }) => code === ServiceCode)
  // Nobody fills a store's queues from home.
  if (!queue || queue.isClosed || queue.isFull || !allows(`turns of ${account.CardNumber}`, 20, 60)) return {}
  const key = `${RetailStoreId} ${ServiceCode} ${new Date().toDateString()}`
  // Read once, so that the number and the count of those waiting fit together. With 301 served, 5
  // drawn and none given yet, the ticket is 307 and 5 wait before it; asked again at once with the
  // same draw, the remembered 307 wins and gives 308.
  const served = numberAt(RetailStoreId, ServiceCode)
  // Others have taken theirs at the store.
  const IssuedNumber = Math.max(given.get(key) ?? 0, served + randomFrom(`${key} ${served}`).whole(2, 14)) + 1
  given.set(key, IssuedNumber)
  // At midnight the numbers begin anew.
  const soon = addMinutes(now(), 180),
    midnight = new Date(new Date().setHours(24, 0, 0, 0)).toISOString()
  return {
    IsSuccess: true,
    Ticket: {
      ServiceCode,
      Series: queue.series,
      IssuedNumber,
      ClientsWaiting: IssuedNumber - served - 1,
      IssuedOn: now(),
      ExpiresOn: soon < midnight ? soon : midnight,
    },
  }
})
