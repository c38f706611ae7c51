import { type Moment, now } from '../runtime'

/** The moment at which the phone's clock shows what a clock in UTC shows now. */
export const GetUTCTime = (): Moment => new Date(now().slice(0, 19)).toISOString()

/** "Dez" or "Dezembro"; not capitalized, as the language writes it in a sentence. */
export function MonthNumberToString(MonthNumber: number, ShortName = true, Capitalized = true, IsDevicePT = true): string {
  if (MonthNumber < 1 || MonthNumber > 12) return ''
  const month = new Date(2000, MonthNumber - 1).toLocaleString(IsDevicePT ? 'pt-PT' : 'en-GB', { month: 'long' })
  const name = ShortName ? month.slice(0, 3) : month
  return Capitalized ? name[0]!.toUpperCase() + name.slice(1) : name
}
