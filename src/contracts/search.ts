const plain = (text: string) => text.normalize('NFD').replace(/\p{M}/gu, '').toLowerCase()
const wordsIn = (text: string): string[] => plain(text).match(/[a-z\d]+/g) ?? []

/** People leave them out, or put in others. */
const small = /^(a|o|e|as|os|ao|aos|de|da|do|das|dos|em|na|no)$/

const none = 0,
  misspelt = 1,
  related = 2,
  begun = 3,
  whole = 4

/** How much a word is like what was typed. */
function likeness(typed: string, word: string) {
  let same = 0
  while (same < typed.length && typed[same] === word[same]) same++
  if (same === typed.length) return same === word.length ? whole : begun
  // "cardiologista" and "cardiologia".
  if (same > 4 && typed.length - same < 5 && word.length - same < 5) return related
  // One letter is missing, wrong or too many: "fisoterapia", "Matozinhos". What follows it fits, or "cabeça" would find "Cabeceiras".
  const rest = typed.slice(same),
    next = rest.slice(1)
  const isNearly = word.startsWith(rest, same + 1) || (next && (word.startsWith(next, same + 1) || word.startsWith(next, same)))
  return isNearly && same > 1 && typed.length > 5 ? misspelt : none
}

/**
 * What people find with what they type, here and at the back end: each word of it, the small ones apart, is like one in the texts of a row.
 * Whole words come first. Words that are only related count where there is nothing better, and misspelt ones last of all. Where people have
 * another word than the official name, it stands among the texts too.
 */
export function search<T>(typed: string, rows: T[], textsOf: (row: T) => string[]): T[] {
  // The app's fields take no more: nobody keeps the back end busy with thousands of words.
  const all = [...new Set(wordsIn(typed.slice(0, 50)))],
    big = all.filter(word => !small.test(word)),
    wanted = big.length ? big : all
  if (!wanted.length) return rows
  // Thousands of rows may share a text, such as a clinic's name.
  const known = new Map<string, number[]>()
  const likenessesOf = (text: string) => {
    let likenesses = known.get(text)
    if (!likenesses) {
      const words = wordsIn(text)
      likenesses = wanted.map(typed => Math.max(none, ...words.map(word => likeness(typed, word))))
      known.set(text, likenesses)
    }
    return likenesses
  }
  const found = rows
    .map(row => {
      const texts = textsOf(row).map(likenessesOf)
      return { row, fit: Math.min(...wanted.map((_, at) => Math.max(...texts.map(likenesses => likenesses[at]!)))) }
    })
    .filter(({ fit }) => fit > none)
    .sort((one, other) => other.fit - one.fit)
  const least = Math.min(begun, found[0]?.fit ?? none)
  return found.filter(({ fit }) => fit >= least).map(({ row }) => row)
}
