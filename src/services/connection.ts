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
 * For a change that may go twice. Where its answer is lost all the same,
 * the screen reads what holds now before anybody hears of a failure.
 */
export async function changeOrRead<T>(change: () => Promise<T>, read: () => Promise<unknown>): Promise<T> {
  try {
    return await onceMore(change)
  } catch (error) {
    if (error instanceof CommunicationError) await read().catch(() => {})
    throw error
  }
}
