/*
 * Declares the calls that lead from a cup game to its tickets: look the game up, choose a team and
 * sector, fill the phone's cart, check and pay it, then show the tickets. The cart belongs to a
 * game and a device, so the same GameId and DeviceId must go along from PutInCart to PayTickets.
 * PutInCart comes first, since the checkout calls read, change, empty or pay what it has set.
 */
import { dataAction, doneOnce, serverAction, untilAnswered } from '../../runtime/endpoint'
import { boolean, decimal, integer, list, long, text } from '../../runtime/record'
import { BL_FixturesRec, TicketListRec } from '../records/SoccerLeague_BL'
import {
  BL_CupGameTicketRec, CupGameSectorRec, CupGamesBlackListRec, CupGamesTeamTicketTeamCupGamesRecord,
} from '../records/SoccerLeague_CS'

const flow = 'Velmora/UI_FootballLeague'
/**
 * Spread into the input of each call that concerns this phone's cart as a whole, so a field added
 * here is sent by all of them.
 */
const game = { GameId: long(), DeviceId: text() }
/**
 * Both numbers come together because neither is enough alone: with a limit of 4 and 3 bought or
 * reserved, one more can be taken.
 */
const allowance = { VouchersLimit: integer(), VouchersBoughtReserved: integer() }

export const GetCupFixtureByID = dataAction(`${flow}/FootballLeague_AC_Detail`, 'GetCupFixtureByID', game,
  { GetFixturesList: list(BL_FixturesRec), ...allowance, HasTicketsReservedToDeviceId: boolean(), NumberOfTicketsReservedTotal: integer() })

const sectors = `${flow}/FootballLeague_AC_Detail_Select_SEATS`
/**
 * Seats are asked for by team, so another TeamId needs another GetTicketsFromSector.
 */
const side = { GameId: long(), TeamId: integer() }
export const Get_CupGameTeam = dataAction(sectors, 'Get_CupGameTeam', side, { CupGameTeam: CupGamesTeamTicketTeamCupGamesRecord })
export const GetTicketsFromSector = dataAction(sectors, 'GetTicketsFromSector', side,
  { ...allowance, CupGameSector: list(CupGameSectorRec) })
/** The phone's cart for the game becomes this: so many places side by side, if there are as many. */
export const PutInCart = doneOnce(serverAction(sectors, 'PutInCart', { ...game, TeamId: integer(), Sector: integer(), Tickets: integer() },
  { Success: boolean(), IsOutOfStock: boolean() }))

const checkout = `${flow}/FootballLeague_AC_Game_Detail`
/**
 * GetFixtures gives the cart's Amount, and PayTickets takes the confirmed sum back. Read it again
 * after a ticket is deleted: two tickets at 10 make 20, and 20 no longer matches once one is gone.
 * DeleteSelectedTicket takes CupGameId as text, while GameId is a long elsewhere.
 */
export const Checkout = {
  GetFixtures: dataAction(checkout, 'GetFixtures', game, {
    GetFixturesList: list(BL_FixturesRec),
    CupGameTicketList: list(BL_CupGameTicketRec),
    TeamId: integer(),
    Sector: integer(),
    Amount: decimal(),
    SecondsLeft: integer(),
  }),
  /** Of the numbers that were typed, those that hold a ticket for the game already. */
  CheckCCInUse: dataAction(checkout, 'CheckCCInUse', { GameId: long(), Typed: list(text()) }, { CupBlackList: list(CupGamesBlackListRec) }),
  GetDocId: dataAction(checkout, 'GetDocId', {}, { Doc_Id: text(), IsSuccess: boolean(true) }),
  UpdateTicketCart: serverAction(checkout, 'UpdateTicketCart',
    { ...game, BL_CupGameTicket: list(BL_CupGameTicketRec) }, { IsSuccess: boolean() }),
  DeleteSelectedTicket: untilAnswered(serverAction(checkout, 'DeleteSelectedTicket',
    { CupGamesTicketsId: long(), CupGameId: text() }, { IsSuccess: boolean() })),
  EmptyCart: serverAction(checkout, 'EmptyCart', game, {}),
}
/** Pays what is in the phone's cart, if that is still the sum that was confirmed. */
export const PayTickets = doneOnce(serverAction(checkout, 'PayTickets', { ...game, Amount: decimal() },
  { Success: boolean(), IsExpired: boolean(), TicketList: list(TicketListRec) }))

export const GetTicketsByGameId = dataAction(`${flow}/FootballLeague_TicketsDetail`, 'GetTicketsByGameId', { CupGameId: long() },
  { TicketList: list(TicketListRec) })
/**
 * Takes the same kind of list that GetTicketsByGameId and PayTickets return, so their TicketList
 * can be passed on as it is.
 */
export const GET_TicketQrCode = dataAction('Velmora_Gaming_CW/FootballLeague/CupCarrouselTickets', 'GET_TicketQrCode',
  { TicketList: list(TicketListRec) }, { Out_Tickets: list(TicketListRec), Out_CupGames: list(BL_FixturesRec) })
