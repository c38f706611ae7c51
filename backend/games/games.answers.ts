/*
 * Answers the app's requests about the prize games: which campaigns run or are over, what a game's
 * page shows, what a play wins, and handing the prize over. Campaigns come from the games' content
 * and are turned into the app's records here; turns, draws and prizes are left to the functions of
 * `./games`. For a game drawn beforehand the order is: fetch the campaign, fetch the awards, which
 * draws the outcome, then receive the award. The wheels and the bottle share one set of handlers,
 * while the slot machine has its own requests.
 */
import * as server from '../../src/contracts/endpoints/games'
import { GamingAwardInfoRec, GamingCampaignRec, GamingCampaignScreensRec, GamingInAppsRec } from '../../src/contracts/records/games'
import { Context, GamingCampaignType } from '../../src/contracts/records/tables'
import { lastDay } from '../programme/dates'
import { answer } from '../runtime/answer'
import { campaignOf, canPlay, draw, gamesOf, playedCampaign, receive, winnerOf } from './games'
import { pastCampaigns, runningCampaigns, termsOf, type Campaign } from './games.content'
import type { Say } from '../runtime/sessions'

/**
 * The fields that the pages of the different games share. `CampaignCode` is the id on top of a
 * fixed base, so campaign 5 gets 2900000000005; `gamingCampaigns` builds its `EAN` by the same
 * sum, and the two have to stay equal.
 */
export const recordOf = (campaign: Campaign, say: Say) =>
  GamingCampaignRec({
    Id: campaign.id,
    Name: say(campaign.name, campaign.nameInEnglish),
    CampaignCode: 2_900_000_000_000 + campaign.id,
    EndDate: lastDay(campaign.days[1]),
    IsDark: campaign.ground !== undefined,
    IsValidateAge: campaign.isForAdults,
    ...(campaign.isForAdults && {
      AgeValidationText: 'Alguns prémios deste jogo são só para maiores de idade.',
      AgeValidationTextEN: 'Some of this game’s prizes are for adults only.',
    }),
    TermsConditionsText: termsOf(campaign, say),
  })

/**
 * A title without English, such as a brand's name, leaves `Title_EN` undefined.
 */
export const infoOf = ({ info }: Campaign) =>
  GamingInAppsRec({
    Title: info.title,
    Title_EN: info.titleInEnglish,
    Description: info.words,
    Description_EN: info.english,
    ImagePath: info.picture,
  })

const boardOf = ({ board }: Campaign) => (board ? `/art/games/${board}.svg` : '')

// The hub's list. A campaign without a place gives an empty array, which `flatMap` drops, so the
// store's wheel (id 8) is missing here although it runs. A `highlight` both marks the game and
// replaces its picture: the lucky wheel shows `wheel-large`, not `wheel`.
answer(server.GetGamingCampaigns2, (_, { account }) => ({
  GamingArea: runningCampaigns().flatMap(
    ({ id, place, name, nameInEnglish, words, english, picture, highlight, colour, days: [, until] }) =>
      place
        ? server.GamingAreaRec({
            GamingCampaignId: id,
            ContextId: Context[place],
            GamingCampaign_IsHighlighted: highlight !== undefined,
            Name: name,
            Name_EN: nameInEnglish,
            Description: words,
            Description_EN: english,
            ImagePath: `/art/games/${highlight ?? picture}.svg`,
            BackgroundColor: colour,
            EndDate: lastDay(until),
            PlayedOn: gamesOf(account).Played[id],
          })
        : [],
  ),
}))
answer(server.GetActiveGamingCampaigns, (_, { say }) => ({
  List: runningCampaigns().map(campaign => ({ GamingCampaign: recordOf(campaign, say) })),
}))
answer(server.GetGamingHistoricalCampaigns, (_, { say }) => ({
  List: pastCampaigns().map(({ name, nameInEnglish, picture, end, words, english }) => ({
    GamingHistoricalCampaign: {
      ImagePath: `/art/games/${picture}.svg`,
      Title: say(name, nameInEnglish),
      Subtitle: `Terminou a ${end}`,
      Subtitle_EN: `Ended on ${end}`,
      Description: words,
      Description_EN: english,
    },
  })),
}))

/** A game whose outcome is drawn before it is played. */
function answerGame(game: server.DrawnGame, type: keyof typeof GamingCampaignType) {
  // A campaign that isn't found gives an empty answer, not an error.
  answer(game.GetGamingCampaign, ({ GamingCampaignId }, { account, say }) => {
    const campaign = campaignOf(type, GamingCampaignId)
    return campaign
      ? { GamingCampaign: [recordOf(campaign, say)], GamingAppInfo: [infoOf(campaign)], UserCanPlay: canPlay(account, campaign) }
      : {}
  })
  // Sends all places of the board along with the one that was drawn. `CustomId` is the place in
  // `awards`, from 1: on the wheel `again` stands fourth, so 4 is marked as a new turn. Inside the
  // `map`, `award` is the place's own and hides the drawn one. When nothing could be drawn the
  // places are still sent, but without a winner and with `WithAwards` false.
  answer(game.GetGamingAwards, ({ GamingCampaignId }, { account }) => {
    const campaign = campaignOf(type, GamingCampaignId)
    if (!campaign) return { HasOngoingCampaign: false, WithAwards: false }
    const award = draw(account, campaign)
    return {
      GamingAwards: {
        GamingAwardsInfo: campaign.awards.map((award, at) =>
          GamingAwardInfoRec({ CustomId: at + 1, IsSpinAgain: award === 'again', IsNoReward: award === 'nothing' }),
        ),
        GamingAwardWinner: award && winnerOf(campaign, award),
      },
      ImagePath: boardOf(campaign),
      WithAwards: award !== undefined,
    }
  })
  // Looks the campaign up with `playedCampaign`, where the handlers above use `campaignOf`. For a
  // game for adults the phone has to send `IsOver18`; without it the answer is empty and `receive`
  // isn't called.
  answer(game.ReceiveAward, ({ GamingCampaignId, IsOver18 }, { account }) => {
    const campaign = playedCampaign(type, GamingCampaignId)
    return campaign && (IsOver18 || !campaign.isForAdults) ? receive(account, campaign) : {}
  })
}
// The second argument decides which campaigns a game's requests can reach. Both wheels run at
// once, so swapped types would answer with the other's campaign.
answerGame(server.Roulette, 'rouletteEAN')
answerGame(server.Roulette_QRCode, 'rouletteQRCode')
answerGame(server.SpinDaBottle, 'spinDaBottle')

/**
 * The page of a game that can't be played now. The request brings no id, so the campaign is found
 * by type alone. The slot machine gets its `ground` as background and no picture, as it has no
 * `asleep`; the bottle has no `ground` and falls back to its `colour`, with `bottle-night` as
 * picture.
 */
function answerResting({ GetCampaign }: typeof server.SpinDaBottle_NoPlays, type: keyof typeof GamingCampaignType) {
  answer(GetCampaign, (_, { say }) => {
    const campaign = campaignOf(type)
    return campaign
      ? {
          GamingCampaign: recordOf(campaign, say),
          GamingAppInfo: infoOf(campaign),
          Screen: GamingCampaignScreensRec({
            BackgroundColor: campaign.ground ?? campaign.colour,
            ImagePath: campaign.asleep && `/art/games/${campaign.asleep}.svg`,
          }),
        }
      : {}
  })
}
answerResting(server.SpinDaBottle_NoPlays, 'spinDaBottle')
answerResting(server.SlotMachine_NoPlays, 'slotMachine')

// With no campaign the list is empty but present, unlike the bare `{}` of the other answers.
answer(server.GetActiveSlotCampaign, (_, { account, say }) => {
  const campaign = campaignOf('slotMachine')
  return { List: campaign ? [{ GamingCampaign: recordOf(campaign, say), CanPlay: canPlay(account, campaign) }] : [] }
})
// Draws as `answerGame` does, but sends only the winner and not the places of the board. `award`
// is undefined when there was nothing to draw; then `WinnerPrize` is too, and `WithAwards` is
// false.
answer(server.GetSlotMachineCampaign, (_, { account, say }) => {
  const campaign = campaignOf('slotMachine')
  if (!campaign) return {}
  const award = draw(account, campaign)
  return {
    GamingCampaign: recordOf(campaign, say),
    GamingAppInfo: infoOf(campaign),
    WinnerPrize: award && winnerOf(campaign, award),
    ImagePath: boardOf(campaign),
    WithAwards: award !== undefined,
  }
})
// The type is checked twice: the campaign has to be one of the slot machine's, and the type id
// sent with it has to say so too.
answer(server.RedeemAwardWithVoucher, ({ GamingCampaignId, GamingCampaignTypeId }, { account }) => {
  const campaign = playedCampaign('slotMachine', GamingCampaignId)
  return campaign && GamingCampaignTypeId === GamingCampaignType.slotMachine ? receive(account, campaign) : {}
})
