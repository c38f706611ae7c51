import { dataAction, doneOnce } from '../../runtime/endpoint'
import { boolean, integer, long } from '../../runtime/record'
import {
  GamingAwardsGetRec, GamingCampaignRec, GamingCampaignScreensRec, GamingCampaignTimeFrameRec, GamingInAppsRec,
} from '../records/games'
import { ifSent } from '../records/Velmora_CS'
import { playEnd } from './games'

/** Which campaign it is, how it looks, and what is left to scratch. */
export const GetCampaign = dataAction('Velmora/UI_ScratchCard/ScratchCard_Main', 'GetCampaign', { GamingCampaignId: long() }, {
  Out_Campaign: GamingCampaignRec,
  Out_TimeFrame: GamingCampaignTimeFrameRec,
  Out_ScreenMain: GamingCampaignScreensRec,
  Out_NrPlays: integer(),
  NoAwardsToPlay: boolean(),
})

/** A card whose award is drawn before it is shown, and stands until it is received. */
const scratchCard = (screen: string) => ({
  GetCampaignInfoAndWinnerAward: dataAction(screen, 'GetCampaignInfoAndWinnerAward', { GamingCampaignId: long() }, {
    GamingAwards: GamingAwardsGetRec,
    GamingCampaign: GamingCampaignRec,
    GamingInAppInfo: GamingInAppsRec,
    HasOngoingCampaign: boolean(),
    /** Where it isn't said, what is drawn tells, and until then the phone's own row of the campaign. */
    UserCanPlay: ifSent(boolean()),
    Out_ScreenGamePlay: GamingCampaignScreensRec,
  }),
  /** Ends the play, and gives the coupon if one was won. */
  ReceiveAward: doneOnce(dataAction(screen, 'ReceiveAward', { GamingCampaignId: long(), IsOver18: boolean() }, playEnd)),
})
export type ScratchCardCalls = ReturnType<typeof scratchCard>

export const ScratchCard_GamePlay = scratchCard('Velmora/UI_ScratchCard/ScratchCard_GamePlay')
export const LuckyCard = scratchCard('Velmora/UI_Gamification/LuckyCard')
export const HatTrick = scratchCard('Velmora/UI_Gamification/HatTrick')
