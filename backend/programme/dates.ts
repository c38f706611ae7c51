import { addDays, daysBetween, today, type Day } from '../../src/runtime/dates'

/** The programme's memory keeps it. */
export const beginning: { Day?: Day; Saturday?: Day } = {}

/** The day on which somebody first asked for something. */
export const firstDay = () => (beginning.Day ??= today())

/**
 * From this day the dates of something are counted that ends after so many days. They stand still until it is over, as a cardholder
 * expects. Then it comes again, though never twice a week: there is always something on.
 */
export function countedFrom(last: number): Day {
  const round = Math.max(7, last + 1)
  return addDays(firstDay(), Math.floor(daysBetween(firstDay(), today()) / round) * round)
}

/** The last day of something that ends after so many days. */
export const lastDay = (last: number): Day => addDays(countedFrom(last), last)
