/*
 * Defines the queries that read the account and the gaming campaigns, listed whole or picked by id
 * and type.
 */
import { LocalAccountInfo, LocalGamingCampaigns } from '../localdb/entities'
import { query, sql } from '../localdb/query'
import type { Long } from '../runtime'

export const GetLocalAccountInfo = query({ LocalAccountInfo }, () => sql`from LocalAccountInfo`, 1)

/**
 * Order is quoted as an SQL keyword; equal ones fall back on the id.
 */
export const GetLocalGamingCampaignsCanPlays = query(
  { LocalGamingCampaigns },
  () => sql`from LocalGamingCampaigns order by "Order", GamingCampaignId`,
)

export const GetLocalGamingCampaign = query(
  { LocalGamingCampaigns },
  (campaign: Long, kind: number) => sql`from LocalGamingCampaigns where GamingCampaignId = ${campaign} and GamingCampaignTypeId = ${kind}`,
  1,
)
