/*
 * Reads a game for its landing page, with whether vouchers were bought and whether it has been
 * rated, and sends in a rating.
 */
import { dataAction, serverAction } from '../../runtime/endpoint'
import { boolean, dateTime, list, long } from '../../runtime/record'
import { BL_FixturesRec } from '../records/SoccerLeague_BL'
import { FanExperienceRatingRec } from '../records/SoccerLeague_CS'

const page = 'Velmora/UI_FootballLeague/FootballLeague_LandingPage'
const game = { GameId: long() }

/**
 * CreateRating answers with IsSuccess alone, so a new HasRated takes another call to Has_UserRated
 * for the same GameId.
 */
export const FootballLeague_LandingPage = {
  GetFixtures: dataAction(page, 'GetFixtures', game, { GetFixturesList: list(BL_FixturesRec), HasVouchersBought: boolean() }),
  Has_UserRated: dataAction(page, 'Has_UserRated', game, { HasRated: boolean() }),
  GetCurrDate: dataAction(page, 'GetCurrDate', {}, { CurrDateTime: dateTime() }),
  CreateRating: serverAction(page, 'CreateRating', { Source: FanExperienceRatingRec }, { IsSuccess: boolean() }),
}
