// @vitest-environment happy-dom
import { beforeEach, expect, test, vi } from 'vitest'
import { answerOnce } from '../../backend/runtime/answer'
import type { Account } from '../../backend/runtime/cardholder'
import { letIn } from '../../tests/area'
import { boolean, CommunicationError, decimal, DoneBefore, NotConfirmed, RemoteError, serverAction, transport } from '../runtime'
import { lastOutcome, once } from './once'

/**
 * Takes points and refuses by throwing; `Book` below refuses with `Success: false` and takes
 * nothing. `once` has to cope with both.
 */
const Spend = serverAction('Velmora/Test', 'Spend', { Amount: decimal() }, { Left: decimal() })
answerOnce(Spend, async ({ Amount }, { account }) => {
  // Gives calls that overlap the time to arrive before the points are touched.
  await new Promise(setImmediate)
  if (Amount > account.Points) throw new RemoteError('Too much')
  return { Left: (account.Points -= Amount) }
})

const Book = serverAction('Velmora/Test', 'Book', { Amount: decimal() }, { Success: boolean() })
answerOnce(Book, ({ Amount }, { account }) => ({ Success: Amount <= account.Points }))

type Send = typeof transport.send
let account: Account, send: Send

/** What the network does with the calls, one after the other; the later ones pass. */
const network = (...faults: ('passes' | 'loses the call' | 'loses the answer')[]) => {
  // A lost call never reaches the back end, while a lost answer is thrown away after the work was
  // done. The app sees the same error for both.
  transport.send = async (address, request) => {
    const fault = faults.shift()
    const reply = fault === 'loses the call' ? undefined : await send(address, request)
    if (!reply || fault === 'loses the answer') throw new TypeError('Failed to fetch')
    return reply
  }
}

beforeEach(() => {
  // Nobody waits for the pause before the second question.
  vi.stubGlobal('setTimeout', setImmediate)
  ;[account] = letIn()
  account.Points = 100
  send = transport.send
})

// In the second row the first question is lost as well, and the one after the pause brings the
// answer. In the third the back end knows of no such step, so the first error comes through and
// the points stay at 100.
test.each([
  ['an answer that is lost', ['loses the answer'], { Left: 90 }, 90],
  ['an answer and a question that are lost', ['loses the answer', 'loses the call'], { Left: 90 }, 90],
  ['a call that never arrives', ['loses the call'], CommunicationError, 100],
] as const)('after %s the app knows what happened', async (_, faults, outcome, left) => {
  network(...faults)
  const spent = once(Spend, { Amount: 10 })
  await (typeof outcome === 'function' ? expect(spent).rejects.toThrow(outcome) : expect(spent).resolves.toEqual(outcome))
  expect(account.Points).toBe(left)
  expect(await lastOutcome(Spend)).toBeUndefined()
})

test('while nobody can say what happened, nothing moves again', async () => {
  // The call itself and both questions about it: one fault fewer, and the outcome would be known.
  const lost = ['loses the answer', 'loses the call', 'loses the call'] as const
  network(...lost)
  await expect(once(Spend, { Amount: 10 })).rejects.toThrow(NotConfirmed)
  // The same choice again gets the earlier outcome, so 10 points are gone and not 20.
  expect(await once(Spend, { Amount: 10 })).toEqual({ Left: 90 })

  network(...lost)
  await expect(once(Spend, { Amount: 10 })).rejects.toThrow(NotConfirmed)
  // Another amount must not pass for the open step. That one is settled by this refusal, so the
  // next call spends: 100 - 10 - 10 - 20 = 60.
  await expect(once(Spend, { Amount: 20 })).rejects.toThrow(DoneBefore)
  expect(await once(Spend, { Amount: 20 })).toEqual({ Left: 60 })

  network(...lost)
  await expect(once(Spend, { Amount: 10 })).rejects.toThrow(NotConfirmed)
  // The open step is in the storage, where a later run finds it.
  expect(JSON.parse(localStorage.getItem('Steps')!).Open).toHaveLength(1)
  expect(await lastOutcome(Spend)).toEqual({ Left: 50 })
})

test('an earlier step that was refused stands in nobody’s way, and isn’t told as done', async () => {
  network('loses the answer', 'loses the call', 'loses the call')
  // 200 is more than the 100 points, so the lost answer was a refusal, and the booking of 20 may
  // go ahead.
  await expect(once(Book, { Amount: 200 })).rejects.toThrow(NotConfirmed)
  expect(await once(Book, { Amount: 20 })).toEqual({ Success: true })
})

test('calls that overlap, come late or come again move money once; a refused step may come again', async () => {
  const call = (reference: string, Amount = 10, asks = false) => Spend({ Amount }, { reference, asks })
  const [first, second, late] = [crypto.randomUUID(), crypto.randomUUID(), crypto.randomUUID()]
  // Three calls with one reference, the last of which only asks, share one outcome.
  expect(await Promise.all([call(first), call(first), call(first, 10, true)])).toEqual([{ Left: 90 }, { Left: 90 }, { Left: 90 }])
  expect(await call(first)).toEqual({ Left: 90 })

  // 95 is more than the 90 left. The refusal isn't kept as the outcome, so the same reference can
  // still spend 10.
  await expect(call(second, 95)).rejects.toThrow('Too much')
  expect(await call(second)).toEqual({ Left: 80 })

  // Asking about a reference that never arrived closes it: the call that comes in late is turned
  // away.
  await expect(call(late, 10, true)).rejects.toThrow()
  await expect(call(late)).rejects.toThrow()
  // Without a reference nothing is spent at all.
  await expect(Spend({ Amount: 10 })).rejects.toThrow(CommunicationError)
  expect(account.Points).toBe(80)
})
