import type { ComponentChildren } from 'preact'
import { say } from '../runtime/texts'
import { GetMessage } from '../services/messages'
import { OfflineIcon, RetryIcon } from './icons'
import css from './StatusMessage.module.css'

interface Retry {
  /** Tries again. */
  onClick(): unknown
}

const StatusMessage = ({ icon, children, onClick }: Retry & { icon: ComponentChildren; children: string }) => (
  <button type="button" class={css.message} onClick={onClick}>
    {icon}<span>{children}</span><b>{GetMessage('TryAgainText')}</b>
  </button>
)

export const NetworkStatusMessage = (retry: Retry) =>
  <StatusMessage icon={<OfflineIcon />} {...retry}>{GetMessage('NoConnectionText')}</StatusMessage>

export const BalanceStatusMessage = (retry: Retry) =>
  <StatusMessage icon={<RetryIcon />} {...retry}>{say('Saldo por atualizar', 'Balance not up to date')}</StatusMessage>
