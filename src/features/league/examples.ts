/*
 * Gives one set of sample inputs for each league screen listed, keyed by the screen's name.
 * `satisfies` checks them against `Examples` yet keeps their own types, such as text or number for
 * `GameId`.
 */
import type { Examples } from '../../runtime'

export default {
  FootballLeague_SelectTeam: { GameId: '161' },
  FootballLeague_Detail: { GameId: '162' },
  FootballLeague_Detail_Voucher: { GameId: '153' },
  FootballLeague_Detail_Membership: { GameId: '171' },
  FootballLeague_Detail_Membership_Voucher: { GameId: '151' },
  FootballLeague_AC_Detail: { GameId: '3011' },
  FootballLeague_AC_Detail_Select_SEATS: { GameId: 3011, TeamId: 1, TicketsSelected: 2 },
  FootballLeague_AC_Game_Detail: { GameId: '3011' },
  FootballLeague_LandingPage: { GameId: '141' },
  FootballLeague_TicketsDetail: { CupGameId: '3012' },
  FootballLeague_VouchersDetail: { GameId: '191' },
} satisfies Examples
