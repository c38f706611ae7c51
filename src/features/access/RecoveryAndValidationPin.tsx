/*
 * Lets the cardholder in by the PIN in use, or takes a new one, as IsPinConfiguration decides. The
 * entry blocks call ValidatePin or SubmitPin, and each either moves on or returns a sentence for
 * the block that called it. A right PIN leads straight to Enter. A new PIN goes to the back end
 * first, then the local mark of a blocked PIN is lifted and the sync awaited, and an offer of
 * biometrics may come before Enter.
 */
import { canOfferBiometrics } from '../../app/biometrics'
import { enter } from '../../app/gate'
import { MenuIconBack } from '../../app/frames/headerIcons'
import { Layout_PinNew } from '../../app/frames/layouts'
import { SubmitPin_ } from '../../app/session'
import { GetBiometric_Types } from '../../contracts/endpoints/pinEntry'
import { ResetPin } from '../../contracts/endpoints/validation'
import { sql } from '../../localdb/query'
import { execute } from '../../localdb/write'
import { NavigationLog } from '../../logging/NavigationLog'
import { SendNavigationLog } from '../../logging/usageLog'
import { boolean, type Of, record, say, screen } from '../../runtime'
import { Log_Pin_Extra } from '../../services/app'
import { SnackBar } from '../../services/messages'
import { keepSaved, TriggerOfflineDataSync } from '../../sync/run'
import { Button } from '../../ui/Button'
import { Header } from '../../ui/Header'
import { BiometricsOffer } from './BiometricsOffer'
import { ValidationScreen } from './flows'
import { loginTags, syncOnTheWay } from './loginSync'
import { NewPinEntry } from './NewPinEntry'
import { PinEntry } from '../../blocks/PinEntry'
import { pinFlowMessage } from './rules'

const Inputs = record({
  /** Sets a new PIN; otherwise the PIN that the cardholder has is asked for. */
  IsPinConfiguration: boolean(),
  /** The new PIN replaces one that was in use: nothing else is asked. */
  IsReconfiguration: boolean(),
  IsFromPinRecovery: boolean(),
  IsSetLastLoginDate: boolean(),
})

class RecoveryAndValidationPin extends ValidationScreen<Of<typeof Inputs>> {
  /**
   * Set once the new PIN stands. The view looks at it before IsPinConfiguration, which is still
   * true by then and would show the PIN entry again.
   */
  isAskingToProtectApp = false

  /** Home fills while the PIN is typed. */
  OnReady() {
    // When a new PIN is to be set, nothing is synced yet: SubmitPin does that after the back end
    // has taken the PIN.
    if (!this.inputs.IsPinConfiguration) TriggerOfflineDataSync(...loginTags)
  }

  /**
   * Sorts the answer in a fixed order: proceed, then blocked, then the message about remaining
   * attempts, which goes back to PinEntry. A blocked account reopens this screen with
   * IsReconfiguration, so SubmitPin will skip the offer of biometrics.
   */
  async ValidatePin({ PinCode }: { PinCode: string }) {
    const answer = await SubmitPin_(PinCode)
    if (answer.CanProceed) return this.Enter()
    // The password was right a moment ago, so another PIN may be chosen at once.
    if (answer.IsAccountBlocked) return this.go('RecoveryAndValidationPin', { IsPinConfiguration: true, IsReconfiguration: true })
    return answer.FriendlyRemainingAttempsMessage
  }

  ForgotPin() {
    return this.busy(async () => {
      SendNavigationLog({ IsLoggedInArea: false, Page: 'Step2_1_PinValidation', Action: 'forgot pin' })
      // With this input the way back from recovery leads here again, and a letter that is already
      // on its way doesn't open its sheet by itself.
      await this.go('Step2_1_1_PinRecovery', { IsBackToPinValidation: true })
    })
  }

  async SubmitPin(choice: { NewPinEncrypted: string }) {
    SendNavigationLog({ IsLoggedInArea: false, Page: 'PinConfiguration', Action: 'create' })
    // Nothing local has changed up to here, so an expired proof, a refused PIN or a thrown error
    // leaves the phone's data as it was.
    const { IsSuccess, InvalidIDMAccessToken } = await ResetPin(choice)
    // Code or password were given too long ago. The session stands: either of them leads on once more.
    if (InvalidIDMAccessToken) {
      await this.go('Step2_1_1_PinRecovery', { IsBackToPinValidationEntryApp: true })
      return SnackBar(say('Passou muito tempo. Confirme outra vez quem é.', 'That took a while. Please confirm again that it’s you.'))
    }
    if (!IsSuccess) return say('Este PIN não pode ser usado.', 'This PIN can’t be used.')
    SendNavigationLog({ IsLoggedInArea: false, Page: 'Step4_PinConfiguration', Action: 'confirm' })
    // The statement has no condition: it covers each row of LocalUserInfo. It must stay behind the
    // check of IsSuccess, or the phone would count as unblocked with a PIN that was refused.
    await keepSaved(() => execute(sql`update LocalUserInfo set UserProfile_BlockedWrongPin = false`))
    // Not awaited, so the way in doesn't wait for the log.
    void Log_Pin_Extra(pinFlowMessage(this.inputs.IsFromPinRecovery), 'PinFlow')
    await syncOnTheWay(...loginTags)
    // After a blocked PIN IsReconfiguration is true, and canOfferBiometrics isn't even asked.
    // After an e-mailed code only IsFromPinRecovery and IsPinConfiguration are set, so the offer
    // may appear; its answer then calls Enter.
    if (!this.inputs.IsReconfiguration && (await canOfferBiometrics())) this.isAskingToProtectApp = true
    else await this.Enter()
  }

  Enter() {
    return enter()
  }
}

export default screen(Inputs, RecoveryAndValidationPin, page => (
  <Layout_PinNew header={<Header start={<MenuIconBack />} />}>
    <NavigationLog Page={page.inputs.IsPinConfiguration ? 'PinConfiguration' : 'Step2_1_PinValidation'} IsLoggedInArea={false} />
    {page.isAskingToProtectApp ? (
      <BiometricsOffer GetBiometric_Types={GetBiometric_Types} OnAnswer={page.Enter} />
    ) : page.inputs.IsPinConfiguration ? (
      <NewPinEntry
        isBackToFirst
        title={say('Escolha outro PIN', 'Choose a new PIN')}
        text={say('É com ele que abre a app. Nos outros telemóveis, entre outra vez.', 'It opens the app. On other phones, sign in again.')}
        OnNewPin={page.SubmitPin}
      />
    ) : (
      <PinEntry
        title={say('Qual é o seu PIN?', 'What is your PIN?')}
        text={say('O que usa para abrir a app, em qualquer telemóvel.', 'The one you open the app with, on any phone.')}
        OnPin={page.ValidatePin}>
        <Button look="plain" onClick={page.ForgotPin}>
          {say('Esqueci-me do PIN', 'I forgot my PIN')}
        </Button>
      </PinEntry>
    )}
  </Layout_PinNew>
))
