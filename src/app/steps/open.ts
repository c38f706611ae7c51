import { entity } from '../../localdb/entity'
import { query, sql } from '../../localdb/query'
import { cardholder } from '../../logging/sender'
import { secureStore } from '../../platform/secureStore'
import { arriving, text } from '../../runtime'

/**
 * The steps whose end nobody has seen yet. When somebody else signs in here they stay, and wait until their owner comes back: so nothing
 * here says who that is. What a step was lies in the phone's secure store, under its reference.
 */
export const OpenStep = entity('OpenStep', {
  /** The back end does it once for this. */
  Reference: text(),
  /** The name that the cardholder has in the log. */
  Owner: text(),
  /** The endpoint's. */
  Address: text(),
  /** Where it was begun. */
  Screen: text(),
})

export const GetOpenSteps = query({ OpenStep }, () => sql`from OpenStep where Owner = ${cardholder.LogId} order by rowid`)

export const forget = (Reference: string) => Promise.all([OpenStep.delete(Reference), secureStore.delete(Reference)])

/** At the start: what settles them comes only where one is open. */
export async function settleOpenSteps() {
  if ((await GetOpenSteps()).length) await (await arriving(import('./settle'))).settle()
}
