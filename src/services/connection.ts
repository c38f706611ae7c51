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
 * For a change that may go twice. Where its answer is lost all the same, the screen reads what holds now
 * before anybody hears of a failure. Gives nothing where that shows that the change `isDone`.
 */
export async function changeOrRead<T>(
  change: () => Promise<T>,
  read: () => Promise<unknown>,
  isDone: () => boolean | Promise<boolean>,
): Promise<T | undefined>
export async function changeOrRead<T>(change: () => Promise<T>, read: () => Promise<unknown>): Promise<T>
export async function changeOrRead<T>(
  change: () => Promise<T>,
  read: () => Promise<unknown>,
  isDone: () => boolean | Promise<boolean> = () => false,
) {
  try {
    return await onceMore(change)
  } catch (error) {
    if (error instanceof CommunicationError) await read().catch(() => {})
    if (error instanceof CommunicationError && (await isDone())) return undefined
    throw error
  }
}
