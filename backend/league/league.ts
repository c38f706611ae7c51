import { randomInt, randomUUID } from 'node:crypto'
import { ReservationRec, VoucherListRec } from '../../src/contracts/records/SoccerLeague_BL'
import { addMinutes, now, type Moment } from '../../src/runtime/dates'
import { sum } from '../../src/runtime/numbers'
import { roundPart } from '../runtime/accountPart'
import type { Account } from '../runtime/cardholder'
import { payOthers } from '../payments/payments'
import { clubMembers, fixtureOf, games, isCup, seasonNow, teamName, type Game } from './league.content'
import type { Caller } from '../runtime/sessions'
import { state } from '../runtime/state'

interface Bought {
  Id: string
  GameId: number
  Code: string
  MembershipNumber: string
  TeamId: number
}
interface Wish {
  Vouchers: number
  MemberVouchers: number
  TeamId: number
}
interface Reserved extends Wish {
  GameId: number
  DeviceId: string
  Until: Moment
}

const newCode = () => String(randomInt(10 ** 11, 10 ** 12))
const bought = (GameId: number, count: number, TeamId = 0): Bought[] =>
  Array.from({ length: count }, () => ({ Id: randomUUID(), GameId, TeamId, Code: newCode(), MembershipNumber: '' }))

/** Whoever belongs to a club has been to a game before. In later seasons everybody has what they bought. */
export const leagueOf = roundPart('league', seasonNow, ({ CardNumber }, season) => ({
  Bought: clubMembers[CardNumber] && season === 0 ? [...bought(141, 2), ...bought(153, 1), ...bought(191, 4)] : [],
  Reserved: [] as Reserved[],
}))

export const vouchersLimit = 4
/** Minutes in which a reservation has to be paid. */
export const patience = 10

export const secondsLeft = ({ Until }: { Until: Moment }) => Math.ceil((Date.parse(Until) - Date.parse(now())) / 1000)

const places = ({ Vouchers, MemberVouchers }: Pick<Wish, 'Vouchers' | 'MemberVouchers'>) => Vouchers + MemberVouchers
const standing = (account: Account, { id }: Game) =>
  leagueOf(account).Reserved.filter(({ GameId, Until }) => GameId === id && Until > now())

/** What the account has bought for a game or holds for it, on any phone. */
export const takenBy = (account: Account, game: Game) =>
  leagueOf(account).Bought.filter(({ GameId }) => GameId === game.id).length + sum(standing(account, game).map(places))

const seatsLeft = (game: Game) => (game.seats ?? Infinity) - sum(state.accounts.map(account => takenBy(account, game)))

export const gameOf = (id: unknown) => games.find(game => game.id === Number(id))
/** A game that vouchers are sold for. The cup's tickets have prices of their own. */
export const matchOf = (id: unknown) => games.find(game => game.id === Number(id) && !isCup(game))

/** How the game stands for this account: what it holds itself isn't sold out for it. A phone can only pay for its own. */
export const fixture = (game: Game, account?: Account, device?: string) => {
  const own = account ? standing(account, game).filter(({ DeviceId }) => device === undefined || DeviceId === device) : []
  return fixtureOf(game, seatsLeft(game) + sum(own.map(places)) <= 0)
}

export function isOnSale(game: Game) {
  const { StartSelling_Date, EndSelling_Date } = fixtureOf(game)
  return StartSelling_Date <= now() && now() <= EndSelling_Date
}

/** So many a cardholder may have of a game that is sold now. */
export const limitOf = (game: Game) => (isOnSale(game) ? vouchersLimit : 0)

/** A club gives each member one place at its home games: it is neither bought nor held on another phone. */
export function canBuyAsMember(account: Account, game: Game, device: string) {
  const isTaken =
    leagueOf(account).Bought.some(({ GameId, MembershipNumber }) => GameId === game.id && MembershipNumber) ||
    standing(account, game).some(({ DeviceId, MemberVouchers }) => DeviceId !== device && MemberVouchers > 0)
  return clubMembers[account.CardNumber]?.team === fixtureOf(game).TeamHomeId && !isTaken
}

export function reservationOf(account: Account, game: Game, device: string) {
  const held = standing(account, game).find(({ DeviceId }) => DeviceId === device)
  if (!held) return ReservationRec()
  const { Price, MemberPrice } = fixtureOf(game),
    { Vouchers, MemberVouchers, TeamId } = held
  return ReservationRec({
    Vouchers,
    MemberVouchers,
    TeamId,
    SecondsLeft: secondsLeft(held),
    Amount: Vouchers * Price + MemberVouchers * MemberPrice,
  })
}

export function release(account: Account, game: Game, device: string) {
  const league = leagueOf(account)
  league.Reserved = league.Reserved.filter(({ GameId, DeviceId, Until }) => Until > now() && !(GameId === game.id && DeviceId === device))
}

/** What the phone holds becomes this much. Where fewer are left it holds those, the member's own place first. */
export function reserve(account: Account, game: Game, DeviceId: string, wish: Wish) {
  release(account, game, DeviceId)
  const { TeamHomeId, TeamAwayId } = fixtureOf(game),
    TeamId = game.hasSides ? wish.TeamId : 0
  if (game.hasSides && TeamId !== TeamHomeId && TeamId !== TeamAwayId) return { IsOutOfStock: true }
  const wishedAsMember = Math.min(Math.max(wish.MemberVouchers, 0), 1)
  const MemberVouchers = canBuyAsMember(account, game, DeviceId) ? wishedAsMember : 0
  const others = Math.max(wish.Vouchers, 0)
  const wished = others + wishedAsMember
  const count = Math.min(others + MemberVouchers, vouchersLimit - takenBy(account, game), seatsLeft(game))
  if (!isOnSale(game) || count <= 0) return { IsOutOfStock: true }
  leagueOf(account).Reserved.push({
    GameId: game.id,
    DeviceId,
    TeamId,
    MemberVouchers,
    Vouchers: count - MemberVouchers,
    Until: addMinutes(now(), patience),
  })
  return {
    Reservation: reservationOf(account, game, DeviceId),
    IsNotAllAvailable: count < wished,
    IsNotTogether: count === wished && count > 2 && game.isTicket,
  }
}

/** What was confirmed is paid, or nothing. */
export function pay(caller: Caller, game: Game, { DeviceId, Amount }: { DeviceId: string; Amount: number }) {
  const { account } = caller,
    held = standing(account, game).find(reserved => reserved.DeviceId === DeviceId)
  if (!held || reservationOf(account, game, DeviceId).Amount !== Amount) return { IsExpired: true }
  if (!payOthers(caller, Amount)) return {}
  release(account, game, DeviceId)
  const rows = bought(game.id, places(held), held.TeamId)
  if (held.MemberVouchers) rows[0]!.MembershipNumber = clubMembers[account.CardNumber]!.number
  leagueOf(account).Bought.push(...rows)
  return { Success: true, VoucherList: rows.map(voucherOf) }
}

export function voucherOf({ Id, GameId, Code, MembershipNumber, TeamId }: Bought) {
  const game = gameOf(GameId)
  return VoucherListRec({
    Id,
    GameId: String(GameId),
    Code,
    MembershipNumber,
    IsTicket: game?.isTicket,
    Side: game?.hasSides ? teamName(TeamId) : '',
  })
}
