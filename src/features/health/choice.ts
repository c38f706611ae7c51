import type { PriceSearchRec } from '../../contracts/records/VelmoraSalvenor'
import type { Of } from '../../runtime'

type Search = Of<typeof PriceSearchRec>
export type Criterion = keyof Search

/** What depends on another choice goes with it. What is looked for is either typed or chosen; the place stands for both. */
const hanging: Record<Criterion, Criterion[]> = {
  District: ['Council'],
  Council: [],
  Specialities: ['Service', 'MedicalAct', 'Search'],
  Service: ['MedicalAct', 'Search'],
  MedicalAct: ['Search'],
  Search: ['Specialities', 'Service', 'MedicalAct'],
}

/** The search with one answer changed. */
export const withChoice = (search: Search, criterion: Criterion, value: string): Search => ({
  ...search,
  ...Object.fromEntries(hanging[criterion].map(name => [name, ''])),
  [criterion]: value,
})

/** The words for what is chosen now. Those of an earlier search may still stand beside it. */
export const wordsFor = (search: Search, words: Search) =>
  Object.fromEntries(Object.entries(words).map(([name, word]) => [name, search[name as Criterion] && word])) as Search

/** Cards that begin with 225 are their own account. */
export const accountNumber = <N extends number | bigint>(card: N, account: N) => (String(card).startsWith('225') ? card : account)
