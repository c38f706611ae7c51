/*
 * Answers the calls of the scratch card and of two further games that are played as cards of the
 * same kind. Opening a card draws its award through `draw`, which keeps it standing, and the later
 * call to receive it pays it out and uses up the day's play. One function registers both calls for
 * each of the three games, so a change in it reaches them all.
 */
import * as server from '../../src/contracts/endpoints/scratch'
import { GamingCampaignScreensRec } from '../../src/contracts/records/games'
import { lastDay } from '../programme/dates'
import type { Long } from '../../src/runtime/numbers'
import { answer } from '../runtime/answer'
import { campaignOf, canPlay, draw, playedCampaign, receive, winnerOf } from './games'
import type { Campaign } from './games.content'
import { infoOf, recordOf } from './games.answers'

/**
 * The `&&` passes a missing background on as it is, instead of building a path out of it.
 */
const screenOf = ({ colour, background }: Campaign) =>
  GamingCampaignScreensRec({ BackgroundColor: colour, ImagePath_ScratchBackground: background && `/art/games/${background}.svg` })

answer(server.GetCampaign, ({ GamingCampaignId }, { account, say }) => {
  const campaign = campaignOf('scratchCard', GamingCampaignId)
  return campaign
    ? {
        Out_Campaign: recordOf(campaign, say),
        Out_TimeFrame: { Id: campaign.id, EndDate: lastDay(campaign.days[1]) },
        Out_ScreenMain: screenOf(campaign),
        Out_NrPlays: Number(canPlay(account, campaign)),
        NoAwardsToPlay: !campaign.awards.length,
      }
    : {}
})

/** `own` is the one campaign of a game that has its own card. */
function answerCard(card: server.ScratchCardCalls, own?: Long) {
  // For a game with its own card the id that the phone sends is ignored in favour of `own`.
  answer(card.GetCampaignInfoAndWinnerAward, ({ GamingCampaignId }, { account, say }) => {
    const campaign = campaignOf('scratchCard', own ?? GamingCampaignId)
    if (!campaign) return {}
    // Drawing doesn't touch `Played`, so `UserCanPlay` below is still true after it. Opening the
    // card again shows the same award, unless that was another turn. Once the day's play is used
    // up, or with no awards, the winner is undefined.
    const award = draw(account, campaign)
    return {
      GamingAwards: { GamingAwardsInfo: [], GamingAwardWinner: award && winnerOf(campaign, award) },
      GamingCampaign: recordOf(campaign, say),
      GamingInAppInfo: infoOf(campaign),
      HasOngoingCampaign: true,
      UserCanPlay: canPlay(account, campaign),
      Out_ScreenGamePlay: screenOf(campaign),
    }
  })
  answer(card.ReceiveAward, ({ GamingCampaignId, IsOver18 }, { account }) => {
    const campaign = playedCampaign('scratchCard', own ?? GamingCampaignId)
    // Whoever isn't confirmed as over 18 gets an empty answer for an adults' campaign. `receive`
    // isn't called then, so the award stays drawn and can be received later.
    return campaign && (IsOver18 || !campaign.isForAdults) ? receive(account, campaign) : {}
  })
}
answerCard(server.ScratchCard_GamePlay)
// The number has to be the id of a campaign of type `scratchCard`; with any other, `campaignOf`
// finds nothing and the card answers with an empty object.
answerCard(server.LuckyCard, 10)
answerCard(server.HatTrick, 11)
