import { enter } from '../../app/gate'
import { Layout_PinValidation } from '../../app/frames/layouts'
import { CallToSupportWrapper } from '../../app/links'
import { Message } from '../../app/frames/Message'
import { PhoneLocked } from '../../app/frames/pictures'
import { SubmitPin_ } from '../../app/session'
import { StartScreen } from '../../app/start'
import { StartUnblockFlow } from '../../contracts/endpoints/pinEntry'
import { DataStructure_DevicePreferencesRec, DevicePreferences } from '../../localdb/documents'
import { LocalSettings } from '../../localdb/entities/device'
import { GetLocalSettings, GetLocalUserInfo } from '../../localdb/settings'
import { NavigationLog } from '../../logging/NavigationLog'
import { logOf } from '../../logging/usageLog'
import { arriving, boolean, type Of, preload, record, say, screen, Source, text } from '../../runtime'
import { chosenName } from '../../services/app'
import { SnackBar } from '../../services/messages'
import { AndroidBackButtonAddListener } from '../../ui/AndroidBackButtonAddListener'
import { Button, IconButton } from '../../ui/Button'
import { FaceIcon, FingerprintIcon } from '../../ui/firstIcons'
import { Sheet } from '../../ui/Sheet'
import { PinEntry } from '../../blocks/PinEntry'
import css from './ways.module.css'

const Page = 'PinValidationEntryApp'
const Log = logOf(Page)

const Inputs = record({
  IsPinBlocked: boolean(),
  DeepLinkDestination: text(),
  /** The app has just been opened, and the back end not been asked yet whether the PIN is what comes first. */
  IsStarting: boolean(),
})

/** The first screen of nearly every start: it draws without waiting for anything. */
class PinValidationEntryApp extends StartScreen<Of<typeof Inputs>> {
  override get flow() {
    return 'UI_PinCode'
  }

  GetLocalSettings = new Source(this, LocalSettings(), GetLocalSettings, { then: () => this.AfterFetchLocalSettings() })
  DevicePreferences = new Source(this, DataStructure_DevicePreferencesRec(), DevicePreferences.read, {
    then: async ({ UseBiometric }) => {
      // Whoever has typed the PIN meanwhile isn't asked for a finger too.
      if (UseBiometric && (await this.#isRightHere) && !this.waits) return this.RecogniseOwner()
    },
  })
  GetLocalUserInfo = new Source(this, [], GetLocalUserInfo)
  IsPopupOpen = false

  get UserInfo() {
    return this.GetLocalUserInfo.answer[0]?.LocalUserInfo
  }

  /** Empty for the moment until the phone has told the name. */
  get Greeting() {
    if (!this.GetLocalUserInfo.isReady) return ''
    const name = chosenName(this.UserInfo?.UserProfile_UserName)
    return name ? say(`Olá, ${name}`, `Hello, ${name}`) : say('Olá', 'Hello')
  }

  /** Nothing is checked, and no way on is open, before the back end has said that the PIN comes first. */
  #isRightHere: Promise<boolean> = Promise.resolve(true)

  OnInitialize() {
    if (this.inputs.IsStarting) this.#isRightHere = this.Start()
  }

  /** While the cardholder types, home gets ready. */
  OnReady() {
    this.after(200, () => preload('HomePage'))
  }

  AfterFetchLocalSettings() {
    if (this.inputs.IsPinBlocked) this.OpenPopup()
  }

  async SubmitPin({ PinCode }: { PinCode: string }) {
    if (!(await this.#isRightHere)) return
    const answer = await SubmitPin_(PinCode)
    if (answer.CanProceed) return enter(this.inputs.DeepLinkDestination)
    if (!answer.IsAccountBlocked) return answer.FriendlyRemainingAttempsMessage
    // Whoever comes back from another way in finds the block, and no keypad.
    await this.go('PinValidationEntryApp', { ...this.inputs, IsPinBlocked: true, IsStarting: false }, 'None')
  }

  RecogniseOwner() {
    return this.busy(async () => {
      const { EnterWithBiometrics } = await arriving(import('../../app/biometrics'))
      if (!this.inputs.IsPinBlocked && (await this.#isRightHere) && (await EnterWithBiometrics()))
        await enter(this.inputs.DeepLinkDestination)
    })
  }

  ForgotCodeOnClick() {
    return this.busy(async () => {
      Log({ IsLoggedInArea: false, Action: 'forgot code' })
      await this.go('Step2_1_1_PinRecovery', { IsBackToPinValidationEntryApp: true })
    })
  }

  OpenPopup() {
    this.IsPopupOpen = true
  }
  ClosePopup() {
    this.IsPopupOpen = false
  }

  /** The code that is e-mailed lifts the block. Where none can be sent, the password does. */
  Unblock() {
    return this.busy(async () => {
      const { IsEmailUnblockFlow, ...process } = await StartUnblockFlow({
        PhoneCountryCode: this.UserInfo?.UserProfile_PhoneCountry,
        PhoneNumber: this.UserInfo?.PhoneNumber,
      })
      if (IsEmailUnblockFlow) await this.go('UnblockAccountEmail', process)
      else
        SnackBar(
          say(
            'Agora não lhe podemos enviar um código. Entre com a palavra-passe.',
            'We can’t send you a code now. Please sign in with your password.',
          ),
          6000,
        )
    })
  }

  SignIn() {
    return this.go('BrevantaCredentialsLogin', { IsPinForgotten: true })
  }
}

export default screen(Inputs, PinValidationEntryApp, page => {
  const { UseBiometric, BiometricType } = page.DevicePreferences.answer
  const hasSession = page.GetLocalSettings.answer.Token !== ''
  return (
    <Layout_PinValidation>
      <NavigationLog Page={Page} IsLoggedInArea={false} />
      <AndroidBackButtonAddListener CloseAppOnSingleTap CloseAppOnDoubleTap />
      {page.inputs.IsPinBlocked ? (
        <Message
          picture={<PhoneLocked />}
          title={say('O seu PIN está bloqueado', 'Your PIN is blocked')}
          text={say('O seu saldo e os seus cupões estão seguros.', 'Your balance and your coupons are safe.')}>
          <Button onClick={page.OpenPopup}>{say('Desbloquear', 'Unblock it')}</Button>
        </Message>
      ) : (
        <PinEntry
          title={page.Greeting}
          text={say('Introduza o seu PIN', 'Enter your PIN')}
          OnPin={page.SubmitPin}
          extraKey={
            UseBiometric && (
              <IconButton label={say('Entrar sem o PIN', 'Open without the PIN')} onClick={page.RecogniseOwner}>
                {BiometricType === 'FaceID' ? <FaceIcon /> : <FingerprintIcon />}
              </IconButton>
            )
          }>
          <Button look="plain" onClick={page.ForgotCodeOnClick}>
            {say('Esqueceu-se do PIN?', 'Forgot your PIN?')}
          </Button>
        </PinEntry>
      )}
      <Sheet isOpen={page.IsPopupOpen} title={say('O seu PIN está bloqueado', 'Your PIN is blocked')} OnClose={page.ClosePopup}>
        <div class={css.ways}>
          <p>
            {say(
              'Foram várias tentativas erradas seguidas. Confirme que o cartão é seu e escolha outro PIN.',
              'There were several wrong tries in a row. Confirm that the card is yours, then choose another PIN.',
            )}
          </p>
          {hasSession && (
            <Button disabled={page.isBusy} onClick={page.Unblock}>
              {say('Receber um código por e-mail', 'Get a code by e-mail')}
            </Button>
          )}
          <Button look={hasSession ? 'soft' : 'main'} onClick={page.SignIn}>
            {say('Entrar com a palavra-passe', 'Sign in with your password')}
          </Button>
          <Button look="plain" onClick={CallToSupportWrapper}>
            {say('Ligar para o apoio ao cliente', 'Call customer support')}
          </Button>
        </div>
      </Sheet>
    </Layout_PinValidation>
  )
})
