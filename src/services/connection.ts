import { askToConfirm } from '../platform/confirm'
import { CommunicationError, onceMore } from '../runtime'
import { GetMessage } from './messages'

/** For a step that needs a network, while there is none: whether the cardholder wants another try. */
export const askToTryAgain = () =>
  askToConfirm({
    title: GetMessage('NoConnectionText'),
    message: GetMessage('InternetLostText'),
    cancel: GetMessage('CancelText'),
    confirm: GetMessage('TryAgainText'),
  })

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
