import type { Endpoint } from '../src/runtime/endpoint'
import type { Caller, Visitor } from './sessions'

interface Callers {
  'PIN accepted': Caller
  'signed in': Caller
  'anyone': Visitor
}

export const answers = new Map<string, { endpoint: Endpoint; reply: (inputs: any, caller: any) => any; from: keyof Callers; isOnce?: boolean }>()

/** Outputs by their declared names, and no others. */
type Only<O, R> = Partial<O> & { [K in Exclude<R extends unknown ? keyof R : never, keyof O>]: never }

export function answer<I, O, R extends Only<O, R>, From extends keyof Callers = 'PIN accepted'>(
  endpoint: Endpoint<I, O>, reply: (inputs: I, caller: Callers[From]) => R | Promise<R>, from?: From,
) {
  answers.set(endpoint.address, { endpoint, reply, from: from ?? 'PIN accepted' })
}

/** Whatever pays, credits, redeems, reserves or exchanges: done once for the reference that the app gives it, see `once`. */
export function answerOnce<I, O, R extends Only<O, R>>(endpoint: Endpoint<I, O>, reply: (inputs: I, caller: Caller) => R | Promise<R>) {
  answers.set(endpoint.address, { endpoint, reply, from: 'PIN accepted', isOnce: true })
}
