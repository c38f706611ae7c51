import { dataAction, doneOnce, serverAction } from '../../runtime/endpoint'
import { boolean, decimal, integer, list, long, text } from '../../runtime/record'
import { GamingAwardRec, GamingCampaignRec, MemoryGame_FunModeRec, MG_Ranking_With_SelfeRec } from '../records/games'
import { playEnd } from './games'

const screen = 'Velmora/UI_Gamification/MemoryGame'
const campaign = { GamingCampaignId: long() }

export const GetGamingCampaign = dataAction(screen, 'GetGamingCampaign', campaign, {
  GamingCampaign: list(GamingCampaignRec),
  /** What every card shows while it lies face down. */
  ImageCover: text(),
  /** What there is to find, a pair of each. */
  ImageList: list(text()),
})
/** The best one first. */
export const GetAwards = dataAction(screen, 'GetAwards', campaign, { GamingAward: list(GamingAwardRec) })
export const GetFunMode = dataAction(screen, 'GetFunMode', campaign, { FunModeList: list(MemoryGame_FunModeRec) })
export const Get_Ranking = dataAction(screen, 'Get_Ranking', campaign,
  { SelfRanking: MG_Ranking_With_SelfeRec, Ranking: list(MG_Ranking_With_SelfeRec) })

/** Ends the day's play with the prize that its result has won. */
export const MG_RedeemAward = doneOnce(serverAction(screen, 'MG_RedeemAward', { ...campaign, AwardGuid: text() }, playEnd))
/** For a result that wins nothing: there is a second try, unless this was it. */
export const MG_RedeemAward_TryAgain = doneOnce(serverAction(screen, 'MG_RedeemAward_TryAgain',
  { ...campaign, AwardGuid: text(), NoAwardGuid: text() }, { Success: boolean(), AllreadyPlay: boolean() }))
/** `Time` in seconds. */
export const CreateUpdateMemoryGame_Rank = serverAction(screen, 'CreateUpdateMemoryGame_Rank',
  { Plays: integer(), Time: decimal(), ...campaign }, { Success: boolean(), ErrorMessage: text() })
