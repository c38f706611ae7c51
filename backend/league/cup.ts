/*
 * Keeps the cup carts and tickets of each account and works out from them what is still for sale.
 * The places left are not stored: they are a sector's seats less the tickets and cart rows of all
 * accounts. putInCart opens a cart, nameHolders gives its places their holders, and payCart turns
 * them into tickets. Carts are reached through cupOf, which first drops those whose time is up, so
 * an old cart neither blocks places nor can be paid.
 */
import { randomUUID } from 'node:crypto'
import { isDocumentNumber, isHolderName, plainNumber } from '../../src/contracts/identityNumber'
import { TicketListRec } from '../../src/contracts/records/SoccerLeague_BL'
import { BL_CupGameTicketRec, CupGameSectorRec } from '../../src/contracts/records/SoccerLeague_CS'
import { addMinutes, now, type Moment } from '../../src/runtime/dates'
import type { Of } from '../../src/runtime/record'
import { roundPart } from '../runtime/accountPart'
import type { Account } from '../runtime/cardholder'
import { isOnSale, patience, vouchersLimit } from './league'
import { payOthers } from '../payments/payments'
import { clubMembers, fixtureOf, games, isCup, seasonNow, sectors, teamName, type Game } from './league.content'
import { fingerprint, randomDigits } from '../runtime/secrets'
import type { Caller } from '../runtime/sessions'
import { state } from '../runtime/state'

type Holder = Of<typeof BL_CupGameTicketRec>
/** Of a holder's document only its fingerprint is kept, to know it again. */
interface Place {
  /**
   * Counted per account, so it tells places apart only within one account.
   */
  TicketId: number
  Name: string
  IsCitizenCard: boolean
  /**
   * Empty until nameHolders has accepted the holders; isComplete refuses to go on while it is.
   */
  Document: string
}
/**
 * There is one for each game and phone of an account, because putInCart takes the earlier one out
 * first.
 */
interface Cart {
  GameId: number
  DeviceId: string
  TeamId: number
  Sector: number
  /**
   * Set when the cart is opened. Naming the holders does not extend it.
   */
  Until: Moment
  Rows: Place[]
}
interface Ticket {
  Id: string
  GameId: number
  Code: string
  Name: string
  Document: string
  /** The team whose supporter the holder is. */
  TeamId: number
  Sector: number
  Row: string
  Seat: number
}

/**
 * What was typed for a place in a cart, for the phone that comes back
 * from the card form. It is never written down, and goes with the cart.
 */
const numbers = new WeakMap<Place, string>()

/**
 * The game's id goes into the fingerprint, so fingerprints are to be compared only within one
 * game. Each number passes through plainNumber first; skipping that for one side would break the
 * comparison.
 */
const documentOf = ({ id }: Pick<Game, 'id'>, number: string) => fingerprint(plainNumber(number), `document for ${id}`)

/**
 * Worked out at the first call and then kept. clubMembers has a single entry, so later calls bring
 * the same document.
 */
let firstDocuments: string[] | undefined
/**
 * Game 3012 is the second pairing of week 301: 301 * 10 + 1 + 1. If the calendar changes, this
 * number has to follow, since the lookup below expects to find a cup game.
 */
const firstTickets = (Name: string, document: string): Ticket[] => {
  firstDocuments ??= [document, '123456789ZX5'].map(number => documentOf({ id: 3012 }, number))
  return [Name, 'Rui Sá Vasconcelos'].map((Name, at) => ({
    Id: randomUUID(),
    GameId: 3012,
    Code: randomDigits(16),
    Name,
    Document: firstDocuments![at]!,
    TeamId: fixtureOf(cupGameOf(3012)!).TeamHomeId,
    Sector: 19,
    Row: 'F',
    Seat: 23 + at,
  }))
}

/** Tickets for the first season's cup are there already. In later ones everybody has what they bought. */
const cup = roundPart('cup', seasonNow, ({ Name, CardNumber }, season) => ({
  Carts: [] as Cart[],
  Tickets: clubMembers[CardNumber] && season === 0 ? firstTickets(Name, clubMembers[CardNumber].document) : [],
  LastId: 0,
}))

/** A cart that ran out leaves nothing behind. */
export function cupOf(account: Account) {
  const own = cup(account),
    open = own.Carts.filter(({ Until }) => Until > now())
  // The list is replaced only when a cart has run out; otherwise the same array stays in use.
  if (open.length < own.Carts.length) own.Carts = open
  return own
}

/**
 * Takes a number or its text. A league game's id gives undefined, just as an unknown one does.
 */
export const cupGameOf = (id: unknown) => games.find(game => game.id === Number(id) && isCup(game))

/**
 * Going through cupOf for each account also clears other people's expired carts, which gives their
 * places back before stock is counted.
 */
const everyone = () => state.accounts.map(cupOf)
export const cartOf = (account: Account, { id }: Game, device: string) =>
  cupOf(account).Carts.find(cart => cart.GameId === id && cart.DeviceId === device)
const ticketsFor = (game: Game) =>
  everyone()
    .flatMap(({ Tickets }) => Tickets)
    .filter(({ GameId }) => GameId === game.id)

/** On any phone. */
export const ticketsReservedBy = (account: Account, { id }: Game) =>
  cupOf(account)
    .Carts.filter(({ GameId }) => GameId === id)
    .flatMap(({ Rows }) => Rows).length

export const ticketsTakenBy = (account: Account, game: Game) =>
  cupOf(account).Tickets.filter(({ GameId }) => GameId === game.id).length + ticketsReservedBy(account, game)

/**
 * An unknown sector has 0 seats, so nothing can be put in a cart for it. Sector 11 has 2 seats:
 * with one row in a live cart and no tickets sold, 1 is left.
 */
function placesLeft(game: Game, sector: number) {
  const inCarts = everyone()
    .flatMap(({ Carts }) => Carts)
    .filter(cart => cart.GameId === game.id && cart.Sector === sector)
    .flatMap(({ Rows }) => Rows).length
  return (
    (sectors.find(({ number }) => number === sector)?.seats ?? 0) -
    inCarts -
    ticketsFor(game).filter(({ Sector }) => Sector === sector).length
  )
}

/**
 * The side does not filter anything: both teams get the same sectors, and it only comes back as
 * CupGameTeamTicketId. The price doubles as the ticket type's id.
 */
export const sectorsOf = (game: Game, side: number) =>
  sectors.map(({ number, name, floor, price }) =>
    CupGameSectorRec({
      Sector: number,
      Name: name[0],
      Name_EN: name[1],
      Floor: floor[0],
      Floor_EN: floor[1],
      Price: price,
      PlacesLeft: Math.max(0, placesLeft(game, number)),
      CupTicketTypeId: price,
      CupGameTeamTicketId: side,
    }),
  )

export function emptyCart(account: Account, { id }: Game, device: string) {
  const cup = cupOf(account)
  // Assigns a new array and leaves the old one as it was. putInCart relies on that to put the
  // earlier carts back.
  cup.Carts = cup.Carts.filter(cart => cart.GameId !== id || cart.DeviceId !== device)
}

export function putInCart(
  account: Account,
  game: Game,
  { DeviceId, TeamId, Sector, Tickets }: { DeviceId: string; TeamId: number; Sector: number; Tickets: number },
) {
  // This keeps the list as it was before emptying, for the way back when the wish is refused.
  const cup = cupOf(account),
    held = cup.Carts
  // The phone's own cart goes first, so that its places count as free. With a limit of four and
  // three places held, a wish for four would otherwise fail, as only one more would be allowed.
  emptyCart(account, game, DeviceId)
  const { TeamHomeId, TeamAwayId } = fixtureOf(game)
  if (
    !isOnSale(game) ||
    (TeamId !== TeamHomeId && TeamId !== TeamAwayId) ||
    Tickets < 1 ||
    Tickets > Math.min(placesLeft(game, Sector), vouchersLimit - ticketsTakenBy(account, game))
  ) {
    // What the phone holds already it keeps.
    cup.Carts = held
    // One answer covers each refusal: a closed sale, a team that does not play, a count below one,
    // too few places or too many for the account.
    return { IsOutOfStock: true }
  }
  // The counter goes on after places are removed, so a later cart does not take over their ids.
  // Name and document stay empty until the checkout.
  const Rows = Array.from({ length: Tickets }, (): Place => ({ TicketId: ++cup.LastId, Name: '', IsCitizenCard: true, Document: '' }))
  cup.Carts.push({ GameId: game.id, DeviceId, TeamId, Sector, Rows, Until: addMinutes(now(), patience) })
  return { Success: true }
}

/**
 * Three rows in sector 17, at 12 + 6 each, cost 54. payCart compares this sum with the amount the
 * phone confirmed.
 */
export const priceOf = ({ Sector, Rows }: Cart) => Rows.length * (sectors.find(({ number }) => number === Sector)?.price ?? 0)

export const rowsOf = ({ Rows }: Cart) =>
  Rows.map(place => {
    // The typed number lives in memory only. When it is not there, CC is empty and IsCCValid
    // false, even if the place still has its fingerprint.
    const { TicketId, Name, IsCitizenCard } = place,
      CC = numbers.get(place) ?? ''
    return BL_CupGameTicketRec({ TicketId, Name, CC, IsCitizenCard, IsNameValid: Name !== '', IsCCValid: CC !== '' })
  })

const usedIn = (game: Game) => new Set(ticketsFor(game).map(({ Document }) => Document))

/** Of these numbers, those that hold a ticket for the game. Nobody learns any other. */
export const usedOf = (game: Game, typed: string[]) => {
  const used = usedIn(game)
  // No more than vouchersLimit numbers are looked at, and matches come back just as they were
  // typed.
  return typed.slice(0, vouchersLimit).filter(number => used.has(documentOf(game, number)))
}

/** Every ticket has a holder with a document of their own. */
function isComplete(game: Game, rows: Place[]) {
  // Read afresh at each call. payCart checks again because another account may have bought with
  // the same document since the holders were named.
  const used = usedIn(game)
  return (
    rows.length > 0 &&
    rows.every(({ Document }) => Document && !used.has(Document)) &&
    new Set(rows.map(({ Document }) => Document)).size === rows.length
  )
}

/** They have to be those of the cart, no more and no fewer: somebody left out, or taken out before, would pay for another. */
export function nameHolders(account: Account, game: Game, device: string, given: Holder[]): boolean {
  const cart = cartOf(account, game, device)
  // A missing cart ends here too, as undefined differs from any length.
  if (cart?.Rows.length !== given.length) return false
  // Holders are matched by TicketId, not by position. For places 7 and 8, a list with 7 twice has
  // the right length but leaves 8 without a holder, and is refused.
  const holders = cart?.Rows.map(({ TicketId }) => given.find(row => row.TicketId === TicketId))
  if (!holders?.every(holder => holder && isHolderName(holder.Name) && isDocumentNumber(holder.CC, holder.IsCitizenCard))) return false
  const rows = holders.map((holder): Place => {
    const { TicketId, Name, CC, IsCitizenCard } = holder!
    // A new place is made instead of changing the old one, so a refusal below leaves the cart
    // untouched. The same object must be the key in numbers and go into the cart, or rowsOf would
    // not find what was typed.
    const place = { TicketId, Name: Name.trim(), IsCitizenCard, Document: documentOf(game, CC) }
    numbers.set(place, plainNumber(CC))
    return place
  })
  if (!isComplete(game, rows)) return false
  cart.Rows = rows
  return true
}

export function removeTicket(account: Account, id: number): boolean {
  const cup = cupOf(account),
    cart = cup.Carts.find(({ Rows }) => Rows.some(({ TicketId }) => TicketId === id))
  if (!cart) return false
  cart.Rows = cart.Rows.filter(({ TicketId }) => TicketId !== id)
  // A cart without rows has to go, because the mere presence of one tells the phone that it has
  // tickets reserved.
  if (!cart.Rows.length) cup.Carts = cup.Carts.filter(other => other !== cart)
  return true
}

/** What was confirmed is paid, or nothing. */
export function payCart(caller: Caller, game: Game, { DeviceId, Amount }: { DeviceId: string; Amount: number }) {
  const { account } = caller,
    cart = cartOf(account, game, DeviceId)
  // IsExpired also stands for a sum that no longer fits the cart, for example after a place was
  // removed on the way.
  if (!cart || priceOf(cart) !== Amount) return { IsExpired: true }
  // Holders are checked before the payment, so an incomplete cart is not charged. If either fails,
  // the cart stays for another try.
  if (!isComplete(game, cart.Rows) || !payOthers(caller, Amount)) return {}
  emptyCart(account, game, DeviceId)
  // Counted before the new tickets are added, to carry on the numbering at 24 seats a row. With 23
  // sold, two more get row A seat 24 and row B seat 1.
  const first = ticketsFor(game).filter(({ Sector }) => Sector === cart.Sector).length
  const tickets = cart.Rows.map(({ Name, Document }, at): Ticket => ({
    Id: randomUUID(),
    GameId: game.id,
    Code: randomDigits(16),
    Name,
    Document,
    TeamId: cart.TeamId,
    Sector: cart.Sector,
    Row: String.fromCharCode(65 + Math.floor((first + at) / 24)),
    Seat: ((first + at) % 24) + 1,
  }))
  cupOf(account).Tickets.push(...tickets)
  return { Success: true, TicketList: tickets.map(ticket => ticketOf(ticket)) }
}

/**
 * What the phone gets to see: the numbers become text, and the document's fingerprint is left out.
 */
export function ticketOf({ Id, GameId, Code, Name, TeamId, Sector, Row, Seat }: Ticket) {
  return TicketListRec({
    Id,
    CupGameId: String(GameId),
    Code,
    Name,
    Sector: String(Sector),
    Row,
    Seat: String(Seat),
    Side: teamName(TeamId) ?? '',
  })
}
