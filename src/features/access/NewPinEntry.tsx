import type { ComponentChildren } from 'preact'
import { MenuIconBack } from '../../app/frames/headerIcons'
import { backStep } from '../../runtime/back'
import { back } from '../../runtime/router'
import { Block, block } from '../../runtime/screen'
import { say } from '../../runtime/texts'
import { PinEntry } from '../../blocks/PinEntry'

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
  /** Each new beginning has an empty keypad. */
  Beginning = 0
  #leaveBackKey = () => {}

  async Validate({ PinCode }: { PinCode: string }) {
    if (this.PinCode === PinCode) return this.inputs.OnNewPin({ NewPin: PinCode })
    if (!this.PinCode) {
      this.PinCode = PinCode
      this.#leaveBackKey = this.onBack(this.BeginAgain)
      return
    }
    this.#leaveBackKey()
    this.PinCode = ''
    return say('Os dois PIN não são iguais. Escolha de novo.', 'The two PINs differ. Please choose again.')
  }

  BeginAgain() {
    this.#leaveBackKey()
    this.PinCode = ''
    this.Beginning++
  }
}

/** A new PIN, typed twice. */
export const NewPinEntry = block(NewPin, ({ inputs, PinCode, Beginning, Validate }) => (PinCode
  ? <PinEntry key={Beginning} title={say('Repita o PIN', 'Repeat your PIN')} text={say('Só para ter a certeza.', 'Just to be sure.')} OnPin={Validate} />
  : <PinEntry key={Beginning} title={inputs.title} text={inputs.text} OnPin={Validate}>{inputs.children}</PinEntry>
))

/** Does what the back key does: from the repeated PIN it leads to the first. */
export const NewPinBack = ({ LogPage }: { LogPage?: string }) => <MenuIconBack LogPage={LogPage} BackEvent={() => (backStep() ?? back)()} />
