import { DatabaseError } from '../localdb/connection'
import { trace } from '../logging/messageLog'
import { testNetwork } from '../platform/network'
import {
  AppError,
  CommunicationError,
  go,
  InvalidSession,
  Misfit,
  NotAuthenticated,
  OutdatedApp,
  PartLost,
  ProofNeeded,
  RemoteError,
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
  // The start restores the session where it can, and asks for the PIN.
  if (error instanceof InvalidSession || error instanceof NotAuthenticated) return go('Splash', {}, 'None')
  if (error instanceof PartLost) return location.assign('/')
  // Where the screen that offers the new version has left with the old one, the next page has it.
  if (error instanceof OutdatedApp)
    return go('ForceApp_Update', {}, 'None').catch(failure =>
      failure instanceof OutdatedApp ? location.assign('/') : handleError(failure, flow),
    )
  if (error instanceof AppError && error.isOnPage) return
  // Whoever has just lost the network may be the first to tell.
  if (error instanceof CommunicationError || error instanceof RemoteError) return testNetwork().then(() => SnackBar(failureText(error)))
  SnackBar(error instanceof DatabaseError ? failureText(error) : somethingWentWrong())
}
