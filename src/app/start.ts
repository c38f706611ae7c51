import { GetUserInformation, GetVersionControl_OperationFlags } from '../contracts/endpoints/start'
import { EndSession } from '../contracts/endpoints/app'
import { GetLocalSettings } from '../localdb/settings'
import { trace } from '../logging/messageLog'
import { askToConfirm } from '../platform/confirm'
import { testNetwork } from '../platform/network'
import { onResume } from '../platform/shell'
import { InvalidSession, OutdatedApp, say, Screen, screenInView, Source, tried, unhandled } from '../runtime'
import { Async_SendSplashDuration, CloseApp } from '../services/app'
import { failureText, GetMessage } from '../services/messages'
import { Velmora_MCS } from '../services/variables'
import { ForgetCardholder, KeepOnlyDataOf } from '../sync/run'
import { firstScreen } from './firstScreen'
import { enter } from './gate'
import { InvalidateSession, keepRecoveryToken } from './session'

/** A screen that may stand while the back end says who is on this phone, and what the back office has ordered. */
export abstract class StartScreen<I = {}> extends Screen<I> {
  readonly startedAt = Date.now()
  HasFailed = false
  IsSessionOver = false

  GetUserInformation = new Source(
    this,
    GetUserInformation.outputs(),
    (Token?: string) => GetUserInformation({ Token }, { isSentOnce: Boolean(Token) }),
    { onDemand: true, canWait: true },
  )
  GetVersionControl_OperationFlags = new Source(
    this,
    GetVersionControl_OperationFlags.outputs(),
    () => GetVersionControl_OperationFlags(),
    { onDemand: true, canWait: true },
  )

  /** Nobody has ever been let in here. */
  get IsFreshPhone() {
    return !Velmora_MCS.VirtualCardNumber
  }

  /** Leads where the back end says. True where that is this screen. */
  async Start(): Promise<boolean> {
    try {
      return await this.#findWay()
    } catch (error) {
      await this.StartFailed(error)
      return false
    }
  }

  /** Asks both questions at once. */
  async #findWay() {
    await Promise.all([this.GetUserInformation.refresh(), this.GetVersionControl_OperationFlags.refresh()])
    if (!this.GetUserInformation.answer.IsSignedIn && !this.IsFreshPhone) await this.RecoverLoginFromServer()
    return this.AfterLoadAll()
  }

  /** Whoever has found a network meanwhile needn't say so. While a service stays broken, the question that says so stands still. */
  override readAgain(): Promise<unknown> {
    return this.HasFailed ? this.#findWay().catch(this.StartFailed) : super.readAgain()
  }

  /** The session nearly always stands, so no start waits for the device database. Where it is lost, the kept token restores it once. */
  async RecoverLoginFromServer() {
    const Token = (await tried(GetLocalSettings()))?.Token
    this.IsSessionOver = !Token
    if (!Token) return
    await this.GetUserInformation.refresh(Token)
    const { RecoverSessionToken } = this.GetUserInformation.answer
    if (RecoverSessionToken) await keepRecoveryToken(RecoverSessionToken)
    // Nobody was signed in when it was asked before.
    await this.GetVersionControl_OperationFlags.refresh()
  }

  async AfterLoadAll() {
    const { AppVersion, IsSignedIn, VirtualCardNumber, LogId, IsPinNeeded, IsPinBlocked } = this.GetUserInformation.answer
    const { OperationsFlagsBackOffice: Orders } = this.GetVersionControl_OperationFlags.answer
    const mustForget = Orders.RemoveAccount || Orders.UnassociateCard
    // On a fresh phone the database would open only after the first screen.
    if (IsSignedIn || mustForget) dispatchEvent(new Event('firstscreen'))
    const isSomebodyElse = IsSignedIn && (await KeepOnlyDataOf({ VirtualCardNumber, LogId }))
    Velmora_MCS.IsPinNeeded = IsPinNeeded
    if (mustForget) {
      await ForgetCardholder()
      // Tells the back end that it is done. Should that get lost, the next start hears the order again.
      await EndSession().catch(() => {})
    }
    const [name, inputs] = firstScreen({ IsSignedIn, IsSessionOver: this.IsSessionOver, AppVersion, IsPinNeeded, IsPinBlocked, Orders })
    Async_SendSplashDuration(Date.now() - this.startedAt)
    if (name === screenInView() && !inputs.IsPinBlocked && !this.HasFailed) {
      // The name that stands there was the last cardholder's.
      if (isSomebodyElse) void this.run(() => this.readSources())
      return true
    }
    if (name === 'HomePage') await enter()
    else await this.go(name, inputs, 'None')
    return false
  }

  /** A lost network fails twice, in the call and in the frame: one question is enough. */
  async StartFailed(error: unknown): Promise<void> {
    if (this.HasFailed) return
    this.HasFailed = true
    if (error instanceof OutdatedApp) return void unhandled(error, 'Splash')
    trace('Splash', error)
    if (error instanceof InvalidSession) {
      // The back end has ended the session already: should it not answer now, the way on stays open.
      await InvalidateSession().catch(() => {})
      return this.go('IncidentScreen', { IsInvalidSession: true })
    }
    const again = () => this.go('Splash', {}, 'None')
    // Who comes back from the phone's settings or a hotel's sign-in page needn't say so.
    this.untilLeft(onResume(() => this.run(again)))
    const isOnline = await testNetwork()
    // The network has come back meanwhile, and the start with it.
    if (this.left) return
    const isRetry = await askToConfirm({
      ...(isOnline
        ? { title: GetMessage('RemoteErrorTitle'), message: `${failureText(error)} Code:(SSLFRBINV_SE) ` }
        : {
            title: GetMessage('NoConnectionText'),
            message: say(
              'A app precisa de Internet para abrir e para o código na caixa.',
              'The app needs the Internet to open, and for the code at the till.',
            ),
          }),
      cancel: GetMessage('CancelText'),
      confirm: GetMessage('TryAgainText'),
    })
    // Another screen has come meanwhile: that isn't the cardholder's no.
    if (this.left) return
    if (isRetry) return again()
    CloseApp()
    // A browser may leave the window open: then there is still a way on.
    await this.go('IncidentScreen', { IsErrorScreen: isOnline, IsWithoutConnection: !isOnline }, 'None')
  }
}
