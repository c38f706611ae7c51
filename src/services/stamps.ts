import type { LocalStampBook } from '../localdb/entities'
import { sum } from '../runtime/numbers'
import type { Of } from '../runtime/record'

type Stamps = Pick<Of<typeof LocalStampBook>, 'StampsAvailable' | 'StampsPerBook'>

/** Each full book is exchanged for its award. Where none is full, there are the stamps to show. */
export function GetNumberOfRedeemableAwards(LocalStampBookList: Stamps[]) {
  const NumberOfAwards = sum(LocalStampBookList.map(({ StampsAvailable, StampsPerBook }) => (StampsPerBook > 0 ? Math.floor(StampsAvailable / StampsPerBook) : 0)))
  return { NumberOfAwards, ShowDematerializedStampBanner: NumberOfAwards === 0 }
}
