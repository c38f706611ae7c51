/*
 * Declares a call that spends points and sends it with chosen references, so that the points left
 * tell how often its step ran.
 */
import { expect, test } from 'vitest'
import { CommunicationError, decimal, doneOnce, RemoteError, serverAction } from '../../src/runtime'
import { letIn } from '../../tests/area'
import { answer } from './answer'

test('calls that overlap, come late or come again move money once; a refused step may come again', async () => {
  const Spend = doneOnce(serverAction('Velmora/Test', 'Spend', { Amount: decimal() }, { Left: decimal() }))
  answer(Spend, async ({ Amount }, { account }) => {
    // Lets the calls that were sent together arrive while the first has yet to take its points.
    await new Promise(setImmediate)
    if (Amount > account.Points) throw new RemoteError('Too much')
    return { Left: (account.Points -= Amount) }
  })
  const [account] = letIn()
  account.Points = 100

  const call = (reference: string, Amount = 10, asks = false) => Spend({ Amount }, { reference, asks })
  const [first, second, late] = [crypto.randomUUID(), crypto.randomUUID(), crypto.randomUUID()]
  expect(await Promise.all([call(first), call(first), call(first, 10, true)])).toEqual([{ Left: 90 }, { Left: 90 }, { Left: 90 }])
  expect(await call(first)).toEqual({ Left: 90 })

  await expect(call(second, 95)).rejects.toThrow('Too much')
  expect(await call(second)).toEqual({ Left: 80 })

  // Asking first settles the reference as never done, so the real call that comes after it is
  // refused too and the points stay at 80.
  await expect(call(late, 10, true)).rejects.toThrow()
  await expect(call(late)).rejects.toThrow()
  await expect(call('')).rejects.toThrow(CommunicationError)
  expect(account.Points).toBe(80)
})
