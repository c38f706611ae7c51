import type { ComponentChildren } from 'preact'
import { Block, block } from '../../runtime/screen'
import { say } from '../../runtime/texts'
import { PinEntry } from './PinEntry'

interface NewPinEntryProps {
  title: string
  text: string
  /** Gets the PIN that was typed twice, and says what is wrong if anything is. */
  OnNewPin(entry: { NewPin: string }): Promise<string | void>
  /** Another way on, below the keypad. */
  children?: ComponentChildren
}

class NewPin extends Block<NewPinEntryProps> {
  /** The PIN that waits to be repeated. */
  PinCode = ''

  async Validate({ PinCode }: { PinCode: string }) {
    if (this.PinCode === PinCode) return this.inputs.OnNewPin({ NewPin: PinCode })
    if (!this.PinCode) {
      this.PinCode = PinCode
      // The last dot is seen to fill before all are empty again.
      return new Promise<void>(done => this.after(250, done))
    }
    this.PinCode = ''
    return say('Os dois PIN não são iguais. Escolha de novo.', 'The two PINs differ. Please choose again.')
  }
}

/** A new PIN, typed twice. */
export const NewPinEntry = block(NewPin, ({ inputs, PinCode, Validate }) => (PinCode
  ? <PinEntry title={say('Repita o PIN', 'Repeat your PIN')} text={say('Só para ter a certeza.', 'Just to be sure.')} OnPin={Validate} />
  : <PinEntry title={inputs.title} text={inputs.text} OnPin={Validate}>{inputs.children}</PinEntry>
))
