import { LocalCarouselQuickActions, LocalExternalApp } from '../../localdb/entities'
import { query, sql } from '../../localdb/query'
import type { Day } from '../../runtime/dates'

/** The quick actions that are over, or yet to come: so are the campaigns that they lead to. */
export const GetLocalCarouselQuickActionsByEndDate = query({ LocalCarouselQuickActions }, (today: Day) =>
  sql`from LocalCarouselQuickActions where EndDate < ${today} or StartDate > ${today}`)

export const GetLocalExternalApps = query({ LocalExternalApp }, () => sql`from LocalExternalApp where IsActive order by "Order", ExternalAppId`)
