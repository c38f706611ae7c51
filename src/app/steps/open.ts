import { LocalData } from '../../localdb/entities/device'
import { query, sql } from '../../localdb/query'
import { cardholder } from '../../logging/sender'
import { secureStore } from '../../platform/secureStore'
import { arriving, date, fromJSON, type Of, record, text, toJSON } from '../../runtime'

/**
 * A step whose end nobody has seen yet. When somebody else signs in here it stays, and waits until its owner comes back: so nothing here
 * says who that is. What the step was lies in the phone's secure store, under its reference.
 */
const OpenStepRec = record({
  /** The back end does it once for this. */
  Reference: text(),
  /** The name that the cardholder has in the log. */
  Owner: text(),
  /** The endpoint's. */
  Address: text(),
  /** Where it was begun, and when. */
  Screen: text(),
  Day: date(),
})

/** Among the phone's documents, each by itself. */
const keyOf = (Reference: string) => `Step ${Reference}`
const GetStepDocuments = query({ LocalData }, () => sql`from LocalData where Key like 'Step %' order by rowid`)

export async function GetOpenSteps() {
  const all = (await GetStepDocuments()).map(row => fromJSON(OpenStepRec, row.LocalData.Value))
  return all.filter(({ Owner }) => Owner === cardholder.LogId)
}

export async function keepOpen(step: Of<typeof OpenStepRec>, sent: string) {
  await secureStore.set(step.Reference, sent)
  await LocalData.createOrUpdate({ Key: keyOf(step.Reference), Value: toJSON(OpenStepRec, step) })
}

export const forget = (Reference: string) => Promise.all([LocalData.delete(keyOf(Reference)), secureStore.delete(Reference)])

/** At the start: what settles them comes only where one is open. */
export async function settleOpenSteps() {
  if ((await GetOpenSteps()).length) await (await arriving(import('./settle'))).settle()
}
