import { PinEntry } from '../blocks/PinEntry'
import { ask } from '../platform/ask'
import { Block, block, go, onceLeft, say } from '../runtime'
import { Sheet } from '../ui/Sheet'
import { SubmitPin_ } from './session'

class Proof extends Block<{ OnAnswer(isGiven: boolean): unknown }> {
  IsOpen = true

  OnReady() {
    this.untilLeft(onceLeft(this.Cancel))
  }

  async SubmitPin({ PinCode }: { PinCode: string }) {
    const answer = await SubmitPin_(PinCode, true)
    if (answer.CanProceed) return this.Close(true)
    if (!answer.IsAccountBlocked) return answer.FriendlyRemainingAttempsMessage
    this.Cancel()
    // The start shows the block, and what lifts it.
    await go('Splash', {}, 'None')
  }

  Cancel() {
    this.Close(false)
  }

  Close(isGiven: boolean) {
    this.IsOpen = false
    this.inputs.OnAnswer(isGiven)
  }
}

const ProofSheet = block(Proof, ({ IsOpen, SubmitPin, Cancel }) => (
  <Sheet isOpen={IsOpen} title="PIN" isTitleHidden OnClose={Cancel}>
    <PinEntry
      title={say('Confirme com o seu PIN', 'Confirm with your PIN')}
      text={say('Assim, mais ninguém o pode fazer.', 'So we know it’s you.')}
      OnPin={SubmitPin}
    />
  </Sheet>
))

let asking: Promise<boolean> | undefined

/** Asks for the PIN over whatever stands there. False when the cardholder changed their mind. */
export const askForPin = () =>
  (asking ??= ask<boolean>(answer => <ProofSheet OnAnswer={answer} />).finally(() => {
    asking = undefined
  }))
