/*
 * Fetches what the credentials site needs, along with its kit, and opens the site's form in the
 * container at the foot of the page. The source runs AskForForm, and a successful answer leads on
 * to RunSdk; any other shows that loading has failed. The header's arrow, the back key and a
 * missing PIN all leave by GoBack, which first asks whether the credentials have changed.
 */
import { MenuIconBack } from '../../app/frames/headerIcons'
import { Layout } from '../../app/frames/layouts'
import { CheckCredencialDiferences, Get_Data_To_Open_IDM_Site_ } from '../../contracts/endpoints/credentials'
import { CommunicationError, ProofNeeded, record, Screen, screen, Source } from '../../runtime'
import { Header } from '../../ui/Header'
import { LoadingFailed, whenRead } from '../../ui/states'
import { Veil } from '../../ui/Veil'
import { loadCredentialsKit } from './credentialsKit'
import css from './credentialsKit.module.css'

/** Where the cardholder changes the password. */
class BrevantaCredentialsEdit extends Screen {
  override get flow() {
    return 'UI_BrevantaCredentials'
  }

  Get_Data_To_Open_IDM_Site_ = new Source(this, Get_Data_To_Open_IDM_Site_.outputs(), () => this.AskForForm(), {
    then: data => {
      if (data.IsSuccess) return this.RunSdk()
    },
  })

  OnInitialize() {
    this.onBack(this.GoBack)
  }

  /** Without the PIN there is no form, and nothing to do here. */
  async AskForForm() {
    try {
      // Both must be there before the source has an answer, so RunSdk finds the kit loaded as well
      // as the token. If either fails, the source fails.
      const [data] = await Promise.all([Get_Data_To_Open_IDM_Site_(), loadCredentialsKit()])
      return data
    } catch (error) {
      // The error is still thrown on after the way back, so the source doesn't take a missing form
      // for an answer and RunSdk isn't run.
      if (error instanceof ProofNeeded) await this.GoBack()
      throw error
    }
  }

  /**
   * Reads the source's answer, so it may run only once that has arrived, as it does from `then`.
   */
  async RunSdk() {
    const { BaseUrl, ClientId, Token } = this.Get_Data_To_Open_IDM_Site_.answer
    new BrevantaCredentials.SiteCredentials('#WebSdkContainer', ClientId, Token, { baseUrl: BaseUrl }).open()
  }

  /** Changed credentials end the session's, so the app starts again. Where nobody answers, the way back is open: home asks the same. */
  GoBack() {
    return this.busy(async () => {
      const { IsSuccess, IDMCredentialHasChanged } = await CheckCredencialDiferences({}, { seconds: 3 }).catch(error => {
        // No other error is replaced by the blank outputs: the rest are thrown on, and then
        // neither of the two ways below is taken.
        if (error instanceof CommunicationError) return CheckCredencialDiferences.outputs()
        throw error
      })
      if (IsSuccess && IDMCredentialHasChanged) await this.go('Splash')
      else await this.backTo('AccountManagement', { IsFromHome: false })
    })
  }
}

export default screen(record({}), BrevantaCredentialsEdit, page => (
  <Layout header={<Header start={<MenuIconBack BackEvent={page.GoBack} />} />}>
    {whenRead(
      page.Get_Data_To_Open_IDM_Site_,
      <Veil />,
      ({ IsSuccess }) => !IsSuccess && <LoadingFailed of={page.Get_Data_To_Open_IDM_Site_} />,
    )}
    <div id="WebSdkContainer" class={css.widget} />
  </Layout>
))
