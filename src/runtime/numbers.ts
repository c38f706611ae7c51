/** A whole number of up to 64 bits: a plain number where that is exact, a bigint beyond. `===` and `<` work on both. */
export type Long = number | bigint

export function toLong(value: string | number | bigint): Long {
  const whole = BigInt(value)
  return whole >= Number.MIN_SAFE_INTEGER && whole <= Number.MAX_SAFE_INTEGER ? Number(whole) : whole
}

/** Moves the point in the number's text: multiplying would add an error of its own. */
function shift(value: number, places: number) {
  const [digits, exponent] = String(value).split('e')
  return Number(`${digits}e${Number(exponent ?? 0) + places}`)
}

/**
 * Decimals add up exactly when they are rounded to the places they are kept with: 0.1 + 0.2 is 0.3.
 * Half a cent counts as one, and what goes back is rounded like what came.
 */
export function roundTo(places: number, value: number) {
  const unit = 10 ** places
  // Most are round already, and a synchronisation has thousands.
  if (Math.round(value * unit) / unit === value) return value
  // Calculating leaves an error in the last digits: 6 % of 2.75 is 0.16499999999999998.
  const exact = Number(value.toPrecision(15))
  return Math.sign(exact) * shift(Math.round(shift(Math.abs(exact), places)), -places) || 0
}

export const sum = (amounts: Iterable<number>) => {
  let total = 0
  for (const amount of amounts) total = roundTo(5, total + amount)
  return total
}
