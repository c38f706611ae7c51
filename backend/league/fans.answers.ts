/*
 * Serves the page for fans of a game: its fixture, the ratings, and the list of games the phone
 * synchronises. They share one condition, hasPlace: whoever has a league voucher or a cup ticket
 * for a game may rate it and finds it in the list. Ratings are kept per account and season, by
 * game id.
 */
import { FootballLeague_LandingPage as page } from '../../src/contracts/endpoints/fans'
import { Sync_Selective } from '../../src/contracts/endpoints/sync'
import { longestMessage } from '../../src/contracts/limits'
import { Sync_SoccerLeaguePurchaseGamesRec } from '../../src/contracts/records/SoccerLeague_CS'
import { now } from '../../src/runtime/dates'
import { roundPart } from '../runtime/accountPart'
import { answer } from '../runtime/answer'
import type { Account } from '../runtime/cardholder'
import { addTo } from '../runtime/dataSets'
import { switches } from '../development/switches'
import { fixture, gameOf, leagueOf } from './league'
import { cupOf } from './cup'
import { games, seasonNow, type Game } from './league.content'

const fansOf = roundPart('fans', seasonNow, () => ({ Rated: {} as Record<string, { Rating: number; Comment: string }> }))

/**
 * Carts do not count, only what has been paid for.
 */
const hasPlace = (account: Account, { id }: Game) =>
  [...leagueOf(account).Bought, ...cupOf(account).Tickets].some(({ GameId }) => GameId === id)

answer(page.GetFixtures, ({ GameId }, { account }) => {
  const game = gameOf(GameId)
  return game ? { GetFixturesList: [fixture(game)], HasVouchersBought: hasPlace(account, game) } : {}
})
// The id becomes text because the keys of Rated are text.
answer(page.Has_UserRated, ({ GameId }, { account }) => ({ HasRated: String(GameId) in fansOf(account).Rated }))
answer(page.GetCurrDate, () => ({ CurrDateTime: now() }))

answer(page.CreateRating, ({ Source: { GameId, Rating, Comment } }, { account }) => {
  const game = gameOf(GameId)
  // Ratings from 1 to 5 pass, both ends included; a comment may be exactly longestMessage long.
  if (!game || !hasPlace(account, game) || Rating < 1 || Rating > 5 || Comment.length > longestMessage) return { IsSuccess: false }
  // Rating a game again replaces the earlier rating.
  fansOf(account).Rated[game.id] = { Rating, Comment }
  return { IsSuccess: true }
})

addTo(Sync_Selective.outputs, 'league', account => ({
  Sync_SoccerLeaguePurchaseGames: games
    .filter(game => hasPlace(account, game))
    .map(game => {
      const { TeamHomeLabel, TeamHomeImage, TeamAwayLabel, TeamAwayImage, MatchDate } = fixture(game)
      // IsFanEngagementStart needs the match day switch and a kick-off still to come, so it turns
      // false once the game has begun.
      return Sync_SoccerLeaguePurchaseGamesRec({
        Id: game.id,
        GameId: String(game.id),
        GameDate: MatchDate,
        SoccerHomeName: TeamHomeLabel,
        SoccerHomeImage: TeamHomeImage,
        SoccerVisitorName: TeamAwayLabel,
        SoccerVisitorImage: TeamAwayImage,
        IsFanEngagementStart: switches.IsMatchDay && MatchDate > now(),
      })
    }),
}))
