import { IsRunOpen } from '../contracts/endpoints/app'
import { DatabaseError } from '../localdb/connection'
import { trace } from '../logging/messageLog'
import { testNetwork } from '../platform/network'
import {
  AppError,
  CommunicationError,
  endsVisit,
  go,
  hasLedOut,
  leadsOut,
  Misfit,
  NotAuthenticated,
  OutdatedApp,
  PartLost,
  ProofNeeded,
  RemoteError,
  thisRun,
} from '../runtime'
import { failureText, SnackBar, somethingWentWrong } from '../services/messages'
import { isCardholder } from './gate'

const misfits = new Set<string>()

/** Gets what no step, block or screen handled: the log learns the flow, the cardholder what it means. */
export function handleError(error: unknown, flow: string): unknown {
  // The cardholder was asked for the PIN, and changed their mind.
  if (error instanceof ProofNeeded) return
  // The log's alone: what the cardholder hears depends on who asked. What is asked again and again would fill it.
  if (error instanceof Misfit) {
    if (!misfits.has(error.message)) trace(flow, error)
    misfits.add(error.message)
    return
  }
  // What was still on its way when the app was closed to its holder leads nobody off the way back in.
  if (error instanceof NotAuthenticated && !isCardholder()) return
  trace(flow, error)
  if (endsVisit(error)) return leadOut(error, flow)
  if (error instanceof PartLost) return location.assign('/')
  return tell(error)
}

/** To whatever may help against a refusal. */
async function leadOut(error: AppError, flow: string) {
  const { secret } = thisRun
  const isRefusedInVain = !leadsOut(error.name) && (await isInVain(error))
  // Another refusal has led there meanwhile: whoever types the PIN by now isn't interrupted.
  if (secret !== thisRun.secret) return
  if (isRefusedInVain) return tell(error)
  // The start restores the session where it can, and asks for the PIN.
  if (!(error instanceof OutdatedApp)) return go('Splash', {}, 'None')
  // Where the screen that offers the new version has left with the old one, the next page has it.
  return go('ForceApp_Update', {}, 'None').catch(failure =>
    failure instanceof OutdatedApp ? location.assign('/') : handleError(failure, flow),
  )
}

/**
 * The app has led out for such a refusal a moment ago, and now this run of it is open. One call that is refused all the same would keep
 * everybody from the till: it counts as unanswered, and all else goes on.
 */
export async function isInVain({ name }: Error) {
  if (!isCardholder() || !hasLedOut(name)) return false
  return IsRunOpen({}, { seconds: 5 }).then(
    ({ IsOpen }) => IsOpen,
    // A back end that doesn't know the question says nothing of the PIN, which may be over: the start asks for it.
    failure => !(failure instanceof OutdatedApp) || name === failure.name,
  )
}

function tell(error: unknown) {
  if (error instanceof AppError && error.isOnPage) return
  // Whoever has just lost the network may be the first to tell.
  if (error instanceof CommunicationError || error instanceof RemoteError) return testNetwork().then(() => SnackBar(failureText(error)))
  SnackBar(error instanceof DatabaseError ? failureText(error) : somethingWentWrong())
}
