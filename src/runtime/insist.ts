import { CommunicationError } from './errors'
import { pause } from './pause'

/** For a question that may go twice: what fails at once often gets through a moment later. */
export async function onceMore<T>(ask: () => Promise<T>): Promise<T> {
  const late = Date.now() + 2000
  try {
    return await ask()
  } catch (error) {
    if (!(error instanceof CommunicationError) || Date.now() > late) throw error
    await pause(1000)
    return ask()
  }
}

/** So many insist now. */
let insisting = 0
/** Settles when the last of them has its answer. */
let allAnswered = Promise.resolve(),
  settle = () => {}
/** Ends the calls on their way that nobody waits for. */
let others = new AbortController()

/**
 * For what a cardholder stands waiting for. It goes again where no answer comes: one request can hang where the next one gets
 * through. The first answer counts, a failure too. Until then a poor line has nothing else to carry.
 */
export async function insist<T>(ask: () => Promise<T>): Promise<T> {
  let again: ReturnType<typeof setInterval> | undefined
  if (!insisting++) {
    others.abort()
    others = new AbortController()
    allAnswered = new Promise(done => {
      settle = done
    })
  }
  try {
    return await new Promise<T>((done, fail) => {
      const go = () => void onceMore(ask).then(done, fail)
      again = setInterval(go, 5000)
      go()
    })
  } finally {
    clearInterval(again)
    if (!--insisting) settle()
  }
}

/** For what nobody waits for, and may go twice: it begins when nobody insists, and begins anew where somebody did meanwhile. */
export async function givingWay<T>(ask: (signal: AbortSignal) => Promise<T>): Promise<T> {
  while (insisting) await allAnswered
  const { signal } = others
  try {
    return await ask(signal)
  } catch (error) {
    if (!signal.aborted) throw error
    return givingWay(ask)
  }
}
