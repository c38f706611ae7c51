import { storage } from './storage'

/**
 * A date is the text "2026-12-22" and a moment the text "2026-12-22T23:55:00.000Z", always UTC.
 * Both sort as text, and travel in JSON and stand in the device database as they are.
 */
export type Day = string
export type Moment = string

export const nullDate: Day = '1900-01-01'
export const nullMoment: Moment = '1900-01-01T00:00:00.000Z'
export const isNullDate = (date: Day | Moment) => date.startsWith(nullDate)

/** How many milliseconds the phone's clock is ahead of the back end's. The next start goes by it before anybody has told the time. */
let lead = Number(storage?.getItem('Lead')) % 1e13 || 0

/**
 * An answer of the back end tells its time, somewhere between the question and now. What it takes on its way is no difference,
 * and neither is the time for which the phone slept meanwhile.
 */
export function goByClockOf(date: string | null, asked: number) {
  const least = asked - Date.parse(date!),
    most = Date.now() - Date.parse(date!)
  if (lead < least - 30_000 || lead > most + 30_000) storage?.setItem('Lead', String((lead = most)))
}

/**
 * Milliseconds, as `Date.now()`, by the back end's clock: a phone whose
 * own is wrong has today's coupons and its queue ticket all the same.
 */
export const clock = () => Date.now() - lead

export const now = (): Moment => new Date(clock()).toISOString()

export const today = (): Day => dayOf(now())

const two = (number: number) => String(number).padStart(2, '0')

/** Whether a last day is over. What has none stays until the back end takes it away. */
export const hasEnded = (last: Day, day = today()) => !isNullDate(last) && last < day

/** The day of a moment where the phone is. */
export function dayOf(moment: Moment): Day {
  if (isNullDate(moment)) return nullDate
  const local = new Date(moment)
  return `${local.getFullYear()}-${two(local.getMonth() + 1)}-${two(local.getDate())}`
}

/** The midnight with which a day begins where the phone is. */
export const startOf = (day: Day): Moment => new Date(`${day}T00:00`).toISOString()

export function addDays(date: Day, days: number): Day {
  const moved = new Date(`${date}T12:00:00Z`)
  moved.setUTCDate(moved.getUTCDate() + days)
  return moved.toISOString().slice(0, 10)
}

/** Calendar days from one date to another: 1 is the day after. */
export const daysBetween = (from: Day, to: Day) => (Date.parse(to) - Date.parse(from)) / 86_400_000

export const addMinutes = (moment: Moment, minutes: number): Moment => new Date(Date.parse(moment) + minutes * 60_000).toISOString()

/** "22-12-2026" for other systems; a missing date is the empty text. */
export function plainDate(date: Day | Moment): string {
  if (isNullDate(date)) return ''
  return (date.length > 10 ? dayOf(date) : date).split('-').reverse().join('-')
}

/** Word joiners behind its hyphens keep a date on one line, however large the text. */
export const onOneLine = (date: string) => date.replaceAll('-', '-\u2060')

/** "22-12-2026" for people. */
export const formatDate = (date: Day | Moment) => onOneLine(plainDate(date))

/** "3:07": how long something takes. */
export const formatLength = (seconds: number) => `${Math.floor(seconds / 60)}:${two(Math.floor(seconds % 60))}`

/** "23:55" where the phone is; a missing moment has no hour. */
export function formatHour(moment: Moment) {
  if (isNullDate(moment)) return ''
  const local = new Date(moment)
  return `${two(local.getHours())}:${two(local.getMinutes())}`
}
