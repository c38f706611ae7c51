import { MenuIcon } from '../../app/frames/headerIcons'
import { Layout } from '../../app/frames/layouts'
import { lockOut } from '../../app/gate'
import { signedIn } from '../../app/session'
import { GetBrevantaCredentialsSettings, SignIn } from '../../contracts/endpoints/credentials'
import { GetLocalUserInfo } from '../../localdb/settings'
import { LogMessage } from '../../logging/messageLog'
import { boolean, type Of, record, say, Screen, screen, Source, tried } from '../../runtime'
import { SnackBar } from '../../services/messages'
import { TriggerOfflineDataSync } from '../../sync/run'
import { Header } from '../../ui/Header'
import { whenRead } from '../../ui/states'
import { Veil } from '../../ui/Veil'
import { loadCredentialsKit } from './credentialsKit'
import css from './credentialsKit.module.css'
import { syncOnTheWay } from './loginSync'
import { stepAfterSignIn } from './rules'

/** The PIN is blocked or forgotten: another one is chosen after the sign-in. */
const Inputs = record({ IsPinForgotten: boolean() })

class BrevantaCredentialsLogin extends Screen<Of<typeof Inputs>> {
  override get flow() {
    return 'UI_BrevantaCredentials'
  }

  GetBrevantaCredentialsSettings = new Source(this, GetBrevantaCredentialsSettings.outputs(), () => GetBrevantaCredentialsSettings(), {
    then: () => this.RunSdk(),
  })
  IsWidgetOpen = false

  /** The former session stands until the new one takes its place: whoever goes back finds it as it was. */
  OnInitialize() {
    lockOut()
  }

  OnReady() {
    // While somebody types, a new phone makes its database.
    void tried(GetLocalUserInfo.first())
    return loadCredentialsKit()
  }

  /** On a poor line the kit takes long to come. Once it should be there, it gets seven more chances, half a second apart. */
  async RunSdk() {
    const isLate = this.pause(60_000)
    for (let chances = 8; chances; chances--) {
      await Promise.race([isLate, loadCredentialsKit().catch(() => {})]) // again, where it failed
      if (this.left || this.OpenWidget()) return
      await this.pause(500)
    }
    return this.OnError_SDK()
  }

  OpenWidget(): boolean {
    const { BaseUrl, BrevantaCredentials_ClientId } = this.GetBrevantaCredentialsSettings.answer
    try {
      new BrevantaCredentials.BrevantaCredentials('#WebSdkContainer', BrevantaCredentials_ClientId, {
        baseUrl: BaseUrl,
        onSuccess: ({ authorization_code = '', code_verifier = '' }) =>
          this.run(() => this.OnResponse_CredentialsSDK(authorization_code, code_verifier).finally(this.OpenWidgetAgain)),
      }).open()
      this.IsWidgetOpen = true
    } catch {
      document.getElementById('WebSdkContainer')!.replaceChildren()
    }
    return this.IsWidgetOpen
  }

  /** A form that has gone with its answer comes back for whoever isn't in yet. */
  OpenWidgetAgain() {
    if (!this.left && !document.getElementById('WebSdkContainer')!.hasChildNodes()) this.OpenWidget()
  }

  async OnError_SDK() {
    const ErrorCode = 'Credentials SDK failed to load'
    LogMessage(ErrorCode, 'SDK_CRED')
    await this.go('IncidentScreen', { IsErrorScreen: true, ErrorCode })
  }

  OnResponse_CredentialsSDK(AuthorizationCode: string, CodeVerifier: string) {
    return this.busy(async () => {
      const answer = AuthorizationCode && CodeVerifier ? await SignIn({ AuthorizationCode, CodeVerifier }) : SignIn.outputs()
      if (!answer.IsSuccess) return SnackBar(say('Não foi possível entrar. Tente novamente.', 'We couldn’t sign you in. Please try again.'))
      const isSomebodyElse = await signedIn(answer)
      // Another cardholder's PIN was neither blocked nor forgotten here, and still opens their own phone.
      const isNewPinNeeded = answer.IsNewPinNeeded || (this.inputs.IsPinForgotten && !isSomebodyElse)
      // Who comes for the first time may have given a name elsewhere. The others go on at once.
      if (!answer.HasPin) await syncOnTheWay('AccountInfo')
      else if (isNewPinNeeded) TriggerOfflineDataSync('AccountInfo')
      const { LocalUserInfo } = await GetLocalUserInfo.first()
      await this.go(...stepAfterSignIn(answer.HasPin, LocalUserInfo.UserProfile_UserName, isNewPinNeeded))
    })
  }
}

export default screen(Inputs, BrevantaCredentialsLogin, page => (
  <Layout header={<Header start={<MenuIcon />} />}>
    {whenRead(page.GetBrevantaCredentialsSettings, <Veil />, () => !page.IsWidgetOpen && <Veil />)}
    <div id="WebSdkContainer" class={css.widget} />
  </Layout>
))
