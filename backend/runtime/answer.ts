import type { Endpoint } from '../../src/runtime/endpoint'
import type { Caller, Visitor } from './sessions'

interface Callers {
  /**
   * For whatever gives lasting access, such as PIN, addresses and payment rights, and for what gives value to somebody else. The open
   * phone alone isn't enough: the app asks for the PIN and calls again by itself, so the screen only makes its call. Opening the app
   * doesn't count: that may have been its owner.
   */
  'PIN just given': Caller
  'PIN accepted': Caller
  'signed in': Caller
  anyone: Visitor
}

export const answers = new Map<
  string,
  { endpoint: Endpoint; reply: (inputs: any, caller: any) => any; from: keyof Callers; isOnce?: boolean }
>()

/** Outputs by their declared names, and no others. */
type Only<O, R> = Partial<O> & { [K in Exclude<R extends unknown ? keyof R : never, keyof O>]: never }

export function answer<I, O, R extends Only<O, R>, From extends keyof Callers = 'PIN accepted'>(
  endpoint: Endpoint<I, O>,
  reply: (inputs: I, caller: Callers[From]) => R | Promise<R>,
  from?: From,
) {
  answers.set(endpoint.address, { endpoint, reply, from: from ?? 'PIN accepted' })
}

/** Whatever pays, credits, redeems, reserves or exchanges: done once for the reference that the app gives it, see `once`. */
export function answerOnce<I, O, R extends Only<O, R>>(
  endpoint: Endpoint<I, O>,
  reply: (inputs: I, caller: Caller) => R | Promise<R>,
  from: 'PIN accepted' | 'PIN just given' = 'PIN accepted',
) {
  answers.set(endpoint.address, { endpoint, reply, from, isOnce: true })
}
