import type { Declaration } from '../../src/runtime/endpoint'
import type { Caller, Visitor } from './sessions'

export const answers = new Map<string, { endpoint: Declaration; reply: (inputs: any, caller: any) => any }>()

/** Outputs by their declared names, and no others. */
type Only<O, R> = Partial<O> & { [K in Exclude<R extends unknown ? keyof R : never, keyof O>]: never }

/** Who calls has given the PIN, unless the declaration lets others in. */
export function answer<I, O, R extends Only<O, R>, E>(
  endpoint: E & Declaration<I, O>,
  reply: (inputs: I, caller: E extends { isFor: 'anyone' } ? Visitor : Caller) => R | Promise<R>,
) {
  answers.set(endpoint.address, { endpoint, reply })
}
