/** Runs steps one after the other. */
export function queue() {
  let last: Promise<unknown> = Promise.resolve()
  return <T>(step: () => Promise<T>): Promise<T> => {
    const turn = last.then(step)
    last = turn.catch(() => {})
    return turn
  }
}

/** For a row that is read, changed and written, so that two don't write it at once. */
export const inTurn = queue()
