import { Velmora } from './clientVariables'
import { addDays, daysBetween, formatDate, isNullDate, today, type Day } from './dates'
import type { Long } from './numbers'

export const isPortuguese = () => Velmora.Locale.trim() === '' || Velmora.Locale.startsWith('pt')

export const locale = () => (isPortuguese() ? 'pt-PT' : 'en-GB')

/** A text, its English beside it. Views that use it follow a change of language. What the programme sends may have no English. */
export const say = (portuguese: string, english: string) => (isPortuguese() ? portuguese : english || portuguese)

/** The `lang` of an element whose text the programme sends; `Words` sets it by itself. */
export const langOf = (english = '') => (isPortuguese() || english ? undefined : 'pt')

/** A format takes far longer to make than to use, and lists are full of money. */
const money: Record<string, Intl.NumberFormat> = {}

/** "42,85 €" in Portuguese, "€42.85" in English. */
export const formatMoney = (amount: number) =>
  (money[locale()] ??= new Intl.NumberFormat(locale(), { style: 'currency', currency: 'EUR' })).format(amount)

/** Amounts that are chosen rather than counted: "75 €", "12,50 €". */
export const shortMoney = (amount: number) => (Number.isInteger(amount) ? formatMoney(amount).replace(/[.,]00/, '') : formatMoney(amount))

const counts: Record<string, Intl.NumberFormat> = {}

/** "1 selo", "34 selos", on one line: for each language the word for one and the word for more. */
export const countOf = (count: Long, portuguese: [one: string, more: string], english: [one: string, more: string]) =>
  `${(counts[locale()] ??= new Intl.NumberFormat(locale())).format(count)}\u00A0${(isPortuguese() ? portuguese : english)[count === 1 ? 0 : 1]}`

/** "450 m", "2,4 km", "14 km". */
export function formatDistance(kilometres: number) {
  if (kilometres < 0.95) return `${Math.round(kilometres * 20) * 50} m`
  return `${kilometres.toLocaleString(locale(), { maximumFractionDigits: kilometres < 9.95 ? 1 : 0 })} km`
}

/** "28-12"; only another year is named. */
export const shortDate = (date: Day, day = today()) =>
  date.slice(0, 4) === day.slice(0, 4) ? formatDate(date).slice(0, -6) : formatDate(date)

const longDates: Record<string, Intl.DateTimeFormat> = {}

/** "Domingo, 20 de dezembro"; another year is named. */
export function longDate(date: Day, day = today()) {
  if (isNullDate(date)) return ''
  const year = date.slice(0, 4) === day.slice(0, 4) ? undefined : 'numeric'
  const format = (longDates[`${locale()} ${year}`] ??= new Intl.DateTimeFormat(locale(), {
    weekday: 'long',
    day: 'numeric',
    month: 'long',
    year,
    timeZone: 'UTC',
  }))
  // In English, browsers write the comma only where the year follows.
  const text = format.format(new Date(date)).replace(/,? /, ', ')
  return text.charAt(0).toUpperCase() + text.slice(1)
}

/** "só até hoje", "até amanhã", "até 28-12"; nothing without a date. A sum "até hoje" would be what has come together so far. */
export function formatUntil(date: Day, day = today()) {
  if (isNullDate(date)) return ''
  if (date === day) return say('só até hoje', 'ends today')
  if (date === addDays(day, 1)) return say('até amanhã', 'until tomorrow')
  return `${say('até', 'until')} ${shortDate(date, day)}`
}

/**
 * When something happened: "hoje", "ontem", "há 3 dias"; after a week the date itself. Where the phone is, the day may begin later than
 * at the till: a purchase of the next one is today's.
 */
export function GetFriendlyFormatByDate(date: Day, day = today()) {
  const days = Math.min(0, daysBetween(day, date))
  return days > -7 ? new Intl.RelativeTimeFormat(locale(), { numeric: 'auto' }).format(days, 'day') : formatDate(date)
}
