import { LocalCarouselBanner, LocalContextualHelp, LocalInsignia } from '../../localdb/entities'
import { query, sql } from '../../localdb/query'
import type { Day } from '../../runtime/dates'

export const GetLocalContextualHelpsUnwatched = query({ LocalContextualHelp }, (context: number, today: Day) => sql`
  from LocalContextualHelp where ContextId = ${context} and not IsWatched and IsActive and StartDate <= ${today} and EndDate >= ${today}`, 1)

export const GetLocalContextualHelps = query({ LocalContextualHelp }, () => sql`from LocalContextualHelp where not IsWatched`)

export const GetLocalCarouselBanners = query({ LocalCarouselBanner }, () => sql`from LocalCarouselBanner`)

export const GetLocalInsignias = query({ LocalInsignia }, () => sql`from LocalInsignia`)
