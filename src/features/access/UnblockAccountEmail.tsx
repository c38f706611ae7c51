import { MenuIconBack } from '../../app/frames/headerIcons'
import { Layout } from '../../app/frames/layouts'
import { PrefetchImages } from '../../app/frames/PrefetchImages'
import { RecoveryCode_ValidateFromEmail_IM, StartUnblockFlow } from '../../contracts/endpoints/UI_Validations'
import { GetLocalUserInfo } from '../../localdb/settings'
import { NavigationLog } from '../../logging/NavigationLog'
import { SendNavigationLog } from '../../logging/usageLog'
import { CommunicationError } from '../../runtime/errors'
import { record, text, type Of } from '../../runtime/record'
import { Screen, screen } from '../../runtime/screen'
import { say } from '../../runtime/texts'
import { GetMessage, SnackBar } from '../../services/messages'
import { Button } from '../../ui/Button'
import { TextField } from '../../ui/fields'
import { Header } from '../../ui/Header'
import { digitsOf } from './rules'
import { Step } from './Step'

/** The e-mail that is on its way, and the process that its code belongs to. */
const Inputs = record({ EmailAddressMasked: text(), ProcessNonce: text() })

class UnblockAccountEmail extends Screen<Of<typeof Inputs>> {
  override get flow() { return 'UI_Validations' }

  Code = ''
  Fault = ''

  OnInitialize() { this.onBack(this.Leave) }

  override OnError(error: unknown) {
    if (!(error instanceof CommunicationError)) throw error
    this.HandleNetworkException()
  }

  HandleNetworkException() { SnackBar(GetMessage('NoInternetConnectionMessage')) }

  /** Each new e-mail has opened this screen again: one step back would lead to an old one. */
  Leave() { return this.go('PinValidationEntryApp', { IsPinBlocked: true }, 'SlideFromLeft') }

  Type(Code: string) {
    this.Code = Code
    this.Fault = ''
    if (Code.length === 6) return this.NextOnClick()
  }

  NextOnClick() {
    return this.busy(async () => {
      const { Success, IsWrongCode } = await RecoveryCode_ValidateFromEmail_IM({ Code: this.Code, Nonce: this.inputs.ProcessNonce })
      if (Success) return this.go('RecoveryAndValidationPin', { IsPinConfiguration: true, IsReconfiguration: true, IsFromPinRecovery: true })
      this.Fault = IsWrongCode
        ? say('O código não está certo. Verifique o e-mail.', 'That code isn’t right. Check the e-mail.')
        : say('Este código já não é válido. Peça outro.', 'This code is no longer valid. Ask for another one.')
    })
  }

  Resend() {
    return this.busy(async () => {
      const { LocalUserInfo } = await GetLocalUserInfo.first()
      const { IsEmailUnblockFlow, ...process } = await StartUnblockFlow({ PhoneCountryCode: LocalUserInfo.UserProfile_PhoneCountry, PhoneNumber: LocalUserInfo.PhoneNumber })
      if (!IsEmailUnblockFlow) return this.OpenPinRecovery()
      await this.go('UnblockAccountEmail', process, 'None')
      SnackBar(say('Enviámos-lhe outro código.', 'We’ve sent you another code.'))
    })
  }

  InsertCardNumber() {
    return this.busy(async () => {
      await SendNavigationLog({ IsLoggedInArea: false, Page: 'UnblockAccountEmail', Action: 'enter card number' })
      await this.OpenPinRecovery()
    })
  }

  OpenPinRecovery() { return this.go('Step2_1_1_PinRecovery', { IsBackToUnblockWithEmail: true }) }
}

export default screen(Inputs, UnblockAccountEmail, page => (
  <Layout header={<Header start={<MenuIconBack BackEvent={page.Leave} />} />}>
    <NavigationLog Page="UnblockAccountEmail" IsLoggedInArea={false} />
    <PrefetchImages />
    <Step title={say('Veja o seu e-mail', 'Check your e-mail')}
      text={say(`Enviámos um código de 6 algarismos para ${page.inputs.EmailAddressMasked}. Vale 10 minutos.`, `We’ve sent a 6-digit code to ${page.inputs.EmailAddressMasked}. It’s good for 10 minutes.`)}
      action={say('Continuar', 'Continue')} isDisabled={page.Code.length < 6} onSubmit={page.NextOnClick}
      other={<>
        <Button look="plain" onClick={page.Resend}>{say('Enviar outro código', 'Send another code')}</Button>
        <Button look="plain" onClick={page.InsertCardNumber}>{say('Usar antes o número do cartão', 'Use the card’s number instead')}</Button>
      </>}>
      <TextField name="code" label={say('Código', 'Code')} inputMode="numeric" autocomplete="one-time-code" maxLength={6} value={page.Code} error={page.Fault} onInput={event => page.Type(digitsOf(event.currentTarget))} />
    </Step>
  </Layout>
))
