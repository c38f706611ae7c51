import { runInAction } from 'mobx'
import { isOnline } from '../platform/network'
import {
  clientVariables,
  CommunicationError,
  DoneBefore,
  type Endpoint,
  list,
  NeverDone,
  NotConfirmed,
  record,
  text,
  toJSON,
} from '../runtime'

/** Steps that move money and whose outcome isn't known yet. They outlive the run. */
const steps = clientVariables('Steps', record({ Open: list(record({ Address: text(), Reference: text() })) }))

/** What was chosen for them, which stays in this run: it may say who the cardholder is. */
const choices = new Map<string, string>()

const openStep = ({ address }: Endpoint) => steps.Open.find(({ Address }) => Address === address)

const keepOpen = (open: typeof steps.Open) =>
  runInAction(() => {
    steps.Open = open
  })

const settle = (reference: string) => keepOpen(steps.Open.filter(({ Reference }) => Reference !== reference))

/** A step that was refused has moved nothing. */
const wasRefused = (outcome: { Success?: boolean; IsSuccess?: boolean }) => outcome.Success === false || outcome.IsSuccess === false

/**
 * What became of the last step of this kind whose answer was lost; nothing where none is open, or where it was never done.
 * Throws `NotConfirmed` while nobody can say.
 */
export async function lastOutcome<O>(endpoint: Endpoint<any, O>): Promise<O | undefined> {
  const open = openStep(endpoint)
  if (!open) return
  const ask = () => endpoint({}, { reference: open.Reference, asks: true })
  // What broke the connection is often over a moment later.
  const askAgain = async (error: unknown) => {
    if (!(error instanceof CommunicationError)) throw error
    await new Promise(done => setTimeout(done, 2000))
    return ask()
  }
  try {
    const outcome = await ask().catch(askAgain)
    settle(open.Reference)
    return outcome
  } catch (error) {
    if (error instanceof CommunicationError) throw new NotConfirmed(error.message)
    if (!(error instanceof NeverDone)) throw error
    settle(open.Reference)
  }
}

/**
 * Whatever pays, credits, redeems, reserves or exchanges: the back end does it once, whatever is tapped, lost or closed.
 * Where the answer is lost it asks for the outcome, and throws `NotConfirmed` when that is lost too. The next call asks first.
 */
export async function once<I, O>(endpoint: Endpoint<I, O>, inputs: Partial<I>): Promise<O> {
  const choice = toJSON(endpoint.inputs, endpoint.inputs(inputs))
  const open = openStep(endpoint)
  const earlier = await lastOutcome(endpoint)
  if (earlier) {
    if (choices.get(open!.Reference) === choice) return earlier
    if (!wasRefused(earlier)) throw new DoneBefore()
  }

  if (!isOnline()) throw new CommunicationError('The phone is offline')
  const Reference = crypto.randomUUID()
  choices.set(Reference, choice)
  keepOpen([...steps.Open, { Address: endpoint.address, Reference }])
  try {
    const outcome = await endpoint(inputs, { reference: Reference })
    settle(Reference)
    return outcome
  } catch (error) {
    if (error instanceof CommunicationError) {
      const outcome = await lastOutcome(endpoint)
      if (outcome) return outcome
    }
    // Refused, or never done: nothing has moved.
    settle(Reference)
    throw error
  }
}
