import { PinEntry } from '../blocks/PinEntry'
import { DataStructure_DevicePreferencesRec, DevicePreferences } from '../localdb/documents'
import { ask } from '../platform/ask'
import { onResume } from '../platform/shell'
import { Block, block, go, onceLeft, say, Source } from '../runtime'
import { SnackBar } from '../services/messages'
import { Button } from '../ui/Button'
import { Sheet } from '../ui/Sheet'
import css from './askForPin.module.css'
import { lockOut } from './gate'
import { askingWords, SubmitPin_ } from './session'

interface ProofProps {
  /** What the PIN is given for. */
  purpose: string
  OnAnswer(isGiven: boolean): unknown
}

class Proof extends Block<ProofProps> {
  DevicePreferences = new Source(this, DataStructure_DevicePreferencesRec(), DevicePreferences.read, { failsQuietly: true })
  IsOpen = true
  /** Nobody has read yet what the PIN is for: a second tap on what has asked for it begins none. */
  IsUnread = true

  OnReady() {
    this.after(400, () => {
      this.IsUnread = false
    })
    // Who finds it on a phone that was put away may not be who tapped: their PIN would do what somebody else has begun.
    this.untilLeft(onResume(this.Cancel))
    this.untilLeft(onceLeft(this.Cancel))
  }

  async SubmitPin({ PinCode }: { PinCode: string }) {
    const answer = await SubmitPin_(PinCode, true),
      fault = answer.FriendlyRemainingAttempsMessage
    if (answer.CanProceed) return this.Close(true)
    if (answer.IsAccountBlocked) {
      this.Cancel()
      // The start shows the block, and what lifts it.
      return go('Splash', {}, 'None')
    }
    // A child that plays with the open phone types on and on. Their last try begins with another tap on what asks for the PIN.
    if (answer.RemainingAttempts === 1) {
      this.Cancel()
      SnackBar(fault)
    }
    return fault
  }

  /** What the screen before still asks would lead to the start: it goes first. */
  ForgotPin() {
    return this.busy(async () => {
      await go('Step2_1_1_PinRecovery', { IsBackToPinValidationEntryApp: true }, 'None')
      lockOut()
    })
  }

  Cancel() {
    this.Close(false)
  }

  Close(isGiven: boolean) {
    if (!this.IsOpen) return
    this.IsOpen = false
    asking = undefined
    this.inputs.OnAnswer(isGiven)
  }
}

const ProofSheet = block(Proof, ({ inputs, IsOpen, IsUnread, DevicePreferences, SubmitPin, Cancel, ForgotPin }) => (
  <Sheet isOpen={IsOpen} title="PIN" isTitleHidden class={css.sheet} OnClose={Cancel}>
    <PinEntry
      title={inputs.purpose}
      text={askingWords(DevicePreferences.answer.NumberRetry, say('Confirme com o seu PIN.', 'Confirm with your PIN.'))}
      isUnread={IsUnread}
      OnPin={SubmitPin}>
      <Button look="plain" onClick={ForgotPin}>
        {say('Esqueceu-se do PIN?', 'Forgot your PIN?')}
      </Button>
    </PinEntry>
  </Sheet>
))

let asking: Promise<boolean> | undefined

/** Asks for the PIN over whatever stands there. False when the cardholder changed their mind. */
export function askForPin(purpose: string) {
  return (asking ??= ask<boolean>(answer => <ProofSheet purpose={purpose} OnAnswer={answer} />))
}
