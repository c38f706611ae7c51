let last: Promise<unknown> = Promise.resolve()

/** Runs one step after the other, so that a row which is read, changed and written isn't written by two at once. */
export function inTurn<T>(step: () => Promise<T>): Promise<T> {
  const turn = last.then(step)
  last = turn.catch(() => {})
  return turn
}
