/*
 * Answers the calls of a memory game in which the phone plays and the server decides whether a
 * play may still end. Asking for the awards opens the day's play by noting the day in the state
 * shared with the other games; redeeming an award, or giving up, then closes it through `receive`.
 * A first miss of the day leaves the play open for a second try. Apart from the prizes, the best
 * result of a round is kept and sorted in among fixed players for the ranking.
 */
import * as server from '../../src/contracts/endpoints/memory'
import { GamingAwardRec, MemoryGame_FunModeRec, MG_Ranking_With_SelfeRec } from '../../src/contracts/records/games'
import { today, type Day } from '../../src/runtime/dates'
import type { Long } from '../../src/runtime/numbers'
import { roundPart } from '../runtime/accountPart'
import { answer } from '../runtime/answer'
import type { Account } from '../runtime/cardholder'
import { campaignOf, canPlay, gamesOf, playedCampaign, receive, winnerOf } from './games'
import { roundOf, type Campaign } from './games.content'
import { memoryMessages, memoryPictures, memoryPlayers, memoryTurns } from './memory.content'
import { recordOf } from './games.answers'

const memoryOf = roundPart(
  'memoryGame',
  () => roundOf(campaignOf('memoryGame')),
  () => ({
    /** The day on which a game for the prize won nothing, and could be played once more. */
    Missed: '' as Day,
    Best: undefined as { Plays: number; Time: number } | undefined,
  }),
)

/**
 * An award is known to the phone by its place in the campaign: the first one of campaign 7 is
 * `7-1`. `end` works out the same text again to find it, so reordering the awards changes what an
 * id already handed out stands for.
 */
const guidOf = ({ id }: Campaign, at: number) => `${id}-${at + 1}`
/**
 * The turn limits go by position too: the first three awards get 14, 20 and 30, and an award after
 * those gets `undefined`.
 */
const awardsOf = (campaign: Campaign) =>
  campaign.awards.map((award, at) =>
    GamingAwardRec({ ...winnerOf(campaign, award), Guid: guidOf(campaign, at), MaxFlips: memoryTurns[at] }),
  )

answer(server.GetGamingCampaign, ({ GamingCampaignId }, { say }) => {
  const campaign = campaignOf('memoryGame', GamingCampaignId)
  return campaign ? { GamingCampaign: [recordOf(campaign, say)], ImageCover: '/art/velmora.svg', ImageList: memoryPictures } : {}
})
answer(server.GetAwards, ({ GamingCampaignId }, { account }) => {
  const campaign = campaignOf('memoryGame', GamingCampaignId)
  if (!campaign) return {}
  // Whoever knows what they play for may end the play later.
  if (canPlay(account, campaign)) gamesOf(account).DrawnOn[campaign.id] = today()
  return { GamingAward: awardsOf(campaign) }
})
answer(server.GetFunMode, () => ({ FunModeList: memoryMessages.map(message => MemoryGame_FunModeRec(message)) }))

/** Whether a play that was begun in time hasn't ended yet. */
const isOpen = (account: Account, { id }: Campaign) => {
  const { DrawnOn, Played } = gamesOf(account)
  // Opened on Monday, `DrawnOn` is Monday and `Played` is older or unset, so the play is open.
  // Ending it, even on Tuesday, copies Monday into `Played` and closes it. Tuesday's own play can
  // then still be opened.
  return DrawnOn[id] !== undefined && Played[id] !== DrawnOn[id]
}

/** Ends the play with an award of its own campaign, once. */
function end(account: Account, GamingCampaignId: Long, guid: string, isPrize: boolean) {
  const campaign = playedCampaign('memoryGame', GamingCampaignId)
  // The kind has to match as well as the id: a prize's id finds nothing when it comes in through
  // the call for no award, and the other way round.
  const award = campaign?.awards.find((award, at) => guidOf(campaign, at) === guid && (award !== 'nothing') === isPrize)
  if (!campaign || !award || !isOpen(account, campaign)) return {}
  // `receive` pays out what lies in `Drawn`, so the award has to be put there first. It also sets
  // `Played`, which makes `isOpen` false for a repeated call.
  gamesOf(account).Drawn[campaign.id] = award
  return receive(account, campaign)
}
answer(server.MG_RedeemAward, ({ GamingCampaignId, AwardGuid }, { account }) => end(account, GamingCampaignId, AwardGuid, true))
answer(server.MG_RedeemAward_TryAgain, ({ GamingCampaignId, NoAwardGuid }, { account }) => {
  const memory = memoryOf(account),
    campaign = playedCampaign('memoryGame', GamingCampaignId)
  // The second miss on the same day ends the play for good, with the award for nothing. Without an
  // open play `end` returns an empty object, and `Success` is then undefined.
  if (!campaign || !isOpen(account, campaign) || memory.Missed === today())
    return { Success: end(account, GamingCampaignId, NoAwardGuid, false).Success, AllreadyPlay: true }
  // Only the miss is noted here. `Played` stays as it was, so the play is still open and a prize
  // can be redeemed after the second try.
  memory.Missed = today()
  return { Success: true }
})

const isBetter = (one: { Plays: number; Time: number }, other: { Plays: number; Time: number }) =>
  one.Plays < other.Plays || (one.Plays === other.Plays && one.Time < other.Time)

answer(server.CreateUpdateMemoryGame_Rank, ({ Plays, Time }, { account }) => {
  // Eight pictures need at least eight turns to be paired, so 7 is refused and 8 is accepted.
  if (Plays < memoryPictures.length || Time < 0) return { ErrorMessage: 'Nobody plays like that' }
  const memory = memoryOf(account)
  // A result equal to the best one in both turns and time doesn't replace it.
  if (!memory.Best || isBetter({ Plays, Time }, memory.Best)) memory.Best = { Plays, Time }
  return { Success: true }
})
answer(server.Get_Ranking, (_, { account }) => {
  const { Best } = memoryOf(account)
  // The spread makes a new array, so sorting doesn't reorder the shared `memoryPlayers`. A best of
  // 13 turns in 50 comes before the 13 in 52 and after the 12 in 41, which is position 3.
  const players = [...memoryPlayers, ...(Best ? [{ Name: account.UserName, ...Best, IsSelf: true }] : [])]
  const Ranking = players
    .sort((one, other) => (isBetter(one, other) ? -1 : 1))
    .map((player, at) => MG_Ranking_With_SelfeRec({ ...player, Position: at + 1 }))
  // Without a result handed in there is no row of one's own, and `SelfRanking` is undefined.
  return { Ranking, SelfRanking: Ranking.find(({ IsSelf }) => IsSelf) }
})
