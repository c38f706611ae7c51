/** A whole number of up to 64 bits: a plain number where that is exact, a bigint beyond. `===` and `<` work on both. */
export type Long = number | bigint

export function toLong(value: string | number | bigint): Long {
  const whole = BigInt(value)
  return whole >= Number.MIN_SAFE_INTEGER && whole <= Number.MAX_SAFE_INTEGER ? Number(whole) : whole
}

/** Decimals add up exactly when they are rounded to the places they are kept with: 0.1 + 0.2 is 0.3. */
export const roundTo = (places: number, value: number) => Number(`${Math.round(Number(`${value}e${places}`))}e-${places}`)

export const sum = (amounts: Iterable<number>) => {
  let total = 0
  for (const amount of amounts) total = roundTo(5, total + amount)
  return total
}
