import type { Declaration } from '../../src/runtime/endpoint'
import type { Caller, Visitor } from './sessions'

interface Callers {
  'PIN accepted': Caller
  'signed in': Caller
  anyone: Visitor
}

export const answers = new Map<string, { endpoint: Declaration; reply: (inputs: any, caller: any) => any; from: keyof Callers }>()

/** Outputs by their declared names, and no others. */
type Only<O, R> = Partial<O> & { [K in Exclude<R extends unknown ? keyof R : never, keyof O>]: never }

export function answer<I, O, R extends Only<O, R>, From extends keyof Callers = 'PIN accepted'>(
  endpoint: Declaration<I, O>,
  reply: (inputs: I, caller: Callers[From]) => R | Promise<R>,
  from?: From,
) {
  answers.set(endpoint.address, { endpoint, reply, from: from ?? 'PIN accepted' })
}
