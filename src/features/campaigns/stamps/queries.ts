import { LocalInsignia, LocalStampBook } from '../../../localdb/entities'
import { query, sql } from '../../../localdb/query'
import type { Day } from '../../../runtime/dates'
import type { Long } from '../../../runtime/numbers'

/** Full books first, then those nearest to it. A full one stays when its campaign has ended, for as long as its award can be fetched. */
export const GetLocalStampBooks = query({ LocalStampBook }, (today: Day) => sql`
  from LocalStampBook where StartDate <= ${today} and (EndDate >= ${today} or StampsPerBook > 0 and StampsAvailable >= StampsPerBook)
  order by StampsPerBook > 0 and StampsAvailable >= StampsPerBook desc, 1.0 * StampsAvailable / max(StampsPerBook, 1) desc, EndDate`, 50)

export const GetLocalStampBook = query({ LocalStampBook }, (StampBookId: Long) => sql`from LocalStampBook where Id = ${StampBookId}`, 1)

export const GetBrandsOfStampBook = query({ LocalInsignia }, (InsigniaIds: string) =>
  sql`from LocalInsignia where ',' || ${InsigniaIds} || ',' like '%,' || Id || ',%' order by Priority`)
