import { ownerKey, PinEntry } from '../blocks/PinEntry'
import { DataStructure_DevicePreferencesRec, DevicePreferences } from '../localdb/documents'
import { ask } from '../platform/ask'
import { onResume } from '../platform/shell'
import { arriving, Block, block, go, onceLeft, say, screenInView, Source } from '../runtime'
import { SnackBar } from '../services/messages'
import { Button } from '../ui/Button'
import { Sheet } from '../ui/Sheet'
import css from './askForPin.module.css'
import { lockOut } from './gate'
import { outside } from './outside'
import { askingWords, SubmitPin_ } from './session'

const isOwnerHere = async (isDue?: () => boolean) => (await arriving(import('./biometrics'))).EnterWithBiometrics(isDue)

const seen = () =>
  new Promise<void>(done => {
    const stop = onResume(() => {
      stop()
      done()
    })
  })

interface ProofProps {
  /** What the PIN is given for. Without it, it opens the app. */
  purpose?: string
  OnAnswer(isGiven: boolean): unknown
}

class Proof extends Block<ProofProps> {
  DevicePreferences = new Source(this, DataStructure_DevicePreferencesRec(), DevicePreferences.read, { evenIfFailed: true })
  IsOpen = true

  /** Until the PIN is given, nobody reads on. */
  get IsDoor() {
    return !this.inputs.purpose
  }

  OnInitialize() {
    standing = this
  }

  async OnReady() {
    if (!this.IsDoor) {
      // Who finds it on a phone that was put away may not be who tapped: their PIN would do what somebody else has begun.
      this.untilLeft(onResume(this.Cancel))
      this.untilLeft(onceLeft(this.Cancel))
      return
    }
    this.FollowScreen()
    // A phone that was put away recognises nobody.
    if (document.hidden) await seen()
    // The finger or the face that opens the app does so here too.
    const { UseBiometric } = await DevicePreferences.read()
    if (UseBiometric && (await isOwnerHere(() => this.IsOpen).catch(() => false))) this.Close(true)
  }

  /** Whoever had unlocked the phone for something else comes back for the app. */
  RecogniseOwner() {
    return this.busy(async () => {
      if (await isOwnerHere()) this.Close(true)
    })
  }

  FollowScreen() {
    this.untilLeft(onceLeft(this.ScreenLeft))
  }

  /** Behind the door another screen may come, such as home where a code has run out. */
  async ScreenLeft() {
    await Promise.resolve() // the next one is in view then
    if (screenInView()! in outside) this.Cancel()
    else this.FollowScreen()
  }

  async SubmitPin({ PinCode }: { PinCode: string }) {
    const answer = await SubmitPin_(PinCode, !this.IsDoor),
      fault = answer.FriendlyRemainingAttempsMessage
    if (answer.CanProceed) return this.Close(true)
    // The start shows the block, and what lifts it.
    if (answer.IsAccountBlocked) return this.Leave()
    // A child that plays with the open phone types on and on. Their last try begins with another tap on what asks for the PIN.
    if (!this.IsDoor && answer.RemainingAttempts === 1) {
      this.Cancel()
      SnackBar(fault)
    }
    return fault
  }

  /** Whoever doesn't give the PIN that opens the app is outside. */
  Refuse() {
    return this.IsDoor ? this.Leave() : this.Cancel()
  }

  Leave() {
    this.Cancel()
    return go('Splash', {}, 'None')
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

const ProofSheet = block(Proof, ({ inputs, IsDoor, IsOpen, DevicePreferences, SubmitPin, RecogniseOwner, Refuse, ForgotPin }) => (
  <Sheet isOpen={IsOpen} title="PIN" isTitleHidden class={`${css.sheet} ${IsDoor ? css.door : ''}`} OnClose={Refuse}>
    <PinEntry
      title={inputs.purpose ?? say('Introduza o seu PIN', 'Enter your PIN')}
      text={askingWords(
        DevicePreferences.answer.NumberRetry,
        IsDoor ? say('E continua onde estava.', 'You’ll go on where you were.') : say('Confirme com o seu PIN.', 'Confirm with your PIN.'),
      )}
      OnPin={SubmitPin}
      extraKey={IsDoor && DevicePreferences.answer.UseBiometric && ownerKey(DevicePreferences.answer.BiometricType, RecogniseOwner)}>
      <Button look="plain" onClick={ForgotPin}>
        {say('Esqueceu-se do PIN?', 'Forgot your PIN?')}
      </Button>
    </PinEntry>
  </Sheet>
))

let asking: Promise<boolean> | undefined
let standing: Proof | undefined

/** Asks for the PIN over whatever stands there. False when the cardholder changed their mind. */
export function askForPin(purpose?: string) {
  // A proof lay unanswered until the app closed. The PIN that opens it confirms nothing.
  if (asking && !purpose && !standing!.IsDoor) standing!.Cancel()
  return (asking ??= ask<boolean>(answer => <ProofSheet purpose={purpose} OnAnswer={answer} />))
}
