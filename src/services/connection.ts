import { askToConfirm } from '../platform/confirm'
import { CommunicationError, onceMore } from '../runtime'
import { CheckConnection } from './device'
import { GetMessage } from './messages'

/** For a step that needs a network: true once there is one, false when the cardholder no longer wants to try. */
export async function findNetwork(): Promise<boolean> {
  while (!CheckConnection()) {
    const isWanted = await askToConfirm({
      title: GetMessage('NoConnectionText'),
      message: GetMessage('InternetLostText'),
      cancel: GetMessage('CancelText'),
      confirm: GetMessage('TryAgainText'),
    })
    if (!isWanted) return false
  }
  return true
}

/**
 * For a change that may go twice. Where its answer is lost all the same, the screen reads what holds now before anybody hears
 * of a failure: if the change is done, `read` gives the answer that was lost.
 */
export async function changeOrRead<T>(change: () => Promise<T>, read: () => Promise<T | false | void>): Promise<T> {
  try {
    return await onceMore(change)
  } catch (error) {
    const answer = error instanceof CommunicationError && (await read().catch(() => {}))
    if (answer) return answer
    throw error
  }
}
