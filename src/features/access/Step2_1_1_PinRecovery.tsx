/*
 * Finds out who has forgotten the PIN by the number of the card, typed or scanned, and leads to a
 * proof. Recover sends the number and sorts the answer: straight to a new PIN, a sheet that points
 * to the e-mailed code or the password, a sheet for too many tries, or a message under the field.
 * The answer is held in Letter, which the sheet and EnterCode both read. The inputs say where the
 * cardholder came from, and so where the way back leads.
 */
import { MenuIconBack } from '../../app/frames/headerIcons'
import { Layout } from '../../app/frames/layouts'
import { CallToSupportWrapper } from '../../app/links'
import { RecoverPinByCardNumber } from '../../contracts/endpoints/validation'
import { SetRecoveryPinRetry } from '../../localdb/preferences'
import { NavigationLog } from '../../logging/NavigationLog'
import { logOf } from '../../logging/usageLog'
import { scanCode } from '../../platform/codeScanner'
import { boolean, type Of, record, say, screen, type WayBack } from '../../runtime'
import { digitsOf, isCardNumber } from '../../services/forms'
import { AndroidBackButtonAddListener } from '../../ui/AndroidBackButtonAddListener'
import { Button } from '../../ui/Button'
import { TextField } from '../../ui/fields'
import { Header } from '../../ui/Header'
import { BarcodeIcon } from '../../ui/icons'
import { Sheet } from '../../ui/Sheet'
import { ValidationScreen } from './flows'
import { keepLetter, letterOnItsWay } from './letter'
import { Step, StepFoot } from './Step'
import { Breakable } from '../../ui/Words'
import css from './ways.module.css'

const Page = 'Step2_1_1_PinRecovery'
const Log = logOf(Page)

const Inputs = record({
  IsBackToPinValidation: boolean(),
  IsBackToPinValidationEntryApp: boolean(),
  IsBackToUnblockWithEmail: boolean(),
  IsFromHelp: boolean(),
})

/** The card's number says who it is; then an e-mailed code or the password proves it, and another PIN may be chosen. */
class Step2_1_1_PinRecovery extends ValidationScreen<Of<typeof Inputs>> {
  /**
   * Held as text while it is typed, and turned into a number just before it is sent.
   */
  CardNumber = ''
  MessageError = ''
  ShowPopUpError = false
  /** The e-mail that is on its way, once the number was right. */
  Letter = RecoverPinByCardNumber.outputs()
  IsLetterShown = false

  /** Where the programme has ordered another PIN, this is the first screen: nothing lies behind it. */
  get IsFirstScreen() {
    // True when no input is true. With IsFromHelp alone, for example, it is false, and the screen
    // has a way back. Another boolean input would count here without a change.
    return !Object.values(this.inputs).includes(true)
  }

  OnInitialize() {
    // On a first screen no way back is registered; the view adds the listener that closes the app
    // instead.
    if (!this.IsFirstScreen) this.onBack(this.MenuBackEvent)
    const letter = letterOnItsWay()
    // A letter that was sent earlier opens its sheet at once. Whoever comes from the code screen
    // has just turned away from that letter, and whoever forgot the PIN at the PIN entry begins
    // with the number, so neither gets the sheet unasked.
    if (!letter || this.inputs.IsBackToPinValidation || this.inputs.IsBackToUnblockWithEmail) return
    // The sheet chooses between code and password by IsEmailUnblockFlow, so it is set here:
    // UnblockAccountEmail takes it out before it keeps a letter.
    this.Letter = RecoverPinByCardNumber.outputs({ IsEmailUnblockFlow: true, ...letter })
    this.IsLetterShown = true
  }

  /**
   * The first input that is true decides. If none of the three is, as after IsFromHelp alone,
   * nothing is returned and no screen is chosen here.
   */
  MenuBackEvent() {
    const { IsBackToPinValidation, IsBackToPinValidationEntryApp, IsBackToUnblockWithEmail } = this.inputs
    if (IsBackToPinValidation) return this.backTo('RecoveryAndValidationPin', { IsSetLastLoginDate: true, IsPinConfiguration: false })
    // Who has switched the PIN off was asked for it inside the app: the start leads them home.
    if (IsBackToPinValidationEntryApp) return this.backTo('PinValidationEntryApp', { DeepLinkDestination: '', IsStarting: true })
    if (IsBackToUnblockWithEmail) return this.EnterCode('SlideFromLeft')
  }

  /**
   * Typing, scanning and leaving the sheet of too many tries all set the number through here, so
   * an old message never stands under a new number.
   */
  Type(CardNumber: string) {
    this.CardNumber = CardNumber
    this.MessageError = ''
  }

  async ReadBarCode() {
    this.MessageError = ''
    const { text } = await scanCode(say('Aponte para o código de barras do cartão', 'Point at the barcode on your card'), 'barcode')
    // Any other barcode is dropped without a message, and a number typed before stays in the
    // field.
    if (isCardNumber(text)) this.Type(text)
  }

  Recover() {
    // Checked on the phone first, so that a half-typed number doesn't cost a request.
    if (!isCardNumber(this.CardNumber)) {
      this.MessageError = say('O número do cartão tem 13 algarismos.', 'A card’s number has 13 digits.')
      return
    }
    return this.busy(async () => {
      // A number of 13 digits is at most 9,999,999,999,999, far below 2 to the power of 53, so
      // Number holds it exactly.
      this.Letter = await RecoverPinByCardNumber({ CardNumber: Number(this.CardNumber) })
      // Stands before the branches below, because each of them leaves the method or changes what
      // is shown.
      keepLetter(this.Letter)
      const { Success, IsProven, RemainingAttempts } = this.Letter
      // Already proven: neither code nor password is needed, and the new PIN is chosen at once.
      if (Success && IsProven) return this.go('RecoveryAndValidationPin', { IsPinConfiguration: true, IsFromPinRecovery: true })
      if (Success) {
        // The number was right, but proof is still due. The sheet offers the code if
        // IsEmailUnblockFlow is true, and otherwise the password alone.
        this.IsLetterShown = true
        return
      }
      // Behind the limit nobody learns whether the number was right.
      this.ShowPopUpError = RemainingAttempts === 0
      // Exactly 0 attempts left opens the sheet and leaves the field without a message. With 2
      // left, say, the sheet stays closed and the message below appears.
      if (this.ShowPopUpError) return
      // Somebody else may have signed in on this phone: then it is their number all the same.
      this.MessageError = say(
        'Não é o número do cartão que está nesta app. Verifique-o, ou entre com a palavra-passe.',
        'That isn’t the number of the card in this app. Check it, or sign in with your password.',
      )
    })
  }

  CloseLetter() {
    // Letter itself is kept; sending the number again replaces it and can open the sheet once
    // more.
    this.IsLetterShown = false
  }

  /** Only the newest code counts: the screen that asks for it stands once, and knows that one. */
  EnterCode(transition: WayBack = 'Default') {
    // A nonce is there after a letter was found or sent during this visit, and then the code
    // screen gets the new process. Without one, as when the cardholder goes back having sent
    // nothing, the inputs are left out and the code screen isn't given empty ones.
    const { EmailAddressMasked, ProcessNonce } = this.Letter
    // The button in the sheet calls this through an arrow function; handed over directly, it would
    // pass the click event as the transition.
    return this.backTo('UnblockAccountEmail', ProcessNonce ? { EmailAddressMasked, ProcessNonce } : {}, transition)
  }

  SignIn() {
    return this.go('BrevantaCredentialsLogin', { IsPinForgotten: true })
  }

  Call() {
    Log({ IsLoggedInArea: false, Functionality: 'ClientBlocked', Action: 'call' })
    CallToSupportWrapper()
  }

  async ExitPopUp() {
    // Finished before the sheet closes, so no number can be sent from the form in between. Closing
    // the sheet and its second button both come through here.
    await SetRecoveryPinRetry()
    this.ShowPopUpError = false
    this.Type('')
  }
}

/**
 * The first screen has neither an arrow in the header nor a way back, and its text explains why
 * another PIN is needed.
 */
export default screen(Inputs, Step2_1_1_PinRecovery, page => (
  <Layout
    header={<Header start={!page.IsFirstScreen && <MenuIconBack BackEvent={page.MenuBackEvent} />} />}
    footer={<StepFoot>{say('Continuar', 'Continue')}</StepFoot>}>
    <NavigationLog Page={Page} IsLoggedInArea={false} />
    {page.IsFirstScreen && <AndroidBackButtonAddListener CloseAppOnSingleTap CloseAppOnDoubleTap />}
    <Step
      title={say('Qual é o número do seu cartão?', 'What is your card’s number?')}
      text={
        page.inputs.IsBackToPinValidation
          ? say('Depois escolhe outro PIN.', 'Then you’ll choose a new PIN.')
          : page.IsFirstScreen
            ? say(
                'Por segurança, o seu PIN deixou de servir. Confirme quem é e escolha outro.',
                'For your safety, your PIN no longer works. Confirm that it’s you, then choose a new one.',
              )
            : say('Depois confirma quem é e escolhe outro PIN.', 'Then you’ll confirm that it’s you, and choose a new PIN.')
      }
      onSubmit={page.Recover}>
      <TextField
        name="card"
        label={say('Número do cartão', 'Card number')}
        hint={say('Está na frente do cartão, por baixo do código de barras.', 'It’s on the front of the card, below the barcode.')}
        inputMode="numeric"
        autocomplete="off"
        enterkeyhint="next"
        value={page.CardNumber}
        error={page.MessageError}
        onInput={event => page.Type(digitsOf(event.currentTarget, 13))}
      />
      <Button look="plain" onClick={page.ReadBarCode}>
        <BarcodeIcon />
        {say('Ler com a câmara', 'Scan it with the camera')}
      </Button>
      <Button look="plain" onClick={page.SignIn}>
        {say('Entrar com a palavra-passe', 'Sign in with your password')}
      </Button>
    </Step>
    <Sheet
      isOpen={page.IsLetterShown}
      title={
        page.Letter.IsEmailUnblockFlow
          ? say('Veja o seu e-mail', 'Check your e-mail')
          : say('Falta a sua palavra-passe', 'Now your password')
      }
      OnClose={page.CloseLetter}>
      <div class={css.ways}>
        <img src="/art/letter.svg" alt="" />
        {page.Letter.IsEmailUnblockFlow ? (
          <>
            <p>
              {say('Enviámos um código para', 'We’ve sent a code to')} <Breakable>{`${page.Letter.EmailAddressMasked}.`}</Breakable>{' '}
              {say('Com ele escolhe outro PIN.', 'With it you can choose a new PIN.')}
            </p>
            <Button onClick={() => page.EnterCode()}>{say('Escrever o código', 'Enter the code')}</Button>
            <Button look="plain" onClick={page.SignIn}>
              {say('Entrar com a palavra-passe', 'Sign in with your password')}
            </Button>
          </>
        ) : (
          <>
            <p>
              {say(
                'Agora não lhe podemos enviar um código por e-mail. A palavra-passe também serve.',
                'We can’t e-mail you a code now. Your password will do, too.',
              )}
            </p>
            <Button onClick={page.SignIn}>{say('Entrar com a palavra-passe', 'Sign in with your password')}</Button>
          </>
        )}
      </div>
    </Sheet>
    <Sheet isOpen={page.ShowPopUpError} title={say('Limite de tentativas excedido.', 'Too many tries.')} OnClose={page.ExitPopUp}>
      <div class={css.ways}>
        <img src="/art/help/lock.svg" alt="" />
        <p>{say('Por favor, contacte o Serviço de Apoio ao Cliente.', 'Please contact customer support.')}</p>
        <Button onClick={page.Call}>{say('Ligar', 'Call')}</Button>
        <Button look="plain" onClick={page.ExitPopUp}>
          {say('Sair', 'Leave')}
        </Button>
      </div>
    </Sheet>
  </Layout>
))
