import {
  LocalAccountInfo,
  LocalFootballLeaguePopup,
  LocalGamingCampaigns,
  LocalInsigniaExtended,
  LocalMapMarker,
} from '../localdb/entities'
import { query, sql } from '../localdb/query'
import { decimal, type Long, text } from '../runtime'

export const GetLocalAccountInfo = query({ LocalAccountInfo }, () => sql`from LocalAccountInfo`, 1)

export const GetLocalGamingCampaignsCanPlays = query(
  { LocalGamingCampaigns },
  () => sql`from LocalGamingCampaigns order by "Order", GamingCampaignId`,
)

export const GetLocalGamingCampaign = query(
  { LocalGamingCampaigns },
  (campaign: Long, kind: number) => sql`from LocalGamingCampaigns where GamingCampaignId = ${campaign} and GamingCampaignTypeId = ${kind}`,
  1,
)

export const GetLocalFootballLeaguePopup = query(
  { LocalFootballLeaguePopup },
  (game: string) => sql`from LocalFootballLeaguePopup where GameId = ${game}`,
  1,
)

export const GetLocalInsigniaExtendedById = query(
  { LocalInsigniaExtended },
  (brand: Long) => sql`from LocalInsigniaExtended where Id = ${brand}`,
  1,
)

/** Every store with its last distance; where there is none, it is below 0. */
export const GetLocalStoresToMeasure = query(
  { RentalStoreID: text(), Latitude: decimal(), Longitude: decimal(), Distance: decimal(-1) },
  () => sql`
  select LocalStore.RentalStoreID, Latitude, Longitude, Distance
  from LocalStore left join LocalStoreDistance on LocalStoreDistance.RentalStoreID = LocalStore.RentalStoreID`,
)

/** Where the phone itself was last. */
export const GetDeviceMarker = query({ LocalMapMarker }, () => sql`from LocalMapMarker where IsMe`)
