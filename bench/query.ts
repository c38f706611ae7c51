import { fillPhone } from './sync'
import { LocalVoucherExtended } from '../src/localdb/entities'
import type { Query } from '../src/localdb/query'
import { today } from '../src/runtime/dates'

const files = await Promise.all(
  Object.values(import.meta.glob<Record<string, Query<unknown[], unknown>>>('/src/**/queries.ts')).map(load => load()),
)

/** What screens ask with: a day, a key, several, no. */
const given = [today(), 1, ['1', '2', '3'], false]

/** The shortest time of many: the rest is other work of the machine. */
async function timeOf(query: () => Promise<unknown>) {
  let shortest = Infinity
  for (let round = 0; round < 40; round++) {
    const start = performance.now()
    await query()
    shortest = Math.min(shortest, performance.now() - start)
  }
  return shortest
}

/**
 * Milliseconds from asking to the records. Chromium slows pages down, but not
 * the database's worker: so it is timed at full speed, and counts four times.
 */
export async function slowestQuery() {
  await fillPhone()
  await LocalVoucherExtended.createOrUpdateAll(
    Array.from({ length: 1000 }, (_, at) =>
      LocalVoucherExtended({ CouponId: String(5 * at), Liked: at % 2 === 0, Discarded: at % 3 === 0 }),
    ),
  )
  let slowest = { name: '', time: 0 }
  for (const declared of files)
    for (const [name, query] of Object.entries(declared))
      for (const first of given)
        for (const other of given) {
          // A query that wants a list refuses a day.
          const time = await timeOf(() => query(first, other, other)).catch(() => 0)
          if (time > slowest.time) slowest = { name, time }
        }
  console.error(`The slowest query: ${slowest.name}`)
  return 4 * slowest.time
}
