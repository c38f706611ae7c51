import { GetUserInformation, GetVersionControl_OperationFlags } from '../contracts/endpoints/start'
import { EndSession } from '../contracts/endpoints/app'
import { GetLocalSettings } from '../localdb/settings'
import { trace } from '../logging/messageLog'
import { NavigationLog } from '../logging/NavigationLog'
import { askToConfirm } from '../platform/confirm'
import { hideSplashPicture } from '../platform/shell'
import { InvalidSession, onceMore, OutdatedApp, preload, record, say, Screen, screen, Source, tried } from '../runtime'
import { Async_SendSplashDuration, CloseApp } from '../services/app'
import { CheckConnection } from '../services/device'
import { GetMessage } from '../services/messages'
import { Velmora_MCS } from '../services/variables'
import { ForgetCardholder, KeepOnlyDataOf } from '../sync/run'
import { Slow } from '../ui/Slow'
import { firstScreen } from './firstScreen'
import { enter, lockOut } from './gate'
import { Layout_Blank } from './frames/layouts'
import { InvalidateSession, keepRecoveryToken } from './session'
import css from './Splash.module.css'

/** Behind the other screens nobody sees it, but the phone would draw it. */
const showPicture = (isShown: boolean) => document.getElementById('splash')?.toggleAttribute('hidden', !isShown)

/** The start: who is on this phone, and which screen comes first. Its picture stands in the page itself. */
class Splash extends Screen {
  override get flow() {
    return 'Splash'
  }
  readonly startedAt = Date.now()
  HasFailed = false

  GetUserInformation = new Source(
    this,
    GetUserInformation.outputs(),
    (Token?: string) => (Token ? GetUserInformation({ Token }) : onceMore(GetUserInformation)),
    { onDemand: true },
  )
  GetVersionControl_OperationFlags = new Source(
    this,
    GetVersionControl_OperationFlags.outputs(),
    () => onceMore(GetVersionControl_OperationFlags),
    { onDemand: true },
  )

  OnInitialize() {
    lockOut()
    showPicture(true)
  }

  /** A fresh phone gets its database once its first screen has come with all that it shows. */
  OnDestroy() {
    showPicture(false)
    setTimeout(() => dispatchEvent(new Event('firstscreen')), 1500)
  }

  /** Nobody has ever been let in here. */
  get IsFreshPhone() {
    return !Velmora_MCS.VirtualCardNumber
  }

  async OnReady() {
    hideSplashPicture()
    const answers = [this.GetUserInformation.refresh()]
    if (this.IsFreshPhone) {
      preload('Step1_2_TermsAndConditions')
      // No session can be lost there: both questions go at once.
      answers.push(this.GetVersionControl_OperationFlags.refresh())
    }
    await Promise.all(answers)
    if (!this.IsFreshPhone) {
      if (!this.GetUserInformation.answer.IsSignedIn) await this.RecoverLoginFromServer()
      await this.GetVersionControl_OperationFlags.refresh()
    }
    await this.AfterLoadAll()
  }

  /** The session nearly always stands, so no start waits for the device database. Where it is lost, the kept token restores it once. */
  async RecoverLoginFromServer() {
    const Token = (await tried(GetLocalSettings()))?.Token
    if (!Token) return
    await this.GetUserInformation.refresh(Token)
    const { RecoverSessionToken } = this.GetUserInformation.answer
    if (RecoverSessionToken) await keepRecoveryToken(RecoverSessionToken)
  }

  async AfterLoadAll() {
    const { AppVersion, IsSignedIn, VirtualCardNumber, LogId, IsPinNeeded, IsPinBlocked } = this.GetUserInformation.answer
    const { OperationsFlagsBackOffice } = this.GetVersionControl_OperationFlags.answer
    if (IsSignedIn) await KeepOnlyDataOf({ VirtualCardNumber, LogId })
    if (OperationsFlagsBackOffice.RemoveAccount || OperationsFlagsBackOffice.UnassociateCard) {
      await ForgetCardholder()
      // Tells the back end that it is done. Should that get lost, the next start hears the order again.
      await EndSession().catch(() => {})
    }
    const [name, inputs] = firstScreen({ IsSignedIn, AppVersion, IsPinNeeded, IsPinBlocked, Orders: OperationsFlagsBackOffice })
    Async_SendSplashDuration(Date.now() - this.startedAt)
    if (name === 'HomePage') await enter()
    else await this.go(name, inputs, 'None')
  }

  /** A lost network fails twice, in the call and in the frame: one question is enough. */
  async OnError(error: unknown) {
    if (this.HasFailed) return
    this.HasFailed = true
    if (error instanceof OutdatedApp) throw error
    trace('Splash', error)
    if (error instanceof InvalidSession) {
      // It is over there already: should the back end not answer now, the way on stays open.
      await InvalidateSession().catch(() => {})
      return this.go('IncidentScreen', { IsInvalidSession: true })
    }
    const isRetry = await askToConfirm({
      ...(CheckConnection()
        ? { title: GetMessage('RemoteErrorTitle'), message: `${GetMessage('RemoteErrorText')} Code:(SSLFRBINV_SE) ` }
        : {
            title: GetMessage('NoConnectionText'),
            message: say(
              'A app precisa de Internet para confirmar o seu PIN. Depois de aberta, continua sem ela.',
              'The app needs the Internet to check your PIN. Once open, it goes on without.',
            ),
          }),
      cancel: GetMessage('CancelText'),
      confirm: GetMessage('TryAgainText'),
    })
    // Another screen has come meanwhile: that isn't the cardholder's no.
    if (this.left) return
    if (isRetry) return this.go('Splash', {}, 'None')
    CloseApp()
    // A browser may leave the window open: then there is still a way on.
    await this.go('IncidentScreen', { IsWithoutConnection: true }, 'None')
  }
}

export default screen(record({}), Splash, () => (
  <Layout_Blank
    footer={
      <div class={css.wait}>
        <Slow />
      </div>
    }>
    <NavigationLog Page="Splash" IsLoggedInArea={false} />
  </Layout_Blank>
))
