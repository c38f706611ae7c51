const counts = new Map<string, number>()

/** Counts one more of what comes from outside, and says whether so many are allowed. The counting begins anew after these minutes. */
export function allows(what: string, most: number, minutes: number): boolean {
  const count = (counts.get(what) ?? 0) + 1
  if (!counts.has(what)) setTimeout(() => counts.delete(what), minutes * 60_000).unref()
  counts.set(what, count)
  return count <= most
}

/** What was counted was in order: it stands in nobody's way. */
export function discount(what: string) {
  const count = counts.get(what)
  if (count) counts.set(what, count - 1)
}

/** What an address counts as. A home has hundreds of networks with billions of the longer ones, and all of them begin alike. */
export function lineOf(address: string) {
  if (!address.includes(':') || address.includes('.')) return address
  const [start, end] = address.split('::').map(half => half.split(':').filter(Boolean)) as [string[], string[]?]
  const gap = Array(8 - start.length - (end?.length ?? 0)).fill('0')
  return [...start, ...gap, ...(end ?? [])]
    .map(part => part.padStart(4, '0'))
    .join('')
    .slice(0, 14)
}
