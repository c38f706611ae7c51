import type { Endpoint } from '../src/runtime/endpoint'
import type { Account, Session } from './state'

/** Who calls, as the session knows it. Card and account always come from here, never from the inputs. */
export interface Caller {
  account: Account
  session: Session
}

export interface Visitor extends Partial<Caller> {
  /** Signs the caller in, in place of whoever was. */
  signIn(account: Account): Session
  signOut(): void
}

interface Callers {
  'PIN accepted': Caller & Visitor
  'signed in': Caller & Visitor
  'anyone': Visitor
}

type Reply<I, O, C> = (inputs: I, caller: C) => Partial<O> | Promise<Partial<O>>

export const answers = new Map<string, { endpoint: Endpoint; reply: Reply<any, any, any>; from: keyof Callers }>()

/**
 * Answers a declared endpoint; an output that is left out has its declared default. Calls are refused unless the PIN was accepted since
 * the app's start: name `from` where a call comes earlier.
 */
export function answer<I, O, From extends keyof Callers = 'PIN accepted'>(endpoint: Endpoint<I, O>, reply: Reply<I, O, Callers[From]>, from?: From) {
  answers.set(endpoint.address, { endpoint, reply, from: from ?? 'PIN accepted' })
}
