/*
 * Declares reads of the local database for the frames around the screens. Each pairs the entity
 * whose rows it returns with a function that builds the SQL from the caller's arguments.
 */
import { LocalCampaignRating, LocalCarouselBanner, LocalContextualHelp, LocalInsignia } from '../../localdb/entities'
import { query, sql } from '../../localdb/query'
import type { Day } from '../../runtime'
import { isShownOn } from '../../services/validity'

/**
 * The day comes in as an argument, so the caller settles what counts as today.
 */
export const GetLocalContextualHelpsUnwatched = query(
  { LocalContextualHelp },
  (context: number, today: Day) => sql`
  from LocalContextualHelp where ContextId = ${context} and not IsWatched and IsActive and ${isShownOn(today)}`,
  1,
)

/**
 * Asks for neither a context, IsActive nor a day, unlike the query above: inactive rows and those
 * outside their dates come back too.
 */
export const GetLocalContextualHelps = query({ LocalContextualHelp }, () => sql`from LocalContextualHelp where not IsWatched`)

export const GetLocalCarouselBanners = query({ LocalCarouselBanner }, () => sql`from LocalCarouselBanner`)

export const everyBrand = query({ LocalInsignia }, () => sql`from LocalInsignia`)

/** The request to rate the app that a screen makes, until it is answered. */
export const GetLocalRatingsByScreen = query(
  { LocalCampaignRating },
  (Screen: string) => sql`
  from LocalCampaignRating where (Screen = ${Screen} and Screen <> '' or IsHomepage and ${Screen} = 'HomePage')
  and not IsPostTransaction and not IsRated order by Id`,
  1,
)
