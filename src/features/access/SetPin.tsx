/*
 * Changes the PIN of a cardholder who is already inside the app. OnReady asks for proof,
 * PinCodeSetPin sends the new PIN, and the message of success leads through Leave to an offer of
 * biometrics or straight back. Two flags carry the view from entry to message to offer; they are
 * never reset, so it doesn't step backwards. GoBack is the shared way out, for the header, a
 * missing proof and the answer to the offer.
 */
import { canOfferBiometrics } from '../../app/biometrics'
import { MenuIconBack } from '../../app/frames/headerIcons'
import { Layout } from '../../app/frames/layouts'
import { Message } from '../../app/frames/Message'
import { GetBiometric_Types } from '../../contracts/endpoints/more'
import { DemandProof, UpdatePin_ } from '../../contracts/endpoints/app'
import { NavigationLog } from '../../logging/NavigationLog'
import { logOf } from '../../logging/usageLog'
import { boolean, CommunicationError, type Of, ProofNeeded, record, say, Screen, screen } from '../../runtime'
import { Button } from '../../ui/Button'
import { Header } from '../../ui/Header'
import { BiometricsOffer } from './BiometricsOffer'
import { NewPinEntry } from './NewPinEntry'
import { PinChanged } from './pictures'

const Page = 'SetPin'
const Log = logOf(Page)

const Inputs = record({ isChangeAndActivate: boolean(), FromAccountManagement: boolean() })

/** The cardholder changes the PIN. */
class SetPin extends Screen<Of<typeof Inputs>> {
  override get flow() {
    return 'UI_More'
  }

  isProcessComplete = false
  /**
   * Comes before isProcessComplete in the view, because that one stays true while biometrics are
   * offered.
   */
  IsAvailableTouchID = false

  OnInitialize() {
    // The header's arrow gets the same method, so both ways back end in AccountManagement.
    this.onBack(this.GoBack)
  }

  /** The PIN of now comes first. Without a network the new one asks for it. */
  async OnReady() {
    try {
      await DemandProof()
    } catch (error) {
      // ProofNeeded closes the screen, since no PIN may be changed without the proof. Other errors
      // are thrown on, so that they aren't mistaken for a missing proof.
      if (!(error instanceof ProofNeeded)) throw error
      await this.GoBack()
    }
  }

  GoBack() {
    return this.backTo('AccountManagement', { IsFromHome: false })
  }

  async PinCodeSetPin(choice: { NewPinEncrypted: string }) {
    try {
      const { IsSuccess } = await UpdatePin_(choice)
      // A refusal is a normal answer, not an error. The text goes back to NewPinEntry, which stays
      // in view because isProcessComplete is still false.
      if (!IsSuccess) return say('Este já é o seu PIN. Escolha outro.', 'That is your PIN already. Please choose another.')
      // Set after a clear yes and nowhere else; a lost answer must not show the message of
      // success.
      this.isProcessComplete = true
    } catch (error) {
      // A communication error leaves open whether the back end has carried out the change, so the
      // text claims neither success nor failure, and the entry stays for another try. Other errors
      // are thrown on.
      if (!(error instanceof CommunicationError)) throw error
      // Whoever leaves now may need the new one tomorrow.
      return say(
        'Não chegou resposta, e o PIN pode já ter mudado. Escolha-o outra vez.',
        'No answer came, and your PIN may have changed already. Choose it again.',
      )
    }
  }

  Leave() {
    return this.busy(async () => {
      // Asked before either way is taken: true swaps the message for the offer, whose answer calls
      // GoBack, and false goes back at once. The closing is logged in both cases.
      const isAvailable = await canOfferBiometrics()
      Log({ Functionality: 'PinChangeSuccess', Action: 'close' })
      if (isAvailable) this.IsAvailableTouchID = true
      else await this.GoBack()
    })
  }
}

export default screen(Inputs, SetPin, page => (
  <Layout header={<Header start={<MenuIconBack BackEvent={page.GoBack} />} />}>
    <NavigationLog Page={Page} />
    {page.IsAvailableTouchID ? (
      <BiometricsOffer GetBiometric_Types={GetBiometric_Types} OnAnswer={page.GoBack} />
    ) : page.isProcessComplete ? (
      <Message
        picture={<PinChanged />}
        title={say('O seu PIN foi alterado', 'Your PIN has changed')}
        text={say(
          'Use o novo da próxima vez que abrir a app. Nos outros telemóveis, entre outra vez.',
          'Use the new one the next time you open the app. On other phones, sign in again.',
        )}>
        <Button onClick={page.Leave}>{say('Fechar', 'Close')}</Button>
      </Message>
    ) : (
      <NewPinEntry
        title={say('Escolha outro PIN', 'Choose a new PIN')}
        text={say('Nos outros telemóveis tem de entrar outra vez.', 'On other phones you’ll have to sign in again.')}
        OnNewPin={page.PinCodeSetPin}
      />
    )}
  </Layout>
))
