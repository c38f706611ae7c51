import { AsyncLocalStorage } from 'node:async_hooks'
import type { Declaration } from '../../src/runtime/endpoint'
import { NeverDone } from '../../src/runtime/errors'
import { accountPart } from './accountPart'
import type { Account } from './cardholder'

/** The call that is being answered. */
export const answering = new AsyncLocalStorage<Declaration>()

/** Whatever moves money says this first: a call that isn't declared with `doneOnce` would do it twice where its answer gets lost. */
export function demandOnce() {
  const call = answering.getStore()
  if (call && !call.isOnce) throw new Error(`${call.address} moves money: declare it with doneOnce`)
}

const stepsOf = accountPart('once', () => ({ Outcomes: {} as Record<string, object | null> }))

const running = new Map<string, Promise<void>>()

/**
 * Does a step once for its reference, and gives the kept outcome to whoever comes later or meanwhile. A step that throws has
 * changed nothing, and may come again. Without a step it only asks; what nobody has begun by then never will be.
 */
export async function once(account: Account, reference: string, step?: () => Promise<object>): Promise<object> {
  const { Outcomes } = stepsOf(account)
  const key = `${account.CardNumber} ${reference}`
  if (!Object.hasOwn(Outcomes, reference) && !running.has(key)) {
    const work = async () => {
      Outcomes[reference] = (await step?.()) ?? null
      // Nobody asks any more about one that a thousand others have followed.
      for (const old of Object.keys(Outcomes).slice(0, -1000)) delete Outcomes[old]
    }
    running.set(
      key,
      work().finally(() => running.delete(key)),
    )
  }
  await running.get(key)
  const outcome = Outcomes[reference]
  if (!outcome) throw new NeverDone()
  return outcome
}
