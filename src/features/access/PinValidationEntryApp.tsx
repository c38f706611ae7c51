import { enter } from '../../app/gate'
import { Layout_PinValidation } from '../../app/frames/layouts'
import { askingWords, SubmitPin_ } from '../../app/session'
import { StartScreen } from '../../app/start'
import { DataStructure_DevicePreferencesRec, DevicePreferences } from '../../localdb/documents'
import { GetLocalUserInfo } from '../../localdb/settings'
import { NavigationLog } from '../../logging/NavigationLog'
import { logOf } from '../../logging/usageLog'
import { arriving, boolean, type Of, preload, record, say, screen, Source, text } from '../../runtime'
import { chosenName } from '../../services/app'
import { AndroidBackButtonAddListener } from '../../ui/AndroidBackButtonAddListener'
import { Button, IconButton } from '../../ui/Button'
import { FaceIcon, FingerprintIcon } from '../../ui/firstIcons'
import { PinEntry } from '../../blocks/PinEntry'
import { Veil } from '../../ui/Veil'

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

  /** What stands in place of the keypad. Hardly anybody ever sees it, so it comes when it is needed. */
  Blocked = new Source(this, undefined, async () =>
    this.inputs.IsPinBlocked ? (await arriving(import('./PinBlocked'))).PinBlocked : undefined,
  )
  DevicePreferences = new Source(this, DataStructure_DevicePreferencesRec(), DevicePreferences.read, {
    then: async ({ UseBiometric }) => {
      // Whoever has typed the PIN meanwhile isn't asked for a finger too.
      if (UseBiometric && (await this.#isPinFirst) && !this.isBusy) return this.RecogniseOwner()
    },
  })
  GetLocalUserInfo = new Source(this, [], GetLocalUserInfo)

  /** Empty for the moment until the phone has told the name. */
  get Greeting() {
    if (!this.GetLocalUserInfo.isReady) return ''
    const name = chosenName(this.GetLocalUserInfo.answer[0]?.LocalUserInfo.UserProfile_UserName)
    return name ? say(`Olá, ${name}`, `Hello, ${name}`) : say('Olá', 'Hello')
  }

  /** Whether the back end has said that the PIN comes first. Before that nothing is checked, and no way on is open. */
  #isPinFirst: Promise<boolean> = Promise.resolve(true)

  OnInitialize() {
    if (this.inputs.IsStarting) this.#isPinFirst = this.Start()
  }

  /** While the cardholder types, home gets ready. */
  OnReady() {
    this.after(200, () => preload('HomePage'))
  }

  async SubmitPin({ PinCode }: { PinCode: string }) {
    if (!(await this.#isPinFirst)) return
    const answer = await SubmitPin_(PinCode)
    if (answer.CanProceed) return enter(this.inputs.DeepLinkDestination)
    if (!answer.IsAccountBlocked) return answer.FriendlyRemainingAttempsMessage
    // Whoever comes back from another way in finds the block, and no keypad.
    await this.go('PinValidationEntryApp', { ...this.inputs, IsPinBlocked: true, IsStarting: false }, 'None')
  }

  RecogniseOwner() {
    return this.busy(async () => {
      const { EnterWithBiometrics } = await arriving(import('../../app/biometrics'))
      if (!this.inputs.IsPinBlocked && (await this.#isPinFirst) && (await EnterWithBiometrics()))
        await enter(this.inputs.DeepLinkDestination)
    })
  }

  ForgotCodeOnClick() {
    return this.busy(async () => {
      if (!(await this.#isPinFirst)) return
      Log({ IsLoggedInArea: false, Action: 'forgot code' })
      await this.go('Step2_1_1_PinRecovery', { IsBackToPinValidationEntryApp: true })
    })
  }
}

export default screen(Inputs, PinValidationEntryApp, page => {
  const { UseBiometric, BiometricType, NumberRetry } = page.DevicePreferences.answer
  const { answer: Blocked } = page.Blocked
  return (
    <Layout_PinValidation>
      <NavigationLog Page={Page} IsLoggedInArea={false} />
      <AndroidBackButtonAddListener CloseAppOnSingleTap CloseAppOnDoubleTap />
      {page.inputs.IsPinBlocked ? (
        Blocked ? (
          <Blocked />
        ) : (
          <Veil />
        )
      ) : (
        <PinEntry
          title={page.Greeting}
          text={askingWords(NumberRetry, say('Introduza o seu PIN', 'Enter your PIN'))}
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
    </Layout_PinValidation>
  )
})
