/*
 * Asks whether the app may open with biometrics and hands control back to the screen through
 * OnAnswer. A refusal, the back key and a yes that worked all end in that one callback, so the
 * screen goes on in the same way after each.
 */
import { ProtectWithBiometrics } from '../../app/biometrics'
import { Message } from '../../app/frames/Message'
import type { GetBiometric_Types } from '../../contracts/endpoints/pinEntry'
import { biometricType } from '../../platform/biometrics'
import { Block, block, say, Source } from '../../runtime'
import { Button } from '../../ui/Button'
import { Fingerprint } from './pictures'

interface OfferProps {
  /** The endpoint of the screen that makes the offer. */
  GetBiometric_Types: typeof GetBiometric_Types
  OnAnswer(): unknown
}

class Offer extends Block<OfferProps> {
  /**
   * Empty until the endpoint has named the phone's type of biometrics, and the button then says
   * just “Ativar”. Once there, the label follows a verb, which is why the button puts it in lower
   * case.
   */
  Label = new Source(
    this,
    '',
    async () =>
      (await this.inputs.GetBiometric_Types({ CheckBiometricType_BiometricType: await biometricType() }))
        .Out_GetBiometricType_Record_BiometricType_Label,
  )

  /** Whoever goes back doesn't want it now. */
  OnReady() {
    this.onBack(this.inputs.OnAnswer)
  }

  /**
   * Where ProtectWithBiometrics gives false, OnAnswer isn't called: the offer stays, to be
   * accepted again or declined.
   */
  Accept() {
    return this.busy(async () => {
      if (await ProtectWithBiometrics(true)) await this.inputs.OnAnswer()
    })
  }
}

/** Offers to open the app with a finger or a face from now on. */
export const BiometricsOffer = block(Offer, ({ inputs, Label, Accept }) => (
  <Message
    picture={<Fingerprint />}
    title={say('Abra a app sem escrever o PIN', 'Open the app without your PIN')}
    text={say('O telemóvel já sabe quem\u00A0é. O PIN continua a servir.', 'Your phone knows who you are. Your PIN still works, too.')}>
    <Button onClick={Accept}>{Label.answer ? `${say('Usar', 'Use')} ${Label.answer.toLowerCase()}` : say('Ativar', 'Turn on')}</Button>
    <Button look="plain" onClick={inputs.OnAnswer}>
      {say('Agora não', 'Not now')}
    </Button>
  </Message>
))
