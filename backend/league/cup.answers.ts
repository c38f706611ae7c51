/*
 * Connects the cup's requests to the carts and tickets of an account. Where a request carries a
 * GameId, cupGameOf turns it into a game first, and an id that is unknown or of a league game
 * gives no game to work on. A purchase runs from PutInCart over the checkout, which shows the cart
 * and names the holders, to PayTickets, which turns the cart into tickets. A cart is found by
 * account, game and DeviceId together, so two phones of one cardholder have separate carts.
 */
import * as server from '../../src/contracts/endpoints/cup'
import { CupGamesBlackListRec } from '../../src/contracts/records/SoccerLeague_CS'
import { answer } from '../runtime/answer'
import { qrCode } from '../runtime/barcode'
import type { Account } from '../runtime/cardholder'
import { fixture, gameOf, limitOf, secondsLeft } from './league'
import {
  cartOf,
  cupGameOf,
  cupOf,
  emptyCart,
  nameHolders,
  payCart,
  priceOf,
  putInCart,
  removeTicket,
  rowsOf,
  sectorsOf,
  ticketOf,
  ticketsReservedBy,
  ticketsTakenBy,
  usedOf,
} from './cup'
import { allows } from '../runtime/limits'
import { clubMembers, teamName, type Game } from './league.content'

const { Checkout } = server
/**
 * Places in carts count as well as tickets paid for: one bought and two in a cart make three.
 */
const allowance = (account: Account, game: Game) => ({
  VouchersLimit: limitOf(game),
  VouchersBoughtReserved: ticketsTakenBy(account, game),
})

// HasTicketsReservedToDeviceId looks at the asking phone alone, while the total covers the carts
// on all phones of the account.
answer(server.GetCupFixtureByID, ({ GameId, DeviceId }, { account }) => {
  const game = cupGameOf(GameId)
  return game
    ? {
        GetFixturesList: [fixture(game)],
        ...allowance(account, game),
        HasTicketsReservedToDeviceId: cartOf(account, game, DeviceId) !== undefined,
        NumberOfTicketsReservedTotal: ticketsReservedBy(account, game),
      }
    : {}
})

answer(server.Get_CupGameTeam, ({ GameId, TeamId }) => {
  const game = cupGameOf(GameId)
  if (!game) return {}
  const { TeamHomeLabel, TeamAwayLabel } = fixture(game)
  return {
    CupGameTeam: {
      CupGamesTeamTicket: { Id: TeamId },
      Team: { Id: TeamId, Label: teamName(TeamId) ?? '' },
      CupGames: { Id: game.id, Label: `${TeamHomeLabel} – ${TeamAwayLabel}` },
    },
  }
})

answer(server.GetTicketsFromSector, ({ GameId, TeamId }, { account }) => {
  const game = cupGameOf(GameId)
  return game ? { ...allowance(account, game), CupGameSector: sectorsOf(game, TeamId) } : {}
})

// Without a game the answer is the same as for a full sector, so the phone has one refusal to
// handle.
answer(server.PutInCart, ({ GameId, ...wish }, { account }) => {
  const game = cupGameOf(GameId)
  return game ? putInCart(account, game, wish) : { IsOutOfStock: true }
})

answer(Checkout.GetFixtures, ({ GameId, DeviceId }, { account }) => {
  const game = cupGameOf(GameId),
    cart = game && cartOf(account, game, DeviceId)
  if (!game) return {}
  // Spreading a missing cart adds nothing: a phone whose time ran out gets the fixture without
  // rows, seconds or amount.
  return {
    GetFixturesList: [fixture(game)],
    ...(cart && {
      CupGameTicketList: rowsOf(cart),
      TeamId: cart.TeamId,
      Sector: cart.Sector,
      SecondsLeft: secondsLeft(cart),
      Amount: priceOf(cart),
    }),
  }
})

/** Whoever could try numbers without end would find out who goes to the game. */
const mayAsk = ({ CardNumber }: Account) => allows(`holders named by ${CardNumber}`, 200, 60)

answer(Checkout.CheckCCInUse, ({ GameId, Typed }, { account }) => {
  const game = cupGameOf(GameId)
  // The limit is asked before any number is compared, and for an unknown game too, so each request
  // counts.
  if (!mayAsk(account)) throw Object.assign(new Error('Too many numbers were asked about'), { statusCode: 429 })
  return { CupBlackList: game ? usedOf(game, Typed).map(ClientId => CupGamesBlackListRec({ ClientId })) : [] }
})

answer(Checkout.GetDocId, (_, { account }) => {
  const Doc_Id = clubMembers[account.CardNumber]?.document
  // Somebody who is not in clubMembers gets no document and IsSuccess false.
  return { Doc_Id, IsSuccess: Doc_Id !== undefined }
})

answer(Checkout.UpdateTicketCart, ({ GameId, DeviceId, BL_CupGameTicket }, { account }) => {
  const game = cupGameOf(GameId)
  // The order matters. An unknown game does not use up the limit, and the limit comes before
  // nameHolders because a refusal there can also tell that a document already has a ticket.
  return { IsSuccess: game !== undefined && mayAsk(account) && nameHolders(account, game, DeviceId, BL_CupGameTicket) }
})

answer(Checkout.DeleteSelectedTicket, ({ CupGamesTicketsId }, { account }) => ({
  IsSuccess: removeTicket(account, Number(CupGamesTicketsId)),
}))

answer(Checkout.EmptyCart, ({ GameId, DeviceId }, { account }) => {
  const game = cupGameOf(GameId)
  // Emptying a cart that is already gone changes nothing and gets the same answer.
  if (game) emptyCart(account, game, DeviceId)
  return {}
})

// The whole caller is handed on, not just the account, because the payment needs it.
answer(server.PayTickets, ({ GameId, ...confirmed }, caller) => {
  const game = cupGameOf(GameId)
  return game ? payCart(caller, game, confirmed) : {}
})

answer(server.GetTicketsByGameId, ({ CupGameId }, { account }) => ({
  TicketList: cupOf(account)
    .Tickets.filter(({ GameId }) => GameId === Number(CupGameId))
    .map(ticket => ticketOf(ticket)),
}))

answer(server.GET_TicketQrCode, async ({ TicketList }, { account }) => {
  // The search starts from the account's own tickets and not from the list sent, so an id of
  // somebody else's ticket finds nothing.
  const own = cupOf(account).Tickets.filter(({ Id }) => TicketList.some(ticket => ticket.Id === Id))
  const games = [...new Set(own.map(({ GameId }) => gameOf(GameId)))]
  return {
    Out_Tickets: await Promise.all(
      own.map(async ticket => ({
        ...ticketOf(ticket),
        QrCodeImage: Buffer.from(await qrCode(ticket.Code)).toString('base64'),
      })),
    ),
    Out_CupGames: games.flatMap(game => (game ? [fixture(game)] : [])),
  }
})
