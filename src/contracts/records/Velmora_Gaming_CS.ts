/*
 * Shapes the gaming data as two records, each holding one field of rows: the campaigns that run,
 * and the tasks of the tree.
 */
import { boolean, dateTime, integer, long, record, rows, text } from '../../runtime/record'

/** A campaign that runs now. */
export const Gaming_CampaignsRec = record({
  GamingCampaignId: long(),
  GamingCampaignTypeId: integer(),
  ContextId: integer(),
  BannerImagePath: text(),
  CanPlay: boolean(),
  EAN: text(),
  ShowCarousel: boolean(),
  Order: integer(),
})

/** A task of the sustainability tree. */
export const BehavioursRec = record({
  EnvSustainabilityId: long(),
  EnvSustainabilityBehaviourID: long(),
  EAN: long(),
  Order: integer(),
  IsCompleted: boolean(),
  CompletedAt: dateTime(),
})

export const Sync_Selective_Gaming_CSRec = record({ Sync_Gaming_Campaigns: rows(Gaming_CampaignsRec) })
/**
 * A task's `EAN` is a `long()` while a campaign's is `text()`, so the two don't compare directly.
 */
export const Sync_Selective_Env_SustainabilityRec = record({ Sync_Env_Sustainability: rows(BehavioursRec) })
