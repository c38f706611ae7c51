import { addMinutes, formatHour, isNullDate, now, type Moment } from '../../runtime/dates'
import { dataAction, doneOnce, serverAction, untilAnswered } from '../../runtime/endpoint'
import { boolean, decimal, integer, list, long, rows, text } from '../../runtime/record'
import {
  BL_CompetitionRec, BL_FixturesRec, BL_MatchWeekRec, BL_TicketsInfoRec, ReservationRec, VoucherListRec,
} from '../records/SoccerLeague_BL'

const flow = 'Velmora/UI_FootballLeague'
const widgets = 'Velmora_Gaming_CW/FootballLeague'

const game = { GameId: long(), DeviceId: text() }
const fixtures = { GetFixturesList: rows(BL_FixturesRec) }

/** How a game is sold, and whether the cardholder's club gives them a place. */
const memberTicketAt = (screen: string) =>
  serverAction(`${flow}/${screen}`, 'CheckIfUserCanBuyMemberTicket', game,
    { CanBuy: boolean(), IsTicket: boolean(), HasTeamSelector: boolean() })

const main = `${flow}/FootballLeague`
const week = { CompetitionId: integer(), MatchWeekId: integer() }
export const FootballLeague = {
  GetCompetition: dataAction(main, 'GetCompetition', {}, { CompetitionList: list(BL_CompetitionRec) }),
  /** A week that the league wants to be seen. */
  GetExtras: dataAction(main, 'GetExtras', {}, { ExtraItsOn: boolean(), ExtraCompetitionID: integer(), ExtraMatchWeekNumber: integer() }),
  GetMatchWeek: dataAction(main, 'GetMatchWeek', { CompetitionId: integer() },
    { MatchWeekList: list(BL_MatchWeekRec), CurrentMatchWeek: integer() }),
  GetFixtures: dataAction(main, 'GetFixtures', week, fixtures),
  GetCupFixtures: dataAction(main, 'GetCupFixtures', week, { GetCupFixturesList: rows(BL_FixturesRec) }),
  CupHasFinal: dataAction(main, 'CupHasFinal', { CompetitionId: integer() }, { hasFinalGame: boolean() }),
  CheckIfUserCanBuyMemberTicket: memberTicketAt('FootballLeague'),
}

export const FootballLeague_SelectTeam = {
  GetFixtureByID: dataAction(`${flow}/FootballLeague_SelectTeam`, 'GetFixtureByID', game,
    { ...fixtures, HasTicketsReservedToDeviceId: boolean(), Reservation: ReservationRec }),
  CheckIfUserCanBuyMemberTicket: memberTicketAt('FootballLeague_SelectTeam'),
}

const purchaseAt = (screen: string) => ({
  GetFixtures: dataAction(`${flow}/${screen}`, 'GetFixtures', game, {
    ...fixtures,
    /** How many a cardholder may have for the game. */
    VouchersLimit: integer(),
    /** How many the cardholder has bought or reserved, on any phone. */
    VouchersBoughtReserved: integer(),
    NumberOfVouchersReservedToDeviceId: integer(),
    NumberOfVouchersReservedTotal: integer(),
    Reservation: ReservationRec,
    /** The cardholder's club gives them a place that they haven't taken yet. */
    CanBuyMember: boolean(),
  }),
  RemoveReserverdTickets: serverAction(`${flow}/${screen}`, 'RemoveReserverdTickets',
    { GameId: text(), TicketTypeId: integer(), TeamId: integer(), DeviceId: text() }, {}),
})
export type PurchaseCalls = ReturnType<typeof purchaseAt>
export const purchases = {
  FootballLeague_Detail: purchaseAt('FootballLeague_Detail'),
  FootballLeague_Detail_Voucher: purchaseAt('FootballLeague_Detail_Voucher'),
  FootballLeague_Detail_Membership: purchaseAt('FootballLeague_Detail_Membership'),
  FootballLeague_Detail_Membership_Voucher: purchaseAt('FootballLeague_Detail_Membership_Voucher'),
}

/** Whether the cardholder belongs to a club, whose members have something to be told. */
export const Check_ShowPopUpLeague = serverAction(`${flow}/FootballLeague_Detail_Membership`, 'Check_ShowPopUpLeague', {},
  { IsToShowPopup: boolean() })

/** What this phone holds for the game becomes this much, if there is as much. */
export const ReserveVouchers = doneOnce(serverAction(flow, 'ReserveVouchers',
  { ...game, Vouchers: integer(), MemberVouchers: integer(), TeamId: integer() }, {
  Reservation: ReservationRec,
  IsOutOfStock: boolean(),
  /** Fewer were left: those are held. */
  IsNotAllAvailable: boolean(),
  /** The places are apart from each other. */
  IsNotTogether: boolean(),
}))

/** Pays what this phone holds for the game, if that is still the sum that was confirmed. */
export const PayVouchers = doneOnce(serverAction(flow, 'PayVouchers', { ...game, Amount: decimal() }, {
  Success: boolean(),
  /** What was confirmed is no longer held: nothing was charged. */
  IsExpired: boolean(),
  VoucherList: list(VoucherListRec),
}))

export const ActivateElectronicInvoice = untilAnswered(serverAction(`${flow}/FootballLeague_EletronicInvoice`,
  'ActivateElectronicInvoice', {}, { Success: boolean() }))

/** Where only the day is set, its moment is midnight somewhere: no match begins at night. */
export const hasHour = (MatchDate: Moment) => formatHour(MatchDate) >= '06:00'

/** Nobody loses a ticket while the match is on, or was put off and has no new day yet. */
export const isOver = ({ MatchDate }: { MatchDate: Moment }) =>
  !isNullDate(MatchDate) && addMinutes(MatchDate, hasHour(MatchDate) ? 180 : 24 * 60) < now()

export const GetVouchersAndTickets = dataAction(`${flow}/FootballLeague_Vouchers`, 'GetVouchersAndTickets', {},
  { Out_AvailableList: list(BL_TicketsInfoRec), Out_ExpiredList: list(BL_TicketsInfoRec) })
export const GetVouchersByGameId = dataAction(`${flow}/FootballLeague_VouchersDetail`, 'GetVouchersByGameId', { GameId: long() },
  { VoucherList: list(VoucherListRec) })
export const GET_VouchersBarcodeImages = dataAction(`${widgets}/Voucher_Ticket`, 'GET_VouchersBarcodeImages',
  { VoucherList: list(VoucherListRec) }, { Out_Vouchers: list(VoucherListRec) })
