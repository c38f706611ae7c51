/*
 * Turns a fixture into the words and pieces of view that the league's screens share: its side,
 * date, hour, crests and cards. The helpers for text settle what is said of a missing date or hour
 * before DateLine or a card draws it. The views nest: a crest sits in a team or a pair, two teams
 * make the card without background, and MatchCard wraps that one. Nothing here loads data, and the
 * one thing kept between calls is a store of weekday formatters.
 */
import type { ComponentChildren } from 'preact'
import { hasHour } from '../../contracts/endpoints/league'
import type { BL_FixturesRec } from '../../contracts/records/SoccerLeague_BL'
import { countOf, dayOf, formatDate, formatHour, isNullDate, locale, type Moment, type Of, say } from '../../runtime'
import { Button } from '../../ui/Button'
import { ImageControl } from '../../ui/ImageControl'
import css from './match.module.css'

/**
 * Derived from the record's definition, so a field renamed there fails to compile here.
 * TicketMatch picks the six fields that a card needs, which lets exampleMatch do without ids.
 */
export type Fixture = Of<typeof BL_FixturesRec>

/**
 * In each pair the singular comes before the plural, and Portuguese before English as in say.
 */
export const ticketsOf = (count: number) => countOf(count, ['bilhete', 'bilhetes'], ['ticket', 'tickets'])
export const vouchersOf = (count: number) => countOf(count, ['voucher', 'vouchers'], ['voucher', 'vouchers'])

/** What a match is sold as: places in the stadium, or vouchers for them. */
export const soldAs = (isTicket: boolean) =>
  isTicket
    ? {
        one: say('bilhete', 'ticket'),
        many: say('bilhetes', 'tickets'),
        One: say('Bilhete', 'Ticket'),
        Many: say('Bilhetes', 'Tickets'),
        of: ticketsOf,
      }
    : { one: 'voucher', many: 'vouchers', One: 'Voucher', Many: 'Vouchers', of: vouchersOf }

/** What a ticket says of its match. */
export type TicketMatch = Pick<Fixture, 'TeamHomeLabel' | 'TeamHomeImage' | 'TeamAwayLabel' | 'TeamAwayImage' | 'MatchDate' | 'Stadium'>

/** On whose side somebody sits; nobody's where that makes no difference. */
export function sideOf({ TeamHomeId, TeamHomeLabel, TeamAwayId, TeamAwayLabel }: Fixture, team: number) {
  // 0 stands for no side chosen. It leaves before the ids are compared, so a fixture with a team
  // id of 0 can't match it.
  if (!team) return ''
  // With home 7 and away 9, team 9 gives the away label and team 4 an empty string, for which Side
  // draws nothing.
  return team === TeamHomeId ? TeamHomeLabel : team === TeamAwayId ? TeamAwayLabel : ''
}

/** The side that was chosen, and the way to another one. */
export const Side = ({ team, OnChange }: { team: string; OnChange(): unknown }) =>
  team && (
    <p class={css.side}>
      {say('Lado:', 'Side:')} <b>{team}</b>
      <Button look="plain" onClick={OnChange}>
        {say('Alterar', 'Change')}
      </Button>
    </p>
  )

/**
 * Filled on first use, with one formatter per locale, because building one costs far more than
 * using it. After a change of language the key differs, so the old language's formatter isn't
 * picked up.
 */
const weekdays: Record<string, Intl.DateTimeFormat> = {}

/** "Sábado" */
function weekdayOf(moment: Moment) {
  // The formatter works in UTC, so the phone's time zone can't move the result to a neighbouring
  // day. Portuguese ends five of the weekdays in "-feira": "sexta-feira" is cut to "sexta", while
  // "sábado" and the English names pass unchanged.
  const day = (weekdays[locale()] ??= new Intl.DateTimeFormat(locale(), { weekday: 'long', timeZone: 'UTC' }))
    .format(new Date(dayOf(moment)))
    .replace('-feira', '')
  // Portuguese writes weekdays in lower case, and here the name opens the line: "sexta" becomes
  // "Sexta".
  return day.charAt(0).toUpperCase() + day.slice(1)
}

/** "Sábado, 02-01-2027, 18:00": where it needs more than one line, each part stays whole. */
export const DateLine = ({ parts }: { parts: string[] }) =>
  parts.map((part, place) => (
    <span key={place} class={css.part}>
      {part}
      {place < parts.length - 1 && ', '}
    </span>
  ))

/** Those of later rounds have no date yet. */
export const dateOf = ({ MatchDate }: Pick<Fixture, 'MatchDate'>) => formatDate(MatchDate) || say('Data por marcar', 'Date to be set')

/**
 * A null date goes to formatHour too, so that it isn't described as a match that lacks just its
 * time. The words are for a real date without an hour.
 */
export const hourOf = ({ MatchDate }: Pick<Fixture, 'MatchDate'>) =>
  hasHour(MatchDate) || isNullDate(MatchDate) ? formatHour(MatchDate) : say('Hora por marcar', 'Time to be set')

/**
 * A null date gives a single part, so DateLine adds no comma. Otherwise the hour comes third and
 * in lower case, since "Hora por marcar" would stand in the middle of a line; digits such as 18:00
 * stay as they are.
 */
export const partsOf = (MatchDate: Moment) =>
  isNullDate(MatchDate) ? [dateOf({ MatchDate })] : [weekdayOf(MatchDate), formatDate(MatchDate), hourOf({ MatchDate }).toLowerCase()]

/** For what is still coming. */
export const exampleMatch: TicketMatch = {
  TeamHomeLabel: 'Monte Alvo',
  TeamHomeImage: '/art/league/alvo.svg',
  TeamAwayLabel: 'Costa Lume',
  TeamAwayImage: '/art/league/lume.svg',
  MatchDate: '2026-12-26T18:00:00.000Z',
  Stadium: 'Estádio',
}

export const Crest = ({ picture, size }: { picture: string; size: number }) => (
  <span class={css.crest} style={{ '--w': `${size}px` }}>
    <ImageControl src={picture} />
  </span>
)

/**
 * The default also replaces an explicit undefined, which MatchCard_NoBackground relies on when it
 * passes on a size it wasn't given.
 */
export const Team = ({ label, picture, size = 48 }: { label: string; picture: string; size?: number }) => (
  <span class={css.team}>
    <Crest picture={picture} size={size} />
    <span>{label}</span>
  </span>
)

/** Both teams where there is little room. */
export const Crests = ({ home, away, size = 34 }: { home: string; away: string; size?: number }) => (
  <span class={css.pair}>
    <Crest picture={home} size={size} />
    <Crest picture={away} size={size} />
  </span>
)

interface MatchProps {
  match: TicketMatch
  size?: number
  /** Between the teams, in place of the hour and the stadium. */
  children?: ComponentChildren
}

/**
 * The hour and stadium come back for null or undefined children alone; false or an empty string
 * leaves the middle blank. MatchCard passes no children in here and puts its own below the teams.
 */
export const MatchCard_NoBackground = ({ match, size, children }: MatchProps) => (
  <div class={css.duel}>
    <div>
      <Team label={match.TeamHomeLabel} picture={match.TeamHomeImage} size={size} />
      <p>
        {children ?? (
          <>
            <b>{hourOf(match)}</b>
            <span>{match.Stadium}</span>
          </>
        )}
      </p>
      <Team label={match.TeamAwayLabel} picture={match.TeamAwayImage} size={size} />
    </div>
  </div>
)

/** One match, and below it what can be done now. */
export const MatchCard = ({ match, children }: MatchProps) => (
  <article class={css.match}>
    <MatchCard_NoBackground match={match} />
    {children}
  </article>
)

/** Whose games these are. */
export const LigaTag = () => (
  <span class={css.tag}>
    <svg width="30" height="30" viewBox="-24 -24 48 48" aria-hidden="true">
      <circle r="21" fill="#fff" stroke="#21354E" stroke-width="2.5" />
      <path d="m0-9 9 6.6-3.4 10.4H-5.6L-9-2.4Z" fill="#21354E" />
      <path d="M0-9v-13M9-2.4l12-4.6M5.6 8l8 10M-5.6 8l-8 10M-9-2.4l-12-4.6" stroke="#21354E" stroke-width="2.5" />
    </svg>
    <span>
      Liga
      <br />
      Arvanza
    </span>
  </span>
)

/** Who sells the tickets. */
export const Chain = () => (
  <span class={css.chain}>
    <svg width="24" height="24" viewBox="0 0 64 64" aria-hidden="true">
      <rect width="64" height="64" rx="20" fill="#EB0203" />
      <path d="M16 20l16 26 16-26" fill="none" stroke="#fff" stroke-width="7" stroke-linecap="round" stroke-linejoin="round" />
      <circle cx="32" cy="19" r="4.5" fill="#fff" />
    </svg>
    velmora
  </span>
)
