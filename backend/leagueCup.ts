/*
 * Sells cup tickets to named holders, with a cart per phone that keeps places for a while. A sale
 * runs from putInCart through nameHolders to payCart, which turns the cart's rows into numbered
 * seats and stored tickets. Carts and tickets are kept by account, yet places and used documents
 * are counted over all accounts, so one cardholder's cart lowers what the others can get. No timer
 * clears a cart when its time is up: it merely stops counting, and the next emptyCart for that
 * account drops it.
 */
import { randomUUID } from 'node:crypto'
import { isDocumentNumber, isHolderName, plainNumber } from '../src/contracts/identityNumber'
import { TicketListRec } from '../src/contracts/records/SoccerLeague_BL'
import { BL_CupGameTicketRec, CupGameSectorRec } from '../src/contracts/records/SoccerLeague_CS'
import { addMinutes, dayOf, formatHour, now, type Moment } from '../src/runtime/dates'
import type { Of } from '../src/runtime/record'
import { accountPart } from './accountPart'
import type { Account } from './cardholder'
import { gameOf, isOnSale, patience, vouchersLimit } from './league'
import { charge } from './payments'
import { clubMembers, kickOffOf, sectors, type Game } from './programme/league'
import { digest, randomDigits } from './secrets'
import { state } from './state'

type Holder = Of<typeof BL_CupGameTicketRec>
interface Cart { GameId: number; DeviceId: string; TeamId: number; Sector: number; Until: Moment; Rows: Holder[] }
/** Of the holder's document only its digest is kept, to know it again. */
interface Ticket { Id: string; GameId: number; Code: string; Name: string; Document: string; Sector: number; Row: string; Seat: number }

/**
 * The number goes through plainNumber first, so two spellings that it makes equal give the same
 * digest. usedOf compares these digests, so after a change here the tickets already stored would
 * no longer match.
 */
const documentOf = (number: string) => digest(`document ${plainNumber(number)}`)

const firstTicket = (Name: string, Seat: number, number: string): Ticket => ({ Id: randomUUID(), GameId: 3012, Code: randomDigits(16), Name, Document: documentOf(number), Sector: 19, Row: 'F', Seat })

export const cupOf = accountPart('cup', ({ Name, CardNumber }) => ({
  Carts: [] as Cart[],
  Tickets: clubMembers[CardNumber] ? [firstTicket(Name, 23, clubMembers[CardNumber].document), firstTicket('Rui Sá Vasconcelos', 24, '123456789ZX5')] : [],
  LastId: 0,
}))

const everyone = () => state.accounts.map(cupOf)
const isOpen = ({ Until }: Cart) => Until > now()
export const cartOf = (account: Account, { id }: Game, device: string) => cupOf(account).Carts.find(cart => cart.GameId === id && cart.DeviceId === device && isOpen(cart))
const ticketsFor = (game: Game) => everyone().flatMap(({ Tickets }) => Tickets).filter(({ GameId }) => GameId === game.id)

export const ticketsTakenBy = (account: Account, { id }: Game) => {
  const { Carts, Tickets } = cupOf(account)
  return Tickets.filter(({ GameId }) => GameId === id).length + Carts.filter(cart => cart.GameId === id && isOpen(cart)).reduce((sum, { Rows }) => sum + Rows.length, 0)
}

function placesLeft(game: Game, sector: number) {
  const inCarts = everyone().flatMap(({ Carts }) => Carts).filter(cart => cart.GameId === game.id && cart.Sector === sector && isOpen(cart)).reduce((sum, { Rows }) => sum + Rows.length, 0)
  return (sectors.find(({ number }) => number === sector)?.seats ?? 0) - inCarts - ticketsFor(game).filter(({ Sector }) => Sector === sector).length
}

export const sectorsOf = (game: Game, side: number) => sectors.map(({ number, name, floor, price }) =>
  CupGameSectorRec({ Sector: number, Name: name[0], Name_EN: name[1], Floor: floor[0], Floor_EN: floor[1], Price: price, PlacesLeft: Math.max(0, placesLeft(game, number)), CupTicketTypeId: price, CupGameTeamTicketId: side }))

export function emptyCart(account: Account, { id }: Game, device: string) {
  const cup = cupOf(account)
  cup.Carts = cup.Carts.filter(cart => isOpen(cart) && !(cart.GameId === id && cart.DeviceId === device))
}

export function putInCart(account: Account, game: Game, { DeviceId, TeamId, Sector, Tickets }: { DeviceId: string; TeamId: number; Sector: number; Tickets: number }) {
  // This comes first, or the phone's earlier cart would count against both limits below. A refused
  // request therefore leaves the phone without a cart.
  emptyCart(account, game, DeviceId)
  // With a limit of 4, one ticket bought and two rows in a cart on another phone, the account may
  // take 4 - 3 = 1 more. A sector that isn't in the list has 0 seats and is refused.
  if (!isOnSale(game) || Tickets < 1 || Tickets > Math.min(placesLeft(game, Sector), vouchersLimit - ticketsTakenBy(account, game))) return { IsOutOfStock: true }
  const cup = cupOf(account)
  // Ids count up within the account and don't start again for a new cart, so removeTicket can find
  // a row by its id alone, whatever the game or phone.
  const Rows = Array.from({ length: Tickets }, () => BL_CupGameTicketRec({ TicketId: ++cup.LastId, IsCitizenCard: true }))
  cup.Carts.push({ GameId: game.id, DeviceId, TeamId, Sector, Rows, Until: addMinutes(now(), patience) })
  return { Success: true }
}

export const priceOf = ({ Sector, Rows }: Cart) => Rows.length * (sectors.find(({ number }) => number === Sector)?.price ?? 0)

/** Of these numbers, those that hold a ticket for the game. Nobody learns any other. */
export const usedOf = (game: Game, typed: string[]) => {
  const used = new Set(ticketsFor(game).map(({ Document }) => Document))
  return typed.slice(0, vouchersLimit).filter(number => used.has(documentOf(number)))
}

/** Every ticket has a holder with a document of their own. */
const isComplete = (game: Game, rows: Holder[]) =>
  rows.length > 0 && rows.every(({ Name, CC, IsCitizenCard }) => isHolderName(Name) && isDocumentNumber(CC, IsCitizenCard))
  && new Set(rows.map(({ CC }) => plainNumber(CC))).size === rows.length && !usedOf(game, rows.map(({ CC }) => CC)).length

export function nameHolders(account: Account, game: Game, device: string, given: Holder[]): boolean {
  const cart = cartOf(account, game, device)
  // Rows are matched by TicketId in the cart's own order. Extra rows in what was given are
  // ignored, one missing row refuses them all, and the cart stays as it was unless everything
  // passes.
  const rows = cart?.Rows.map(({ TicketId }) => given.find(row => row.TicketId === TicketId))
  if (!cart || !rows?.every(row => row !== undefined) || !isComplete(game, rows)) return false
  cart.Rows = rows.map(({ TicketId, Name, CC, IsCitizenCard }) => BL_CupGameTicketRec({ TicketId, Name: Name.trim(), CC: plainNumber(CC), IsCitizenCard, IsNameValid: true, IsCCValid: true }))
  return true
}

export function removeTicket(account: Account, id: number): boolean {
  const cart = cupOf(account).Carts.find(cart => isOpen(cart) && cart.Rows.some(({ TicketId }) => TicketId === id))
  if (!cart) return false
  // Taking out the last row leaves an open cart without rows. It can't be paid, as isComplete
  // wants at least one.
  cart.Rows = cart.Rows.filter(({ TicketId }) => TicketId !== id)
  return true
}

export function payCart(account: Account, game: Game, device: string, locale: string) {
  const cart = cartOf(account, game, device)
  if (!cart) return { IsExpired: true }
  // The holders are checked again because another account may have bought a ticket on one of these
  // documents since they were named. Only a complete cart reaches the charge, and a failed charge
  // leaves the cart open for another try.
  if (!isComplete(game, cart.Rows) || !charge(account, priceOf(cart))) return {}
  emptyCart(account, game, device)
  // Counted before the new tickets are stored, as it is the position of the first of them. Rows
  // have 24 seats: with 23 tickets already in the sector, the next two get row A seat 24 and row B
  // seat 1.
  const first = ticketsFor(game).filter(({ Sector }) => Sector === cart.Sector).length
  const tickets = cart.Rows.map(({ Name, CC }, at): Ticket =>
    ({ Id: randomUUID(), GameId: game.id, Code: randomDigits(16), Name, Document: documentOf(CC), Sector: cart.Sector, Row: String.fromCharCode(65 + Math.floor((first + at) / 24)), Seat: (first + at) % 24 + 1 }))
  cupOf(account).Tickets.push(...tickets)
  return { Success: true, TicketList: tickets.map(ticket => ticketOf(ticket, locale)) }
}

export function ticketOf({ Id, GameId, Code, Name, Sector, Row, Seat }: Ticket, locale: string) {
  const MatchDate = kickOffOf(gameOf(GameId)!)
  // Portuguese weekdays lose their ending, so "segunda-feira" is shown as "Segunda". Names without
  // it, such as "Monday", stay whole.
  const WeekDay = new Intl.DateTimeFormat(locale, { weekday: 'long' }).format(new Date(MatchDate)).replace('-feira', '')
  return TicketListRec({
    Id, CupGameId: String(GameId), Code, Name, Sector: String(Sector), Row, Seat: String(Seat),
    MatchDate_WeekDay: WeekDay.charAt(0).toUpperCase() + WeekDay.slice(1), MatchDate_Day: dayOf(MatchDate), MatchDate_Time: formatHour(MatchDate),
  })
}
