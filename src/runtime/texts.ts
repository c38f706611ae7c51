import { Velmora } from './clientVariables'

export const isPortuguese = () => Velmora.Locale.trim() === '' || Velmora.Locale.startsWith('pt')

export const locale = () => (isPortuguese() ? 'pt-PT' : 'en-GB')

/** A text of the app, its English beside it. Views that use it follow a change of language. */
export const say = (portuguese: string, english: string) => (isPortuguese() ? portuguese : english)

/** "42,85 €" in Portuguese, "€42.85" in English. */
export const formatMoney = (amount: number) =>
  new Intl.NumberFormat(locale(), { style: 'currency', currency: 'EUR' }).format(amount)
