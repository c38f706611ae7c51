import { LocalStampBook } from '../localdb/entities'
import { query, sql } from '../localdb/query'
import { type Day, type Of, sum } from '../runtime'
import { lastDay } from './validity'

type Stamps = Pick<Of<typeof LocalStampBook>, 'StampsAvailable' | 'StampsPerBook'>

/** Each full book is exchanged for its award. Where none is full, there are the stamps to show. */
export function GetNumberOfRedeemableAwards(LocalStampBookList: Stamps[]) {
  const NumberOfAwards = sum(
    LocalStampBookList.map(({ StampsAvailable, StampsPerBook }) => (StampsPerBook > 0 ? Math.floor(StampsAvailable / StampsPerBook) : 0)),
  )
  return { NumberOfAwards, ShowDematerializedStampBanner: NumberOfAwards === 0 }
}

/**
 * Full books first, then those nearest to it. A full one stays when its campaign has ended, for as long as its award can be fetched.
 * The others are those whose last day is `since` or later.
 */
export const GetLocalStampBooks = query(
  { LocalStampBook },
  (today: Day, since: Day = today) => sql`
  from LocalStampBook where StartDate <= ${today} and StampsPerBook > 0 and (${lastDay('EndDate')} >= ${since} or StampsAvailable >= StampsPerBook)
  order by StampsAvailable >= StampsPerBook desc, 1.0 * StampsAvailable / StampsPerBook desc, ${lastDay('EndDate')}`,
  50,
)
