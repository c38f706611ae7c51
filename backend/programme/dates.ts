import { addDays, daysBetween, today, type Day } from '../../src/runtime/dates'

/** The first day of the month after. */
export const nextMonth = (day: Day): Day => `${addDays(`${day.slice(0, 7)}-28`, 4).slice(0, 7)}-01`

/** The programme's memory keeps it. */
export const beginning: { Day?: Day; Saturday?: Day } = {}

/** The day on which somebody first asked for something. */
export const firstDay = () => (beginning.Day ??= today())

const daysOf = (last: number) => Math.max(7, last + 1)

/** How often something has come again until a day that ends after so many days. */
export const timesAgain = (last: number, day = today()) => Math.max(0, Math.floor(daysBetween(firstDay(), day) / daysOf(last)))

/**
 * From this day the dates of something are counted that ends after so many days. They stand still until it is over, as a cardholder
 * expects. Then it comes again, though never twice a week: there is always something on.
 */
export const countedFrom = (last: number, day = today()): Day => addDays(firstDay(), timesAgain(last, day) * daysOf(last))

/** The last day of something that ends after so many days. */
export const lastDay = (last: number): Day => addDays(countedFrom(last), last)
