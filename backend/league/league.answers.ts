/*
 * Answers the league's requests: weeks and fixtures, reserving and paying vouchers, and the list
 * of what an account has bought. Most rules about stock and reservations lie in the league module;
 * here ids become games and results take the shape the screens expect. Reservations belong to an
 * account and a phone, so DeviceId travels with them, while bought vouchers belong to the account
 * alone. The overview of purchases joins vouchers with cup tickets, which are kept separately.
 */
import * as server from '../../src/contracts/endpoints/league'
import { BL_TicketsInfoRec } from '../../src/contracts/records/SoccerLeague_BL'
import { answer } from '../runtime/answer'
import { barcode } from '../runtime/barcode'
import type { Account } from '../runtime/cardholder'
import { canBuyAsMember, fixture, leagueOf, limitOf, matchOf, pay, release, reservationOf, reserve, takenBy, voucherOf } from './league'
import { cupOf } from './cup'
import { setPreference } from '../account/preferences'
import { clubMembers, competitionsIn, currentWeek, games, isCup, weeksOf } from './league.content'

const { FootballLeague: main, FootballLeague_SelectTeam: sides } = server

answer(main.GetCompetition, (_, { say }) => ({ CompetitionList: competitionsIn(say) }))
// The extra stays on up to and including week 17. Competition 1 begins with week 15, so it is on
// for three weeks and off from week 18.
answer(main.GetExtras, () => ({ ExtraItsOn: currentWeek(1) <= 17, ExtraCompetitionID: 1, ExtraMatchWeekNumber: 17 }))
answer(main.GetMatchWeek, ({ CompetitionId }) => ({
  MatchWeekList: weeksOf(CompetitionId),
  CurrentMatchWeek: currentWeek(CompetitionId),
}))
/**
 * Both lists of fixtures use this. The account goes along to fixture, so the result can differ
 * from one cardholder to another.
 */
const matches = ({ CompetitionId, MatchWeekId }: { CompetitionId: number; MatchWeekId: number }, account: Account) =>
  games.filter(({ competition, week }) => competition === CompetitionId && week === MatchWeekId).map(game => fixture(game, account))
answer(main.GetFixtures, (week, { account }) => ({ GetFixturesList: matches(week, account) }))
answer(main.GetCupFixtures, (week, { account }) => ({ GetCupFixturesList: matches(week, account) }))
// A final counts only once the calendar has a game in the competition's last week. For the cup
// that is week 302, which has no pairs, so the answer is false.
answer(main.CupHasFinal, ({ CompetitionId }) => ({
  hasFinalGame: games.some(({ competition, week }) => competition === CompetitionId && week === weeksOf(competition).at(-1)?.MatchWeek_Id),
}))

// Two screens ask the same question under endpoints of their own, so both get the same handler.
for (const { CheckIfUserCanBuyMemberTicket } of [main, sides]) {
  answer(CheckIfUserCanBuyMemberTicket, ({ GameId, DeviceId }, { account }) => {
    const game = matchOf(GameId)
    return game ? { CanBuy: canBuyAsMember(account, game, DeviceId), IsTicket: game.isTicket, HasTeamSelector: game.hasSides } : {}
  })
}

answer(sides.GetFixtureByID, ({ GameId, DeviceId }, { account }) => {
  const game = matchOf(GameId)
  if (!game) return {}
  const Reservation = reservationOf(account, game, DeviceId)
  return {
    GetFixturesList: [fixture(game, account, DeviceId)],
    Reservation,
    HasTicketsReservedToDeviceId: Reservation.Vouchers + Reservation.MemberVouchers > 0,
  }
})

// Each purchase screen has its own pair of endpoints, and a screen added to server.purchases is
// answered here without further code.
for (const { GetFixtures, RemoveReserverdTickets } of Object.values(server.purchases)) {
  answer(GetFixtures, ({ GameId, DeviceId }, { account }) => {
    const game = matchOf(GameId)
    if (!game) return {}
    const Reservation = reservationOf(account, game, DeviceId)
    // What is reserved in total is what is taken less what is bought: with three taken and one of
    // them paid for, two are reserved, on whichever phones.
    return {
      GetFixturesList: [fixture(game, account, DeviceId)],
      VouchersLimit: limitOf(game),
      VouchersBoughtReserved: takenBy(account, game),
      NumberOfVouchersReservedToDeviceId: Reservation.Vouchers + Reservation.MemberVouchers,
      NumberOfVouchersReservedTotal: takenBy(account, game) - leagueOf(account).Bought.filter(row => row.GameId === game.id).length,
      Reservation,
      CanBuyMember: canBuyAsMember(account, game, DeviceId),
    }
  })
  answer(RemoveReserverdTickets, ({ GameId, DeviceId }, { account }) => {
    const game = matchOf(GameId)
    // Nothing to release is no error, and the answer is the same.
    if (game) release(account, game, DeviceId)
    return {}
  })
}

// Only cardholders listed as club members are shown the popup.
answer(server.Check_ShowPopUpLeague, (_, { account }) => ({ IsToShowPopup: account.CardNumber in clubMembers }))

answer(server.ReserveVouchers, ({ GameId, DeviceId, ...wish }, { account }) => {
  const game = matchOf(GameId)
  // An unknown game is refused like one that is sold out.
  return game ? reserve(account, game, DeviceId, wish) : { IsOutOfStock: true }
})

answer(server.PayVouchers, ({ GameId, ...confirmed }, caller) => {
  const game = matchOf(GameId)
  return game ? pay(caller, game, confirmed) : {}
})

answer(server.ActivateElectronicInvoice, (_, { account }) => {
  setPreference(account, 'IsElectronicInvoiceOn', true)
  return { Success: true }
})

answer(server.GetVouchersAndTickets, (_, { account }) => {
  // Vouchers and tickets differ in shape, but both have a GameId, and that is all the rows below
  // use of them.
  const all = [...leagueOf(account).Bought, ...cupOf(account).Tickets]
  const rows = games
    .filter(({ id }) => all.some(({ GameId }) => GameId === id))
    .map(game => {
      const { TeamHomeLabel, TeamHomeImage, TeamAwayLabel, TeamAwayImage, MatchDate, Stadium, IsTicket } = fixture(game)
      // This is there for each game, because each week in the calendar is also listed among its
      // competition's weeks. A week added to only one of the two would break this.
      const week = weeksOf(game.competition).find(({ MatchWeek_Id }) => MatchWeek_Id === game.week)!
      const IsCup = isCup(game)
      // A row has either CupGameId or GameId, not both. The id goes out as text, and the quantity
      // counts vouchers and tickets alike.
      return BL_TicketsInfoRec({
        ...(IsCup ? { IsCup, CupGameId: String(game.id) } : { GameId: String(game.id) }),
        IsTicket,
        TeamA: TeamHomeLabel,
        TeamAImage: TeamHomeImage,
        TeamB: TeamAwayLabel,
        TeamBImage: TeamAwayImage,
        MatchDate,
        Stadium,
        MatchWeekPT: week.MatchWeek_Fullname,
        MatchWeekEN: week.MatchWeekFullName_EN,
        Quantity: all.filter(({ GameId }) => GameId === game.id).length,
      })
    })
    .sort((one, other) => one.MatchDate.localeCompare(other.MatchDate))
  // The rows arrive earliest first. Games to come keep that order, while those that are over are
  // turned round, so the latest stands on top.
  return { Out_AvailableList: rows.filter(row => !server.isOver(row)), Out_ExpiredList: rows.filter(server.isOver).reverse() }
})

answer(server.GetVouchersByGameId, ({ GameId }, { account }) => ({
  VoucherList: leagueOf(account)
    .Bought.filter(row => row.GameId === Number(GameId))
    .map(voucherOf),
}))

answer(server.GET_VouchersBarcodeImages, async ({ VoucherList }, { account }) => {
  // Only the account's own vouchers are searched, and an id that is not among them is left out
  // without an error.
  const own = leagueOf(account).Bought.filter(({ Id }) => VoucherList.some(row => row.Id === Id))
  return {
    Out_Vouchers: await Promise.all(
      own.map(async row => ({ ...voucherOf(row), BarcodeImage: Buffer.from(await barcode(row.Code)).toString('base64') })),
    ),
  }
})
