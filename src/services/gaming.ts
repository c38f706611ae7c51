/*
 * Keeps the phone's stored gaming campaigns, sustainability data and rating marks up to date, and
 * tells which games can be played. A campaign is found by its id together with its type, for
 * reading as for writing. Writes of campaigns and sustainability data pass through `reported`, so
 * their callers learn of a failure from `IsSuccess`, whereas a rating update that fails rejects.
 */
import type { Sync_Selective_Env_SustainabilityRec, Sync_Selective_Gaming_CSRec } from '../contracts/records/Velmora_Gaming_CS'
import { GamingCampaignType } from '../contracts/records/tables'
import { LocalGamingCampaigns, LocalSustainability } from '../localdb/entities'
import { sql } from '../localdb/query'
import { execute } from '../localdb/write'
import { trace } from '../logging/messageLog'
import type { Long, Of } from '../runtime'
import { GetLocalGamingCampaign, GetLocalGamingCampaignsCanPlays } from './queries'

/** These writes report a failure in place of raising it: no game waits for them. */
async function reported(write: Promise<unknown>) {
  try {
    // The write was started by whoever called; this only waits for its end, so that a rejection
    // lands in the catch below.
    await write
    return { IsSuccess: true, ErrorMessage: '' }
  } catch (error) {
    trace('LocalGamingCampaigns', error)
    return { IsSuccess: false, ErrorMessage: String(error) }
  }
}

/** The games of each kind. Where there are several, screens go by the first. */
export async function CheckCanPlay_All_GamificationV2() {
  // One read serves all five kinds, and each list keeps its order. A kind without campaigns gives
  // an empty list.
  const campaigns = (await GetLocalGamingCampaignsCanPlays()).map(row => row.LocalGamingCampaigns)
  const of = (kind: keyof typeof GamingCampaignType) =>
    campaigns.filter(campaign => campaign.GamingCampaignTypeId === GamingCampaignType[kind])
  return {
    Out_CanPlayRoulette: of('rouletteEAN'),
    Out_CanPlayScratch: of('scratchCard'),
    Out_CanPlaySlotMachine: of('slotMachine'),
    Out_CanPlaySpinDaBottle: of('spinDaBottle'),
    Out_CanPlayMemoryGame: of('memoryGame'),
  }
}

export const CheckCanPlay_ByGamingCampaignId = async (GamingCampaignId: Long, GamingCampaignTypeId: number) => ({
  CanPlay: (await GetLocalGamingCampaign.first(GamingCampaignId, GamingCampaignTypeId)).LocalGamingCampaigns.CanPlay,
})

/** Holds until the back end says otherwise. */
export const SetCanPlay_LocalGamingCampaign = async (GamingCampaignId: Long, GamingCampaignTypeId: number, CanPlay: boolean) => {
  // This read stands outside `reported`: if it fails, the caller gets a rejection and no
  // `IsSuccess`, and nothing is written.
  const { Id } = (await GetLocalGamingCampaign.first(GamingCampaignId, GamingCampaignTypeId)).LocalGamingCampaigns
  // A synchronisation may number the rows anew meanwhile.
  return {
    Id,
    ...(await reported(
      execute(sql`
    update LocalGamingCampaigns set CanPlay = ${CanPlay} where GamingCampaignId = ${GamingCampaignId}
    and GamingCampaignTypeId = ${GamingCampaignTypeId}`),
    )),
  }
}

export const CreateOrUpdateAll_LocalGamingCampaigns = ({ Sync_Gaming_Campaigns }: Of<typeof Sync_Selective_Gaming_CSRec>) =>
  reported(LocalGamingCampaigns.replaceAll(Sync_Gaming_Campaigns))

export const CreateOrUpdateAll_LocalEnvSustainability = ({ Sync_Env_Sustainability }: Of<typeof Sync_Selective_Env_SustainabilityRec>) =>
  reported(LocalSustainability.replaceAll(Sync_Env_Sustainability))

/** Nobody is asked twice. */
export const CampaignRating_SetRated = (LocalRatingid: Long) =>
  execute(sql`update LocalCampaignRating set IsRated = true where Id = ${LocalRatingid}`)
