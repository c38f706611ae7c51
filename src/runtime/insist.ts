import { CommunicationError } from './errors'

/** For a question that may go twice: what fails at once often gets through a moment later. */
export async function onceMore<T>(ask: () => Promise<T>): Promise<T> {
  const late = Date.now() + 2000
  try {
    return await ask()
  } catch (error) {
    if (!(error instanceof CommunicationError) || Date.now() > late) throw error
    await new Promise(done => setTimeout(done, 1000))
    return ask()
  }
}

/** The same, also where no answer comes: one request can hang where the next one gets through. The first answer counts, a failure too. */
export async function insist<T>(ask: () => Promise<T>): Promise<T> {
  let again: ReturnType<typeof setInterval> | undefined
  try {
    return await new Promise<T>((done, fail) => {
      const go = () => void onceMore(ask).then(done, fail)
      again = setInterval(go, 5000)
      go()
    })
  } finally {
    clearInterval(again)
  }
}
