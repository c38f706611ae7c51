/*
 * Runs the search over the app's own lists of acts, stores, countries and organizations and
 * checks, for each phrase typed, how many rows come back and which of them is first. A row of the
 * table names a list, and the wrapper of that name picks the texts to search and the name to
 * report. The counts depend on the imported content, so an entry added or renamed there can change
 * them while the search stays as it is.
 */
import { expect, test } from 'vitest'
import { organizations } from '../../backend/campaigns/charity.content'
import { acts } from '../../backend/health/health.content'
import { stores } from '../../backend/programme/stores'
import { countries } from '../features/account/countries'
import { wordsOf } from '../features/stores/finder/place'
import { search } from './search'

/**
 * The texts handed over decide what can match. Acts and countries bring further words, so
 * “Holanda” finds “Países Baixos”, while organizations are found by their name alone.
 */
const lists = {
  acts: (typed: string) => search(typed, acts, ({ name, words }) => [name, words]).map(({ name }) => name),
  stores: (typed: string) => search(typed, stores, store => [wordsOf(store)]).map(({ Name }) => Name),
  countries: (typed: string) => search(typed, countries(), ({ label, words }) => [label, words]).map(({ label }) => label),
  organizations: (typed: string) => search(typed, organizations, ({ Name }) => [Name]).map(({ Name }) => Name),
}

// The first row, traced: “ LIMP  dentaria” gives the words “limp” and “dentaria”. The one begins
// “limpeza” (3), the other equals “dentária” without its accent (4), and the weaker of the two, 3,
// is how well the act fits.
test.each<[keyof typeof lists, typed: string, count: number, first?: string]>([
  ['acts', ' LIMP  dentaria', 2, 'Limpeza dentária'],
  ['acts', 'limpeza de dentes', 2, 'Limpeza dentária'],
  ['acts', 'cardiologista', 3, 'Consulta de cardiologia'],
  ['acts', 'ecografias', 9, 'Ecografia ginecológica'],
  ['acts', 'raio x joelho', 1, 'Radiografia ao joelho'],
  ['acts', 'raios x', 6, 'Ortopantomografia'],
  ['acts', 'exames de sangue', 2, 'Análises ao sangue'],
  ['acts', 'tirar um dente', 1, 'Extração de um dente'],
  ['acts', 'médico dos olhos', 6, 'Consulta de oftalmologia'],
  ['acts', 'TAC à cabeça', 1, 'Tomografia computorizada'],
  ['acts', 'fisoterapia', 5, 'Consulta de fisioterapia'],
  ['acts', 'lisboa', 0],
  ['stores', 'Av. da Liberdade', 29, 'Zefi Alvalade'],
  ['stores', 'Benfica, Lisboa', 3, 'Brevanta Benfica'],
  ['stores', 'S. João da Madeira', 2, 'Brevanta São João da Madeira'],
  ['stores', 'Santarém', 4, 'Brevanta Santarém'],
  ['stores', 'Matozinhos', 4, 'Brevanta Matosinhos'],
  ['stores', 'cabeça', 0],
  ['stores', 'lojas em Santarém', 4, 'Brevanta Santarém'],
  ['stores', 'Sto. António', 5, 'Brevanta Vila Real de Santo António'],
  ['stores', 'Pç. da República', 32, 'Zefi Amadora'],
  ['stores', 'VN Gaia', 6, 'Brevanta Vila Nova de Gaia'],
  ['countries', 'guine', 4, 'Guiné'],
  ['countries', 'Holanda', 1, 'Países Baixos'],
  ['countries', 'Irlanda do Norte', 1, 'Reino Unido'],
  ['countries', 'a', 21, 'Afeganistão'],
  ['organizations', 'casa sol', 1, 'Casa do Sol'],
])('among the %s, “%s” finds %i, first %s', (list, typed, count, first) => {
  // Where nothing is found, `first` is left out of the row and `found[0]` is undefined too, so
  // both sides are equal.
  const found = lists[list](typed)
  expect([found.length, found[0]]).toEqual([count, first])
})
