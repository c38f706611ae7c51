/*
 * Buttons that say what is out of date or cut off and offer another try. The two for balance and
 * purchases leave the retry to whoever shows them; the one for the network brings its own, in
 * `LookAgain`.
 */
import type { ComponentChildren } from 'preact'
import { Settings_Change } from '../localdb/settings'
import { testNetwork } from '../platform/network'
import { Block, block, now, say } from '../runtime'
import { GetMessage, SnackBar } from '../services/messages'
import { OfflineIcon, RetryIcon } from './icons'
import css from './StatusMessage.module.css'

interface Retry {
  /** Tries again. */
  onClick(): unknown
}

const StatusMessage = ({ icon, children, onClick }: Retry & { icon: ComponentChildren; children: string }) => (
  <button type="button" class={css.message} onClick={onClick}>
    {icon}
    <span>{children}</span>
    <b>{GetMessage('TryAgainText')}</b>
  </button>
)

class NetworkStatus extends Block {
  LookAgain() {
    return this.busy(async () => {
      // Awaited before the test, so the time of this try is noted even when the network turns out
      // to be still away.
      await Settings_Change(row => {
        row.LastRetryConnect = now()
      })
      // Only failure is told here. When the test succeeds, this method shows nothing and it is for
      // the screen to stop rendering the message.
      if (!(await testNetwork())) SnackBar(GetMessage('NoInternetConnectionMessage'))
    })
  }
}

/** For a screen that goes on without a network: `{!CheckConnection() && <NetworkStatusMessage />}`. */
export const NetworkStatusMessage = block(NetworkStatus, ({ LookAgain }) => (
  <StatusMessage icon={<OfflineIcon />} onClick={LookAgain}>
    {GetMessage('NoConnectionText')}
  </StatusMessage>
))

export const BalanceStatusMessage = (retry: Retry) => (
  <StatusMessage icon={<RetryIcon />} {...retry}>
    {say('Saldo por atualizar', 'Balance not up to date')}
  </StatusMessage>
)

export const PurchasesStatusMessage = (retry: Retry) => (
  <StatusMessage icon={<RetryIcon />} {...retry}>
    {say('Compras por atualizar', 'Purchases not up to date')}
  </StatusMessage>
)
