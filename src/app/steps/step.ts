import { type OnceEndpoint, record, type RecordType, say, type Shape, type Values } from '../../runtime'
import type { SyncTag } from '../../sync/run'

interface Description<O, K> {
  /**
   * What its words need, and for a claim all that is sent. It stays on
   * the phone until the step is settled: no number of a card or a person.
   */
  keeps: Shape
  /** What the cardholder would call it: "Pagamento de 12,00 € a Mercearia da Ponte". */
  name(sent: K): string
  /** How its success is told to whoever no longer stands before it. Nothing where there is nothing to tell. */
  done(sent: K, outcome: O): string | undefined
  /** What stays as it was where it wasn't done. */
  untouched?(): string
  /** All that is said then, in place of the usual words. */
  undone?(): string
  /** Leads to where one sees it. */
  see(sent: K, outcome: O): unknown
  /** What it brings to the phone. */
  brings?: SyncTag[]
  /** Writes on the phone what the outcome says. It may run twice. */
  store?(outcome: O, sent: K): unknown
  /** Steps of this kind that are about different things don't wait for each other. */
  about?(sent: K): string
  /** What was won: it is sent until it arrives. Anything else is only asked about, and never done late. */
  isClaim?: boolean
}

/** Something that the back end does once, whatever is tapped, lost or closed. */
export interface Step<I = any, O = any, K = any> extends Omit<Description<O, K>, 'keeps'> {
  readonly endpoint: OnceEndpoint<I, O>
  readonly keeps: RecordType<K>
}

/** By the addresses of their endpoints. */
export const declared = new Map<string, Step>()

/** Declares one, in the area's `steps.ts`. */
export function step<I, O, S extends Shape>(
  endpoint: OnceEndpoint<I, O>,
  { keeps, ...description }: Description<NoInfer<O>, Values<S>> & { keeps: S },
): Step<I, O, Values<S>> {
  const step = { endpoint, keeps: record(keeps), ...description }
  declared.set(endpoint.address, step)
  return step
}

export const nothingCharged = () => say('Não foi cobrado nada.', 'Nothing was charged.')
