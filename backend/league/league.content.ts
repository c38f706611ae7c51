import { BL_CompetitionRec, BL_FixturesRec, BL_MatchWeekRec } from '../../src/contracts/records/SoccerLeague_BL'
import { addDays, addMinutes, daysBetween, now, type Day } from '../../src/runtime/dates'
import { beginning, firstDay } from '../programme/dates'
import type { Say, Words } from '../runtime/sessions'

const teams = {
  alvo: { id: 1, name: 'Monte Alvo', stadium: 'Estádio do Alvo' },
  lume: { id: 2, name: 'Costa Lume', stadium: 'Estádio do Lume' },
  montalvar: { id: 3, name: 'União Desportiva de Montalvar', stadium: 'Campo da Eira' },
  zimbro: { id: 4, name: 'Alto do Zimbro', stadium: 'Estádio do Zimbro' },
  foz: { id: 5, name: 'Foz Clara', stadium: 'Estádio da Foz' },
  pedra: { id: 6, name: 'Pedra Nova', stadium: 'Campo da Pedreira' },
  serra: { id: 7, name: 'Serra Branca', stadium: 'Estádio da Neve' },
  vale: { id: 8, name: 'Vale Dourado', stadium: 'Estádio do Vale' },
}
type Team = keyof typeof teams

export const teamName = (id: number) => Object.values(teams).find(team => team.id === id)?.name

/** Who belongs to a club, by card number. */
export const clubMembers: Record<number, { team: number; number: string; document: string }> =
  { 2610004829107: { team: teams.alvo.id, number: '20481', document: '048291072ZX4' } }

/** Like a game's, they name their own language. */
const termsOf = (competition: string, say: Say, [lead, ...rules]: string[]) => `<div lang="${say('pt', 'en')}"><h2>${competition}</h2>
<p>${lead}</p>
<ul>${rules.map(rule => `<li>${rule}</li>`).join('')}</ul></div>`

const leagueTerms = (competition: string, say: Say) => termsOf(competition, say, [
  say('Os vouchers são vendidos na app até duas horas antes do jogo e pagos com cartão bancário.',
    'Vouchers are sold in the app until two hours before the match, and paid for by bank card.'),
  say('Cada cliente pode ter até quatro por jogo.', 'Each customer can have up to four per match.'),
  say('Cada voucher é trocado por um bilhete antes do jogo.', 'Each voucher is exchanged for a ticket before the match.'),
  say('Se o jogo mudar de data, o voucher continua válido.', 'If the match is moved, the voucher stays valid.'),
])

const cupTerms = (competition: string, say: Say) => termsOf(competition, say, [
  say('Os bilhetes são vendidos na app até duas horas antes do jogo e pagos com cartão bancário.',
    'Tickets are sold in the app until two hours before the match, and paid for by bank card.'),
  say('Cada cliente pode comprar até quatro por jogo.', 'Each customer can buy up to four per match.'),
  say('Cada bilhete tem um titular, com o nome e o número do documento. Cada documento só pode ter um.',
    'Each ticket has a holder, with their name and the number of their document. A document can have only one.'),
  say('O código do bilhete abre a porta do estádio: não é preciso trocá-lo. Leve o documento.',
    'The ticket’s code opens the stadium’s gate: there is nothing to exchange. Bring the document.'),
  say('Se o jogo mudar de data, o bilhete continua válido.', 'If the match is moved, the ticket stays valid.'),
])

export const competitionsIn = (say: Say) => [
  BL_CompetitionRec({ Id: 1, Name: 'Liga Arvanza', Type: 'league', TermsAndConditions: leagueTerms('Liga Arvanza', say), HasGames: true }),
  BL_CompetitionRec({ Id: 2, Name: 'Arvanza CUP', Type: 'cup', TermsAndConditions: cupTerms('Arvanza CUP', say),
    HasGames: true, IsCup: true }),
  BL_CompetitionRec({ Id: 3, Name: 'Liga Arvanza Feminina', Type: 'league',
    TermsAndConditions: leagueTerms('Liga Arvanza Feminina', say), HasGames: true }),
]

/** The week with which the demo begins. */
const firstWeek: Record<number, number> = { 1: 15, 2: 301, 3: 207 }
const weeks: Record<number, number[]> = { 1: [14, 15, 16, 17, 18, 19], 2: [301, 302], 3: [206, 207, 208] }

const rounds: Record<number, Words> = { 301: ['Meias-finais', 'Semi-finals'], 302: ['Final', 'Final'] }

export const weeksOf = (competition: number) => (weeks[competition] ?? []).map(week => {
  const number = week % 100, round = rounds[week]
  if (round) return BL_MatchWeekRec({ MatchWeek_Id: week, MatchWeek_Shortname: round[0], MatchWeek_Fullname: round[0],
    MatchWeekShortName_EN: round[1], MatchWeekFullName_EN: round[1] })
  return BL_MatchWeekRec({
    MatchWeek_Id: week, MatchWeek_Shortname: `J${number}`, MatchWeek_Fullname: `Jornada ${number}`, MatchWeekShortName_EN: `R${number}`,
    MatchWeekFullName_EN: `Round ${number}`,
  })
})

export interface Game {
  id: number
  competition: number
  week: number
  home: Team
  away: Team
  /** From Saturday on, and the hour. */
  day: number
  hour: string
  /** How many the app sells; by default there is always one left. */
  seats?: number
  /** Its sale opens on the season's second day. */
  isSoon?: boolean
  /** It is sold as places in the stadium, not as vouchers for one. */
  isTicket?: boolean
  /** The supporters of each team sit on a side of their own. */
  hasSides?: boolean
}

const slots = [{ day: 0, hour: '18:00' }, { day: 0, hour: '20:30' }, { day: 1, hour: '15:30' }, { day: 1, hour: '18:00' }]
type Pair = [home: Team, away: Team, sale?: Pick<Game, 'seats' | 'isSoon' | 'isTicket' | 'hasSides'>]
const calendar: Record<number, Pair[]> = {
  14: [['serra', 'alvo'], ['lume', 'foz'], ['pedra', 'montalvar'], ['zimbro', 'vale']],
  15: [['alvo', 'lume'], ['montalvar', 'zimbro', { seats: 0 }], ['foz', 'pedra'], ['serra', 'vale', { isSoon: true }]],
  16: [['lume', 'montalvar', { hasSides: true }], ['vale', 'serra', { isTicket: true }], ['pedra', 'alvo', { seats: 2 }],
    ['zimbro', 'foz', { isSoon: true }]],
  17: [['alvo', 'pedra', { isTicket: true }], ['foz', 'montalvar', { isSoon: true }], ['lume', 'serra', { isSoon: true }],
    ['vale', 'zimbro', { isSoon: true }]],
  18: [['montalvar', 'vale', { isSoon: true }], ['zimbro', 'lume', { isSoon: true }], ['pedra', 'serra', { isSoon: true }],
    ['alvo', 'foz', { isSoon: true }]],
  19: [['foz', 'pedra'], ['serra', 'zimbro', { isSoon: true }], ['vale', 'lume', { isSoon: true }],
    ['montalvar', 'alvo', { isSoon: true }]],
  206: [['lume', 'alvo'], ['foz', 'serra']],
  207: [['serra', 'lume'], ['alvo', 'zimbro', { isSoon: true }]],
  208: [['foz', 'alvo', { isSoon: true }], ['lume', 'pedra', { isSoon: true }]],
  301: [['alvo', 'lume'], ['foz', 'pedra']],
}

/** The pitch lies from west to east: its ends are behind the goals. */
const stands: Words[] = [['Topo Nascente', 'East end'], ['Bancada Sul', 'South stand'],
  ['Topo Poente', 'West end'], ['Bancada Norte', 'North stand']]

/**
 * The places of a cup game: the upper tier, then the lower one, each from
 * the east over the south. Two are gone, and in one two places are left.
 */
export const sectors = Array.from({ length: 28 }, (_, at) => {
  const isLower = at >= 16, [place, count] = isLower ? [at - 16, 12] : [at, 16]
  const side = Math.round(place / count * 4) % 4
  const floor: [string, string] = isLower ? ['Piso inferior', 'Lower tier'] : ['Piso superior', 'Upper tier']
  return { number: at + 1, name: stands[side]!, floor, price: (side % 2 ? 18 : 12) + (isLower ? 6 : 0),
    seats: { 3: 0, 14: 0, 11: 2 }[at + 1] ?? 400 }
})

export const games: Game[] = Object.entries(calendar).flatMap(([week, pairs]) => pairs.map(([home, away, sale], at) =>
  ({ id: Number(week) * 10 + at + 1, competition: Number(week) > 300 ? 2 : Number(week) > 200 ? 3 : 1, week: Number(week), home,
    away, ...slots[at]!, ...sale })))

/** Of the cup there are tickets in a sector, of all other games vouchers. */
export const isCup = ({ competition }: Pick<Game, 'competition'>) => competition === 2

const hoursBefore = (moment: string, hours: number) => addMinutes(moment, -60 * hours)

/** The Saturday of the games that are still sold at that moment: the last sale of a week ends on Sunday at 16:00. */
function saturday(at = now()): Day {
  const day = hoursBefore(at, 16).slice(0, 10)
  return addDays(day, 6 - new Date(day).getUTCDay())
}

/** So many weeks are games played. Then others come under the same numbers: the demo stays alive. */
const season = 5

/** The demo begins with a weekend of which nothing is over. */
const firstSaturday = () => (beginning.Saturday ??= saturday(hoursBefore(now(), -25)))

/** The season that is on, from 0. It ends a day after the last sale, when everybody is back from the stadium. */
export const seasonNow = () =>
  Math.max(0, Math.floor(daysBetween(firstSaturday(), saturday(hoursBefore(now(), 24))) / (7 * season)))

/** A day of the first season, as it comes again in the one that is on. */
const thisSeason = (day: Day) => addDays(day, 7 * season * seasonNow())

/** The cup is played three weeks later. */
const weeksBefore = (competition: number) => (isCup({ competition }) ? 3 : 0)

/** The week whose games are still sold; after the last one, that one. */
export const currentWeek = (competition: number) => {
  const played = daysBetween(thisSeason(firstSaturday()), saturday()) / 7 - weeksBefore(competition)
  return Math.min((firstWeek[competition] ?? 0) + Math.max(0, played), weeks[competition]?.at(-1) ?? 0)
}

/** By the clock of this country, in summer and in winter. */
const momentOf = (day: Day, hour: string) => new Date(`${day}T${hour}`).toISOString()

/** A game keeps its day, also for whoever is on the way to it. */
export const kickOffOf = ({ competition, week, day, hour }: Game) => {
  const weeks = week - firstWeek[competition]! + weeksBefore(competition)
  return momentOf(addDays(thisSeason(firstSaturday()), 7 * weeks + day), hour)
}

export const pictureOf = (team: Team) => `/art/league/${team}.svg`

export function fixtureOf(game: Game, IsSoldOut = false) {
  const { id, competition, week, home, away, isSoon } = game, MatchDate = kickOffOf(game)
  return BL_FixturesRec({
    Id: id, CompetitionId: competition, MatchWeekId: week, MatchDate, Stadium: teams[home].stadium,
    TeamHomeId: teams[home].id, TeamHomeLabel: teams[home].name, TeamHomeImage: pictureOf(home),
    TeamAwayId: teams[away].id, TeamAwayLabel: teams[away].name, TeamAwayImage: pictureOf(away),
    StartSelling_Date: momentOf(isSoon ? thisSeason(addDays(firstDay(), 1)) : addDays(MatchDate.slice(0, 10), -60), '10:00'),
    EndSelling_Date: hoursBefore(MatchDate, 2), Price: 12, MemberPrice: 6, IsSoldOut, IsTicket: game.isTicket || isCup(game),
  })
}
