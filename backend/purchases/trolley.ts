import { roundTo } from '../../src/runtime/numbers'
import type { BrandCode } from '../programme/brands'
import { randomFrom } from '../programme/random'
import { goods } from './goods.content'

/** Pieces of one product, or litres of fuel. */
export interface Line {
  shelf: string
  name: string
  pieces: number
  paid: number
}

/**
 * What a purchase was made of: the same for the same seed, on its invoice and for its coupons. Who came for something has
 * so many pieces of it first.
 */
export function trolleyOf(brand: BrandCode, amount: number, seed: string, wanted = new Map<string, number>()): Line[] {
  const { between, whole } = randomFrom(seed)
  const picked = goods[brand]
    .filter(([shelf, , , isRare]) => !isRare || wanted.has(shelf))
    .map(([shelf, name, price]) => ({
      shelf,
      name,
      price,
      pieces: wanted.get(shelf) ?? whole(1, 3),
      order: between(0, 1) - Number(wanted.has(shelf)),
    }))
    .sort((a, b) => a.order - b.order)
  let rest = amount
  return picked.flatMap(({ shelf, name, price, pieces }, at) => {
    // The last one takes what is left, as fuel does.
    const paid = at === picked.length - 1 ? rest : Math.min(rest, roundTo(2, pieces * price))
    rest = roundTo(2, rest - paid)
    return paid > 0 ? { shelf, name, pieces: Math.max(1, Math.round(paid / price)), paid } : []
  })
}
