import { travellingVariables } from './clientVariables'
import { goByClockOf } from './dates'
import {
  CommunicationError,
  endsVisit,
  InvalidSession,
  NeverDone,
  NotAuthenticated,
  OutdatedApp,
  ProofNeeded,
  RemoteError,
  unhandled,
} from './errors'
import { Misfit, record, type RecordType, type Shape, type Values } from './record'
import { locale } from './texts'
import { giveWay, insist, inTime } from './turns'

interface CallOptions {
  /** So long somebody waits for the answer. */
  seconds?: number
  /** This time it can't be sent twice, though it is `untilAnswered`. */
  isSentOnce?: boolean
}

interface StepOptions extends CallOptions {
  /** Names the step, from its first try on. */
  reference: string
  /** Only asks what became of it. */
  asks?: boolean
}

/** What decides who gets in, pays, or is written to. */
export type WayIn = 'largePayment' | 'security' | 'password' | 'contacts' | 'invoices' | 'paymentMethods'

/** What a PIN may be given for. The question for it names that. For a way in no other one counts; for all else each of the last five minutes does. */
export type ProofOf = WayIn | 'payment' | 'subscription' | 'donation' | 'stamps' | 'miles'

/** What the app and the back end agree on for one operation. */
export interface Declaration<I = any, O = any> {
  readonly address: string
  readonly inputs: RecordType<I>
  readonly outputs: RecordType<O>
  readonly sendsVariables: boolean
  /** Who may call before the PIN is given. */
  readonly isFor?: 'anyone' | 'signed in'
  readonly isOnce?: boolean
  readonly needsFreshPin?: ProofOf
  /** How it gets its turn on a poor line. */
  readonly turn?: typeof inTime
}

/** One operation of the back end. The app calls it; the back end answers the same declaration. */
export interface Endpoint<I = any, O = any> extends Declaration<I, O> {
  (inputs?: Partial<I>, options?: CallOptions): Promise<O>
}

/** One that is done once. Screens take it through a `step`, which gives it its reference. */
export interface OnceEndpoint<I = any, O = any> extends Declaration<I, O> {
  (inputs: Partial<I>, options: StepOptions): Promise<O>
  readonly isOnce: true
}

/** What carries a call to the back end. Tests put the back end itself in its place. */
export const transport = { send: (address: string, request: RequestInit): Promise<Response> => fetch(address, request) }

/** What the back end gave the session last: its own pages know by it that the app asks for them. */
export const antiForgery = { token: '' }

/** What the PIN opens is open for whoever knows this secret: it stands in this page's memory and nowhere else. */
export const thisRun = { secret: crypto.randomUUID() as string }

/** Asks the cardholder for the PIN when the back end demands fresh proof for a call, which then goes again. False when they changed their mind. */
export const proof = { ask: async (_purpose: string) => false }

/** Whether neither the PIN nor a new version has helped against such a refusal. The app's last handler knows, which leads to them. */
export const wayOut = { isInVain: async (_refusal: Error) => false }

/** `lost()` is called for each call that got no answer: the network check puts its step here. */
export const line = { lost() {} }

const errors: Record<string, new (message: string) => Error> = {
  InvalidSession,
  NeverDone,
  OutdatedApp,
  ProofNeeded,
  'Velmora_CS.NotAuthenticated': NotAuthenticated,
  'Velmora.RemoteError': RemoteError,
}

/** Changes whenever the declaration does, so that an app and a back end that don't fit notice it. */
export function versionOf({ inputs, outputs }: Pick<Declaration, 'inputs' | 'outputs'>) {
  const declaration = inputs.kind + outputs.kind
  let a = 0xdeadbeef,
    b = 0x41c6ce57
  for (let at = 0; at < declaration.length; at++) {
    const code = declaration.charCodeAt(at)
    a = Math.imul(a ^ code, 2654435761)
    b = Math.imul(b ^ code, 1597334677)
  }
  return (a >>> 0).toString(36) + (b >>> 0).toString(36)
}

/** Posts a call as this run of the app, and reads what comes back. */
async function post(address: string, body: object, signal: AbortSignal) {
  const asked = Date.now()
  const reply = await transport.send(address, {
    method: 'POST',
    headers: {
      'content-type': 'application/json',
      'accept-language': locale(),
      'x-run': thisRun.secret,
    },
    body: JSON.stringify(body),
    signal,
  })
  antiForgery.token = reply.headers.get('x-csrftoken') ?? antiForgery.token
  const answer: any = await reply.json()
  goByClockOf(reply.headers.get('date'), asked)
  return { isRefused: !reply.ok, status: reply.status, answer }
}

interface Refusal {
  /** Names the error. */
  kind?: string
  message?: string
}

/** So many seconds a phone with one bar may take for what nobody gets into the app or past a till without. */
export const onOneBar = 20

const endpoint =
  (kind: string, sendsVariables = false) =>
  /**
   * `place` is the module, or the module, flow and screen, that makes the call. A tap may wait for it, and locks the app for ten
   * seconds at most, with all else that it does.
   */
  <I extends Shape, O extends Shape>(place: string, name: string, inputs: I, outputs: O, seconds = 9): Endpoint<Values<I>, Values<O>> => {
    const declared = {
      address: `/screenservices/${place}/${kind}${name}`,
      inputs: record(inputs),
      outputs: record(outputs),
      sendsVariables: sendsVariables && place.startsWith('Velmora/'),
    }
    let version: string | undefined

    async function send(given: Partial<Values<I>> | undefined, { reference, asks }: Partial<StepOptions>, signal: AbortSignal) {
      const body = {
        version: (version ??= versionOf(declared)),
        inputs: declared.inputs.write(declared.inputs(given)),
        clientVariables: declared.sendsVariables ? travellingVariables() : undefined,
        reference,
        asks,
      }
      let reply: Awaited<ReturnType<typeof post>>
      try {
        reply = await post(declared.address, body, signal)
        if (!reply.isRefused) return declared.outputs.read(reply.answer)
      } catch (cause) {
        // What became of the call is as open as without a network, but here the log has something to say.
        if (cause instanceof Misfit) void unhandled(cause, name)
        throw new CommunicationError(`${name}: ${cause instanceof Error ? cause.message : cause}`, { cause })
      }
      const refusal: Refusal = reply.answer ?? {}
      const Known = errors[refusal.kind!]
      // The cardholder may read what a refusal says.
      throw Known ? new Known(refusal.message ?? '') : new CommunicationError(refusal.message ?? `${name}: ${reply.status}`)
    }

    async function call(given?: Partial<Values<I>>, options: Partial<StepOptions> = {}, proofs = 0): Promise<Values<O>> {
      const { turn = inTime } = options.isSentOnce ? {} : itself
      try {
        return await turn(signal => send(given, options, signal), options.seconds ?? seconds)
      } catch (error) {
        // Another call may have asked for the PIN at the same time. Nobody who has given it twice is asked again.
        let isInVain = error instanceof ProofNeeded && proofs === 2
        // What comes before the PIN decides who gets in. And of a step a refusal says for certain that it wasn't done.
        if (endsVisit(error) && !itself.isFor && !itself.isOnce) isInVain = await wayOut.isInVain(error)
        if (isInVain) throw new CommunicationError(`${name}: ${error}`, { cause: error })
        // The message says what the PIN is to prove.
        if (error instanceof ProofNeeded && (await proof.ask(error.message))) return call(given, options, proofs + 1)
        if (error instanceof CommunicationError && !(error.cause instanceof Misfit)) line.lost()
        throw error
      }
    }
    const itself: Endpoint<Values<I>, Values<O>> = Object.assign(call, declared)
    return itself
  }

export const serverAction = endpoint('Action')
export const dataAction = endpoint('DataAction', true)
export const aggregate = endpoint('ScreenDataSet', true)
export const serviceCall = endpoint('ServiceAPI')

/** Whatever pays, plays, credits, redeems, reserves or exchanges: the back end does it once for the reference that comes with it. */
export const doneOnce = <I, O>(endpoint: Endpoint<I, O>): OnceEndpoint<I, O> => Object.assign(endpoint, { isOnce: true as const })

/** For what the app asks before anybody has signed in. All other calls need the PIN, given in this run of the app. */
export const forAnyone = <E extends Declaration>(endpoint: E) => Object.assign(endpoint, { isFor: 'anyone' as const })

/** For the way to the PIN: whoever has signed in may call. */
export const withoutPin = <E extends Declaration>(endpoint: E) => Object.assign(endpoint, { isFor: 'signed in' as const })

/**
 * For whatever gives lasting access, such as PIN, addresses and payment rights, and for what gives value to somebody else. The open
 * phone alone isn't enough: the app asks for the PIN and calls again by itself, so the screen only makes its call. The PIN that has just
 * opened the app counts for what gives value, and not for what gives access.
 */
export const withFreshPin = <E extends Declaration>(needsFreshPin: ProofOf, endpoint: E): E => Object.assign(endpoint, { needsFreshPin })

/**
 * For what a cardholder stands waiting for, and may be sent twice: the PIN, the till's code, a setting. It goes again while no answer
 * comes, and before everything else.
 */
export const untilAnswered = <I, O>(endpoint: Endpoint<I, O>): Endpoint<I, O> => Object.assign(endpoint, { turn: insist })

/** For what nobody waits for: it leaves a poor line to those who do. */
export const givesWay = <I, O>(endpoint: Endpoint<I, O>): Endpoint<I, O> => Object.assign(endpoint, { turn: giveWay })
