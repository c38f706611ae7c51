/**
 * For a question that may go twice. On a poor network one request hangs where the next one gets through: while no answer comes,
 * it goes again. The first answer counts, a failure too.
 */
export async function insist<T>(ask: () => Promise<T>): Promise<T> {
  let again: ReturnType<typeof setInterval> | undefined
  try {
    return await new Promise<T>((done, fail) => {
      const go = () => void ask().then(done, fail)
      again = setInterval(go, 5000)
      go()
    })
  } finally {
    clearInterval(again)
  }
}
