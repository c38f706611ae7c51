import { askToConfirm } from '../platform/confirm'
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
