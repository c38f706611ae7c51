import { MenuIconBack } from '../../app/frames/headerIcons'
import { Layout } from '../../app/frames/layouts'
import { CallToSupportWrapper } from '../../app/links'
import { RecoverPinByCardNumber } from '../../contracts/endpoints/UI_Validations'
import { SetRecoveryPinRetry } from '../../localdb/preferences'
import { NavigationLog } from '../../logging/NavigationLog'
import { SendNavigationLog } from '../../logging/usageLog'
import { scanCode } from '../../platform/codeScanner'
import { boolean, record, type Of } from '../../runtime/record'
import { Screen, screen } from '../../runtime/screen'
import { say } from '../../runtime/texts'
import { Button } from '../../ui/Button'
import { TextField } from '../../ui/fields'
import { Header } from '../../ui/Header'
import { BarcodeIcon } from '../../ui/icons'
import { Sheet } from '../../ui/Sheet'
import { digitsOf, isCardNumber } from './rules'
import { Step } from './Step'
import css from './ways.module.css'

const Inputs = record({ IsBackToPinValidation: boolean(), IsBackToPinValidationEntryApp: boolean(), IsBackToUnblockWithEmail: boolean(), IsFromHelp: boolean() })

/** Who knows the card's number may choose another PIN. */
class Step2_1_1_PinRecovery extends Screen<Of<typeof Inputs>> {
  override get flow() { return 'UI_Validations' }

  CardNumber = ''
  MessageError = ''
  ShowPopUpError = false

  OnInitialize() { this.onBack(this.MenuBackEvent) }

  MenuBackEvent() {
    const { IsBackToPinValidation, IsBackToPinValidationEntryApp, IsBackToUnblockWithEmail } = this.inputs
    if (IsBackToPinValidation) return this.go('RecoveryAndValidationPin', { IsSetLastLoginDate: true, IsPinConfiguration: false }, 'SlideFromLeft')
    if (IsBackToPinValidationEntryApp) return this.go('PinValidationEntryApp', { DeepLinkDestination: '' }, 'SlideFromLeft')
    if (IsBackToUnblockWithEmail) return this.back()
  }

  Type(CardNumber: string) {
    this.CardNumber = CardNumber
    this.MessageError = ''
  }

  async ReadBarCode() {
    const { text } = await scanCode(say('Aponte para o código de barras do cartão', 'Point at the barcode on your card'), 'barcode')
    if (isCardNumber(text)) this.Type(text)
  }

  Recover() {
    if (!isCardNumber(this.CardNumber)) {
      this.MessageError = say('O número do cartão tem 13 algarismos.', 'A card’s number has 13 digits.')
      return
    }
    return this.busy(async () => {
      const { Success, RemainingAttempts } = await RecoverPinByCardNumber({ CardNumber: Number(this.CardNumber) })
      if (Success) return this.go('RecoveryAndValidationPin', { IsPinConfiguration: true, IsReconfiguration: true, IsFromPinRecovery: true })
      this.ShowPopUpError = RemainingAttempts === 0
      this.MessageError = say('Não é o número do seu cartão. Verifique e tente novamente.', 'That isn’t your card’s number. Check it and try again.')
    })
  }

  async Call() {
    await SendNavigationLog({ IsLoggedInArea: false, Page: 'Step2_1_1_PinRecovery', Functionality: 'ClientBlocked', Action: 'call' })
    CallToSupportWrapper()
  }

  async ExitPopUp() {
    await SetRecoveryPinRetry()
    this.ShowPopUpError = false
    this.Type('')
  }
}

export default screen(Inputs, Step2_1_1_PinRecovery, page => (
  <Layout header={<Header start={<MenuIconBack BackEvent={page.MenuBackEvent} />} />}>
    <NavigationLog Page="Step2_1_1_PinRecovery" IsLoggedInArea={false} />
    <Step title={say('Qual é o número do seu cartão?', 'What is your card’s number?')} text={say('Assim sabemos que é seu, e pode escolher outro PIN.', 'So we know that it’s yours, and you can choose another PIN.')}
      action={say('Continuar', 'Continue')} onSubmit={page.Recover}
      other={<Button look="plain" onClick={page.ReadBarCode}><BarcodeIcon />{say('Ler com a câmara', 'Scan it with the camera')}</Button>}>
      <TextField name="card" label={say('Número do cartão', 'Card number')} hint={say('Está na frente do cartão, por baixo do código de barras.', 'It’s on the front of the card, below the barcode.')}
        inputMode="numeric" autocomplete="off" enterkeyhint="next" maxLength={13} value={page.CardNumber} error={page.MessageError} onInput={event => page.Type(digitsOf(event.currentTarget))} />
    </Step>
    <Sheet isOpen={page.ShowPopUpError} title={say('Limite de tentativas excedido.', 'Too many tries.')} OnClose={page.ExitPopUp}>
      <div class={css.ways}>
        <img src="/art/help/lock.svg" alt="" />
        <p>{say('Por favor, contacte o Serviço de Apoio ao Cliente.', 'Please contact customer support.')}</p>
        <Button onClick={page.Call}>{say('Ligar', 'Call')}</Button>
        <Button look="plain" onClick={page.ExitPopUp}>{say('Sair', 'Leave')}</Button>
      </div>
    </Sheet>
  </Layout>
))
