import type { ComponentChildren } from 'preact'
import { onNetworkChange } from '../../platform/network'
import { onPushOpened } from '../../platform/push'
import { onResume } from '../../platform/shell'
import { Block, block, RemoteError, Velmora } from '../../runtime'
import { GetMessage } from '../../services/messages'
import { bringMissing, onSync, TriggerOfflineDataSync, type SyncEnd } from '../../sync/run'
import { isSheetOpen, Notice } from '../../ui/Notice'
import { Waiting } from '../../ui/Veil'
import { pushDestination } from '../appLinks'
import { hasEntered, openFromOutside } from '../gate'
import css from './layouts.module.css'
import { ChangeStatusBarColor } from '../theme'

export interface LayoutProps {
  IsStatusBarRed?: boolean
  /** Where everything on the screen is a card. */
  IsGroundSoft?: boolean
  header?: ComponentChildren
  footer?: ComponentChildren
  /** Above the footer: what the app would like to know. */
  asks?: ComponentChildren
  children?: ComponentChildren
  /** The app came back to the foreground and no push is waiting. A screen that has only `OnSyncComplete` gets news of the card then. */
  OnResume?(): unknown
  NetworkStatusChange?(change: { IsOnline: boolean }): unknown
  OnSyncStart?(run: { SyncUnit: string }): unknown
  OnSyncComplete?(run: SyncEnd): unknown
  OnSyncError?(run: { SyncUnit: string; ErrorMessage: string }): unknown
  OnPushNotify?(push: { URL: string }): unknown
}

interface Kind {
  /** Colours the status bar when ready. */
  paintsStatusBar?: boolean
  /** Stands before the PIN was accepted: an opened push waits for the cardholder to come in. */
  keepsPush?: boolean
  /** Without a network the screen can't go on: its flow gets an error. */
  needsNetwork?: boolean
}

/** The frame of a screen: it turns what happens to the phone into events of the screen, and waits for its steps. */
const layout = (kind: Kind) => {
  class Layout extends Block<LayoutProps> {
    #isRed = false

    /** What the screen itself has painted since stays, until it wants another colour here. */
    OnParametersChanged() {
      if (kind.paintsStatusBar && this.#isRed !== (this.inputs.IsStatusBarRed ?? false)) this.PaintStatusBar()
    }

    PaintStatusBar() {
      this.#isRed = this.inputs.IsStatusBarRed ?? false
      ChangeStatusBarColor(this.#isRed)
    }

    OnReady() {
      if (kind.paintsStatusBar) this.PaintStatusBar()
      this.untilLeft(onResume(() => this.run(this.TriggerOnResume)))
      this.untilLeft(onNetworkChange(IsOnline => this.run(() => this.TriggerOnNetworkStatusChanged(IsOnline))))
      this.on(window, 'online', () => hasEntered() && bringMissing())
      this.untilLeft(
        onSync({
          start: run => this.run(() => this.inputs.OnSyncStart?.(run)),
          complete: run => this.run(() => this.inputs.OnSyncComplete?.(run)),
          error: run => this.run(() => this.inputs.OnSyncError?.(run)),
        }),
      )
      // Never taken back: the next screen's layout replaces it, and no push falls between the two.
      onPushOpened(({ url }) => this.run(() => this.MarketingCloudPushNotify(pushDestination(url))))
    }

    async TriggerOnResume() {
      const waiting = Velmora.DeepLinkDestination_Push,
        { OnResume, OnSyncComplete } = this.inputs
      if (waiting && !kind.keepsPush) await openFromOutside(waiting)
      else if (OnResume) await OnResume()
      // Somebody with the same card may have used it meanwhile.
      else if (OnSyncComplete && hasEntered()) TriggerOfflineDataSync('Balance', 'StampsBook', 'Vouchers')
    }

    async TriggerOnNetworkStatusChanged(IsOnline: boolean) {
      // The screen's own step comes first, and ends with the screen. The phone catches up all the same.
      const left = new Promise<void>(done => this.untilLeft(done))
      await Promise.race([this.inputs.NetworkStatusChange?.({ IsOnline }), left])
      if (!IsOnline && kind.needsNetwork) throw new RemoteError(GetMessage('NoConnectionText'))
      if (IsOnline && hasEntered()) TriggerOfflineDataSync('DeviceOfflineData')
    }

    async MarketingCloudPushNotify(URL: string) {
      if (kind.keepsPush) Velmora.DeepLinkDestination_Push = URL
      await this.inputs.OnPushNotify?.({ URL })
      if (!kind.keepsPush) await openFromOutside(URL)
    }
  }

  return block(Layout, ({ inputs, isBusy }) => (
    <div class={inputs.IsGroundSoft ? `${css.screen} ${css.soft}` : css.screen}>
      {inputs.header}
      <div class={css.stage} style={inputs.footer ? undefined : '--below: var(--safe-bottom)'}>
        <main class={css.content}>{inputs.children}</main>
      </div>
      <Notice />
      {inputs.asks}
      {inputs.footer}
      <Waiting isBusy={isBusy && !isSheetOpen()} />
    </div>
  ))
}

/** The frame of most screens. */
export const Layout = layout({ paintsStatusBar: true })
/** For the online shop, which colours the phone's status bar itself. */
export const Layout_Qen = layout({})
/** For the start, and for screens that stop everything. */
export const Layout_Outside = layout({ paintsStatusBar: true, needsNetwork: true })
/** What `Layout_Blank` stands on: its screens colour the phone's status bar themselves. */
export const BlankFrame = layout({ needsNetwork: true })
/** For screens before the PIN: an opened push waits until the cardholder has come in. */
export const Layout_PinNew = layout({ paintsStatusBar: true, keepsPush: true })

/** Another name for `Layout`. */
export const LayoutAlt = Layout
/** Another name for `Layout`. */
export const LayoutPayment = Layout
/** Another name for `Layout`. */
export const Layout_Headerless = Layout
/** Another name for `Layout`. */
export const Layout_Filters = Layout
/** Another name for `Layout_PinNew`. */
export const Layout_PinValidation = Layout_PinNew
