import type { Say } from './sessions'

const counts = new Map<string, number>()

/** Counts one more of what comes from outside, and says whether so many are allowed. The counting begins anew after these minutes. */
export function allows(what: string, most: number, minutes: number): boolean {
  const count = (counts.get(what) ?? 0) + 1
  if (!counts.has(what)) setTimeout(() => counts.delete(what), minutes * 60_000).unref()
  counts.set(what, count)
  return count <= most
}

/** For whoever isn't allowed any more in this hour. */
export const tooOften = (say: Say) =>
  say('Tentou demasiadas vezes. Tente novamente daqui a uma hora.', 'Too many attempts. Try again in an hour.')
