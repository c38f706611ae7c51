import type { Endpoint } from '../src/runtime/endpoint'
import type { Caller, Visitor } from './sessions'

interface Callers {
  'PIN accepted': Caller
  'signed in': Caller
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
