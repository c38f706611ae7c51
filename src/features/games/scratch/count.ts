/** A finger on the card, in widths of the card: since the last scratch that counted, and since it came down. */
export interface Rub {
  length: number
  moved: number
}

/** Whether this stretch completes a scratch: a long rub does, and so does a short one when the finger lifts. */
export function CountScratches(rub: Rub, way: number, isEnd = false): boolean {
  rub.length += way
  rub.moved += way
  const isFirst = rub.length === rub.moved
  if (rub.length < (isEnd && isFirst ? 0.2 : 3.5)) return false
  rub.length = 0
  return true
}
