import { locale } from '../runtime'

/** What people call it otherwise. */
const everyday: Record<string, string> = {
  AE: 'Dubai',
  CH: 'Suissa',
  CZ: 'República Checa, Czech Republic',
  GB: 'UK, Grã-Bretanha, Inglaterra, Escócia, Gales, Irlanda do Norte, Great Britain, England, Scotland, Wales, Northern Ireland',
  NL: 'Holanda, Holland',
  TR: 'Turkey',
  US: 'USA, América, America',
}

/** Names a country in the app's language, with the words that find it too. */
export function countryNames() {
  const names = new Intl.DisplayNames(locale(), { type: 'region' })
  const shortNames = new Intl.DisplayNames(locale(), { type: 'region', style: 'short' })
  return (region: string) => ({ label: names.of(region)!, words: `${shortNames.of(region)} ${everyday[region] ?? ''}` })
}
