import { addDays, type Day } from '../runtime/dates'

/** The purchases that somebody has recovered at a brand. It allows so many in an interval, which begins with the first of them. */
interface Recoveries {
  Since: Day
  Times: number
}

/** Those that count on a day. */
export const recoveriesOn = (day: Day, { Since, Times }: Recoveries, interval: number): Recoveries =>
  addDays(Since, interval) > day ? { Since, Times } : { Since: day, Times: 0 }
