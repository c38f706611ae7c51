import {
  LocalAccountInfo, LocalDataSyncControl, LocalGamingCampaigns, LocalInsigniaExtended, LocalStore, LocalStoreDistance,
} from '../localdb/entities'
import { query, sql } from '../localdb/query'
import type { Long } from '../runtime/numbers'

export const GetLocalDataSyncControls = query({ LocalDataSyncControl }, () => sql`from LocalDataSyncControl`, 1)

export const GetLocalAccountInfo = query({ LocalAccountInfo }, () => sql`from LocalAccountInfo`, 1)

export const GetLocalGamingCampaignsCanPlays = query({ LocalGamingCampaigns }, () =>
  sql`from LocalGamingCampaigns order by "Order", GamingCampaignId`)

export const GetLocalGamingCampaign = query({ LocalGamingCampaigns }, (campaign: Long, kind: number) =>
  sql`from LocalGamingCampaigns where GamingCampaignId = ${campaign} and GamingCampaignTypeId = ${kind}`, 1)

export const GetLocalInsigniaExtendedById = query({ LocalInsigniaExtended }, (brand: Long) => sql`from LocalInsigniaExtended where Id = ${brand}`, 1)

export const GetLocalStoresWithDistances = query({ LocalStore, LocalStoreDistance }, () =>
  sql`from LocalStore left join LocalStoreDistance on LocalStoreDistance.RentalStoreID = LocalStore.RentalStoreID`)
