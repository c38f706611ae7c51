/*
 * Takes the first PIN, saves it and, where the phone allows, offers biometrics before the question
 * about coupons. NewPinEntry hands the encrypted PIN to SetPin; IsAvailableTouchID then swaps the
 * keypad for the offer, whose answer calls GoOn. Where there is nothing to offer, SetPin calls
 * GoOn itself.
 */
import { canOfferBiometrics } from '../../app/biometrics'
import { MenuIconBack } from '../../app/frames/headerIcons'
import { Layout_PinNew } from '../../app/frames/layouts'
import { GetBiometric_Types } from '../../contracts/endpoints/firstSteps'
import { UpdatePin_ } from '../../contracts/endpoints/app'
import { NavigationLog } from '../../logging/NavigationLog'
import { logOf } from '../../logging/usageLog'
import { record, say, screen } from '../../runtime'
import { TriggerOfflineDataSync } from '../../sync/run'
import { Button } from '../../ui/Button'
import { Header } from '../../ui/Header'
import { BiometricsOffer } from './BiometricsOffer'
import { FirstStepsScreen } from './flows'
import { loginTags } from './loginSync'
import { NewPinEntry } from './NewPinEntry'

const Log = logOf('SetPin')

class FirstPinConfiguration extends FirstStepsScreen {
  /**
   * Becomes true only after the PIN is saved, so the offer doesn't appear before there is a PIN to
   * fall back on.
   */
  IsAvailableTouchID = false

  /** Home fills while the PIN is typed. */
  OnReady() {
    TriggerOfflineDataSync(...loginTags)
  }

  /**
   * It returns no text, which NewPinEntry takes to mean that nothing is wrong. If UpdatePin_
   * throws, neither the offer nor the next screen comes, and the same digits typed again arrive
   * here in the same encrypted form.
   */
  async SetPin(choice: { NewPinEncrypted: string }) {
    Log({ Action: 'insert' })
    // Whoever came back here may choose the one that they have chosen before.
    await UpdatePin_(choice)
    // With the offer on the screen, GoOn has to wait for its answer; calling it here in both cases
    // would take the offer away at once.
    if (await canOfferBiometrics()) this.IsAvailableTouchID = true
    else await this.GoOn()
  }

  GoOn() {
    return this.go('CouponsCommunicationChannel_V2')
  }

  Explain() {
    return this.go('TutorialFirstPinConfiguration', {}, 'SlideFromBottom')
  }
}

export default screen(record({}), FirstPinConfiguration, ({ IsAvailableTouchID, SetPin, GoOn, Explain }) => (
  <Layout_PinNew header={<Header start={<MenuIconBack />} />}>
    <NavigationLog Page="FirstPinConfiguration" />
    {IsAvailableTouchID ? (
      <BiometricsOffer GetBiometric_Types={GetBiometric_Types} OnAnswer={GoOn} />
    ) : (
      <NewPinEntry
        isBackToFirst
        title={say('Escolha um PIN', 'Choose a PIN')}
        text={say('Abre a app e protege o seu saldo.', 'It opens the app and protects your balance.')}
        OnNewPin={SetPin}>
        <Button look="plain" onClick={Explain}>
          {say('Para que serve o PIN?', 'What is the PIN for?')}
        </Button>
      </NewPinEntry>
    )}
  </Layout_PinNew>
))
