import { Velmora } from './clientVariables'
import { formatDate, today, type Day } from './dates'

export const isPortuguese = () => Velmora.Locale.trim() === '' || Velmora.Locale.startsWith('pt')

export const locale = () => (isPortuguese() ? 'pt-PT' : 'en-GB')

/** A text of the app, its English beside it. Views that use it follow a change of language. */
export const say = (portuguese: string, english: string) => (isPortuguese() ? portuguese : english)

/** A format takes far longer to make than to use, and lists are full of money. */
const money: Record<string, Intl.NumberFormat> = {}

/** "42,85 €" in Portuguese, "€42.85" in English. */
export const formatMoney = (amount: number) =>
  (money[locale()] ??= new Intl.NumberFormat(locale(), { style: 'currency', currency: 'EUR' })).format(amount)

/** "hoje", "ontem", "há 3 dias"; after a week the date itself. */
export function GetFriendlyFormatByDate(date: Day, day = today()) {
  const days = (Date.parse(date) - Date.parse(day)) / 86_400_000
  return Math.abs(days) < 7 ? new Intl.RelativeTimeFormat(locale(), { numeric: 'auto' }).format(days, 'day') : formatDate(date)
}
