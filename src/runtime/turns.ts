import { CommunicationError } from './errors'
import { pause } from './pause'

/** A call, which ends with the signal. */
type Ask<T> = (signal: AbortSignal) => Promise<T>

/** Asks once. After so many seconds nobody waits any more, and what is still on its way then ends. */
export async function inTime<T>(ask: Ask<T>, seconds: number, end = new AbortController()): Promise<T> {
  const late = setTimeout(() => end.abort(new Error('No answer in time')), seconds * 1000)
  try {
    return await ask(end.signal)
  } finally {
    clearTimeout(late)
    end.abort()
  }
}

/** What fails at once often gets through a moment later. */
async function onceMore<T>(ask: Ask<T>, signal: AbortSignal): Promise<T> {
  const late = Date.now() + 2000
  try {
    return await ask(signal)
  } catch (error) {
    if (!(error instanceof CommunicationError) || Date.now() > late) throw error
    await pause(1000)
    return ask(signal)
  }
}

/** So many calls are on their way for which somebody waits. */
let awaited = 0
/** Those that nobody waits for. */
const others = new Set<AbortController>()
const gaveWay = new Error('It gave way')
let whenFree: (() => void)[] = []

/** Settles once nobody waits for an answer: a poor line has nothing else to carry until then. */
export const lineIsFree = () => new Promise<void>(done => (awaited ? whenFree.push(done) : done()))

/** Asks again while no answer comes: one request can hang where the next one gets through. The first answer counts, a failure too. */
export async function insist<T>(ask: Ask<T>, seconds: number): Promise<T> {
  awaited++
  others.forEach(call => call.abort(gaveWay))
  let again: ReturnType<typeof setInterval> | undefined
  const untilAnswered = (signal: AbortSignal) =>
    new Promise<T>((done, fail) => {
      const go = () => void onceMore(ask, signal).then(done, fail)
      again = setInterval(go, 5000)
      go()
    })
  try {
    return await inTime(untilAnswered, seconds)
  } finally {
    clearInterval(again)
    if (!--awaited) whenFree.splice(0).forEach(done => done())
  }
}

/** Begins once the line is free, and anew where somebody has insisted meanwhile. */
export async function giveWay<T>(ask: Ask<T>, seconds: number): Promise<T> {
  await lineIsFree()
  const call = new AbortController()
  others.add(call)
  try {
    return await inTime(ask, seconds, call)
  } catch (error) {
    if (call.signal.reason !== gaveWay) throw error
  } finally {
    others.delete(call)
  }
  return giveWay(ask, seconds)
}
