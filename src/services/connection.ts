import { askToConfirm } from '../platform/confirm'
import { GetMessage } from './messages'

/** For a step that needs a network, while there is none: whether the cardholder wants another try. */
export const askToTryAgain = () =>
  askToConfirm({
    title: GetMessage('NoConnectionText'),
    message: GetMessage('InternetLostText'),
    cancel: GetMessage('CancelText'),
    confirm: GetMessage('TryAgainText'),
  })
