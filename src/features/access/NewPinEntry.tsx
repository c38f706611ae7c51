import type { ComponentChildren } from 'preact'
import { encryptPin } from '../../contracts/encryptPin'
import { Block, block, say } from '../../runtime'
import { PinEntry } from '../../blocks/PinEntry'

interface NewPinEntryProps {
  title: string
  text: string
  /** Gets the PIN that was typed twice, as it travels, and says what is wrong if anything is. */
  OnNewPin(entry: { NewPinEncrypted: string }): Promise<string | void>
  /** From the repeated PIN the way back leads to the first: whoever left here would have to sign in again. */
  isBackToFirst?: boolean
  /** Another way on, below the keypad. */
  children?: ComponentChildren
}

class NewPin extends Block<NewPinEntryProps> {
  /** The PIN that waits to be repeated. */
  PinCode = ''
  /** Each new beginning has an empty keypad. */
  Beginning = 0
  #leaveBackKey = () => {}
  /** The same PIN again travels as it did before: the back end knows the choice whose answer got lost. */
  #sent = { PinCode: '', NewPinEncrypted: '' }

  async Validate({ PinCode }: { PinCode: string }) {
    if (!this.PinCode) {
      this.PinCode = PinCode
      if (this.inputs.isBackToFirst) this.#leaveBackKey = this.onBack(this.BeginAgain)
      return
    }
    const fault =
      this.PinCode === PinCode
        ? await this.Choose(PinCode)
        : say('Os dois PIN não são iguais. Escolha de novo.', 'The two PINs differ. Please choose again.')
    if (fault) {
      this.#leaveBackKey()
      this.PinCode = ''
    }
    return fault
  }

  async Choose(PinCode: string) {
    if (this.#sent.PinCode !== PinCode) this.#sent = { PinCode, NewPinEncrypted: await encryptPin(PinCode) }
    return this.inputs.OnNewPin({ NewPinEncrypted: this.#sent.NewPinEncrypted })
  }

  BeginAgain() {
    this.#leaveBackKey()
    this.PinCode = ''
    this.Beginning++
  }
}

/** A new PIN, typed twice. */
export const NewPinEntry = block(NewPin, ({ inputs, PinCode, Beginning, Validate }) =>
  PinCode ? (
    <PinEntry
      key={Beginning}
      title={say('Repita o PIN', 'Repeat your PIN')}
      text={say('Só para ter a certeza.', 'Just to be sure.')}
      OnPin={Validate}
    />
  ) : (
    <PinEntry key={Beginning} title={inputs.title} text={inputs.text} OnPin={Validate}>
      {inputs.children}
    </PinEntry>
  ),
)
