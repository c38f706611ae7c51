/*
 * Takes the six-digit code from the e-mail and, if it is right, leads on to a new PIN. Type sends
 * the code as soon as it is complete; the button sends it as well. The code counts together with
 * ProcessNonce from the inputs, so Resend has to replace the inputs along with the letter. Those
 * who get no further with codes can sign in with the password or give the number of the card.
 */
import { MenuIcon } from '../../app/frames/headerIcons'
import { Layout } from '../../app/frames/layouts'
import { CallToSupportWrapper } from '../../app/links'
import { PrefetchImages } from '../../app/frames/PrefetchImages'
import { RecoveryCode_ValidateFromEmail_IM, StartUnblockFlow } from '../../contracts/endpoints/validation'
import { GetLocalUserInfo } from '../../localdb/settings'
import { NavigationLog } from '../../logging/NavigationLog'
import { logOf } from '../../logging/usageLog'
import { CommunicationError, type Of, record, say, screen, text } from '../../runtime'
import { CheckConnection } from '../../services/device'
import { digitsOf } from '../../services/forms'
import { GetMessage, SnackBar } from '../../services/messages'
import { Button } from '../../ui/Button'
import { TextField } from '../../ui/fields'
import { Header } from '../../ui/Header'
import { Sheet } from '../../ui/Sheet'
import { Breakable } from '../../ui/Words'
import { ValidationScreen } from './flows'
import { forgetLetter, keepLetter } from './letter'
import { Step, StepFoot } from './Step'
import css from './ways.module.css'

const Page = 'UnblockAccountEmail'
const Log = logOf(Page)

/** The e-mail that is on its way, and the process that its code belongs to. */
const Inputs = record({ EmailAddressMasked: text(), ProcessNonce: text() })

class UnblockAccountEmail extends ValidationScreen<Of<typeof Inputs>> {
  /**
   * Text and not a number, so that a leading zero counts: “012345” has six digits.
   */
  Code = ''
  Fault = ''
  /** The account has had too many codes. */
  IsOver = false

  /**
   * Deals with one case alone: a communication error while CheckConnection finds no connection.
   * Anything else is thrown on, including a communication error with the connection in place.
   */
  override OnError(error: unknown) {
    if (!(error instanceof CommunicationError) || CheckConnection()) throw error
    this.HandleNetworkException()
  }

  HandleNetworkException() {
    // The code stays in the field. Since Type ignores an unchanged code, the button is the way to
    // send it again.
    SnackBar(GetMessage('NoInternetConnectionMessage'))
  }

  /** A seventh digit changes nothing, and the code that is there isn't sent once more. */
  Type(Code: string) {
    if (Code === this.Code) return
    this.Code = Code
    this.Fault = ''
    // With “12345” nothing happens yet; the sixth digit sends the code, also when the phone fills
    // in all six at once.
    if (Code.length === 6) return this.NextOnClick()
  }

  NextOnClick() {
    return this.busy(async () => {
      // The nonce is read at the moment of sending, so after Resend it is the one that belongs to
      // the latest e-mail.
      const { Success, IsWrongCode } = await RecoveryCode_ValidateFromEmail_IM({ Code: this.Code, Nonce: this.inputs.ProcessNonce })
      if (Success) {
        // The code is used up. Forgotten before the next screen opens, the letter can't be offered
        // again by the recovery by card number.
        forgetLetter()
        return this.go('RecoveryAndValidationPin', { IsPinConfiguration: true, IsFromPinRecovery: true })
      }
      // The next one is typed into an empty field: over this one, each digit would send a wrong code.
      this.Code = ''
      // A wrong code may be typed again from the same e-mail; in the other case a new e-mail is
      // needed, and the message says so.
      this.Fault = IsWrongCode
        ? say('O código não está certo. Use o do último e-mail.', 'That code isn’t right. Use the one in the latest e-mail.')
        : say('Este código já não é válido. Peça outro.', 'This code is no longer valid. Ask for another one.')
    })
  }

  Resend() {
    return this.busy(async () => {
      const { LocalUserInfo } = await GetLocalUserInfo.first()
      // The phone number comes from the local row, so nothing has to be typed. IsEmailUnblockFlow
      // is split off because the rest becomes the inputs of this screen.
      const { IsEmailUnblockFlow, ...letter } = await StartUnblockFlow({
        PhoneCountryCode: LocalUserInfo.UserProfile_PhoneCountry,
        PhoneNumber: LocalUserInfo.PhoneNumber,
      })
      // No new letter was sent: the inputs and the kept letter stay as they are, and the sheet
      // shows the other ways.
      if (!IsEmailUnblockFlow) {
        this.IsOver = true
        return
      }
      // Without this, the next code would be sent with the nonce of the process before, and the
      // text would go on showing the earlier address.
      this.keepInputs(letter)
      // The recovery by card number finds the newest letter through this, even after this screen
      // has been left.
      keepLetter(letter)
      // Digits left over from the earlier e-mail would otherwise mix with the new code.
      this.Code = this.Fault = ''
      SnackBar(say('Enviámos-lhe outro código. O anterior já não serve.', 'We’ve sent you another code. The one before no longer works.'))
    })
  }

  InsertCardNumber() {
    return this.busy(async () => {
      Log({ IsLoggedInArea: false, Action: 'enter card number' })
      // The input brings the way back to this screen, and keeps the other one from opening the
      // sheet for the letter that is waiting here.
      await this.go('Step2_1_1_PinRecovery', { IsBackToUnblockWithEmail: true })
    })
  }

  CloseSheet() {
    this.IsOver = false
  }

  SignIn() {
    return this.go('BrevantaCredentialsLogin', { IsPinForgotten: true })
  }
}

/**
 * The button stays disabled below six digits, so it can't send half a code.
 */
export default screen(Inputs, UnblockAccountEmail, page => (
  <Layout
    header={<Header start={<MenuIcon />} />}
    footer={<StepFoot isDisabled={page.Code.length < 6}>{say('Continuar', 'Continue')}</StepFoot>}>
    <NavigationLog Page={Page} IsLoggedInArea={false} />
    <PrefetchImages />
    <Step
      title={say('Veja o seu e-mail', 'Check your e-mail')}
      text={
        <>
          {say('Enviámos um código de 6 algarismos para', 'We’ve sent a 6-digit code to')}{' '}
          <Breakable>{`${page.inputs.EmailAddressMasked}.`}</Breakable>{' '}
          {say('É válido durante 10\u00A0minutos.', 'It’s valid for 10\u00A0minutes.')}
        </>
      }
      onSubmit={page.NextOnClick}>
      <TextField
        name="code"
        label={say('Código', 'Code')}
        inputMode="numeric"
        autocomplete="one-time-code"
        value={page.Code}
        error={page.Fault}
        onInput={event => page.Type(digitsOf(event.currentTarget, 6))}
      />
      <Button look="plain" onClick={page.Resend}>
        {say('Enviar outro código', 'Send another code')}
      </Button>
      <Button look="plain" onClick={page.SignIn}>
        {say('Entrar com a palavra-passe', 'Sign in with your password')}
      </Button>
      <Button look="plain" onClick={page.InsertCardNumber}>
        {say('Tentar com o número do cartão', 'Try with the card’s number')}
      </Button>
    </Step>
    <Sheet isOpen={page.IsOver} title={say('Por agora, não enviamos mais códigos', 'No more codes for now')} OnClose={page.CloseSheet}>
      <div class={css.ways}>
        <p>
          {say(
            'Foram muitos seguidos, e parámos para proteger o seu cartão. A palavra-passe também serve.',
            'There were many in a row, so we’ve stopped to protect your card. Your password will do, too.',
          )}
        </p>
        <Button onClick={page.SignIn}>{say('Entrar com a palavra-passe', 'Sign in with your password')}</Button>
        <Button look="plain" onClick={CallToSupportWrapper}>
          {say('Ligar para o apoio ao cliente', 'Call customer support')}
        </Button>
      </div>
    </Sheet>
  </Layout>
))
