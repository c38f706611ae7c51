import type { ComponentChildren } from 'preact'
import { prepareEncryption } from '../contracts/encryptPin'
import { trace } from '../logging/messageLog'
import { onResume } from '../platform/shell'
import { Block, block, CommunicationError, say } from '../runtime'
import { PinDots, PinKeyboard } from '../ui/PinKeyboard'
import css from './PinEntry.module.css'

const DigitList = [0, 1, 2, 3]

interface PinEntryProps {
  title: string
  /** What the PIN is for. What was wrong with the last one stands in its place. */
  text: string
  /** No key counts yet. */
  isUnread?: boolean
  /** Gets the PIN with its last digit, and says what is wrong with it if anything is. */
  OnPin(entry: { PinCode: string }): Promise<string | void>
  /** One more key, beside the 0. */
  extraKey?: ComponentChildren
  /** Another way on, below the keypad. */
  children?: ComponentChildren
}

/** What the cardholder reads in place of what the PIN is for. */
interface News {
  /** What is wrong: the PIN, or an answer that is slow or didn't come. */
  of: 'pin' | 'line'
  words: string
  /** When that PIN had its last digit, on the page's clock: the same words of the next one are news too. */
  typedAt: number
}

class Entry extends Block<PinEntryProps> {
  PinCode = ''
  /** It stands until there is news of the next PIN: words that change are spoken, and would talk into the typing. */
  News?: News = undefined
  /** How the last PIN went, until the next digit. Of one that was taken the last dot is seen to fill. */
  Dots?: 'full' | 'wrong' = undefined
  #typedAt = 0

  get PinDisplay() {
    return '*'.repeat(this.Dots === 'full' ? DigitList.length : this.PinCode.length)
  }

  // Offline it fails; then the PIN itself says so.
  OnReady() {
    prepareEncryption().catch(() => {})
    this.untilLeft(onResume(this.BeginAgain))
  }

  /** Whoever put the phone away halfway types the whole PIN when they are back: behind the digits from before it would be a wrong one. */
  BeginAgain() {
    if (!this.isBusy) this.PinCode = ''
  }

  DigitClick({ Digit }: { Digit: number }) {
    if (this.isBusy) return
    this.Dots = undefined
    this.PinCode += Digit
    if (this.PinCode.length === DigitList.length) return this.busy(this.SubmitPin)
  }

  EraseClick() {
    this.PinCode = this.PinCode.slice(0, -1)
  }

  /** A notice would be gone before somebody at a till has looked up. One line each: the keys stay under the finger. */
  Tell(of: News['of'], words: string) {
    this.News = { of, words, typedAt: this.#typedAt }
  }

  async SubmitPin() {
    this.#typedAt = performance.now()
    const stop = this.after(3000, () =>
      this.Tell('line', say('Está a demorar. Não é do seu PIN.', 'It’s taking a while. It isn’t your PIN.')),
    )
    try {
      const fault = await this.inputs.OnPin({ PinCode: this.PinCode })
      if (fault) {
        this.Tell('pin', fault)
        this.Dots = 'wrong'
        return
      }
      this.News = undefined
      this.Dots = 'full'
      this.after(250, () => {
        if (this.Dots === 'full') this.Dots = undefined
      })
    } catch (error) {
      if (!(error instanceof CommunicationError)) {
        this.News = undefined
        throw error
      }
      trace(this.flow, error)
      this.Tell('line', say('Sem resposta, e não é do PIN. Tente de novo.', 'No answer. It isn’t your PIN. Try again.'))
    } finally {
      stop()
      this.PinCode = ''
    }
  }
}

/** Four digits on a keypad of its own: the last one hands them in. */
export const PinEntry = block(Entry, ({ inputs, PinDisplay, News, Dots, isBusy, DigitClick, EraseClick }) => (
  <section class={css.entry}>
    <svg class={css.cards} viewBox="0 0 128 88" aria-hidden="true">
      <rect x="26" y="6" width="88" height="56" rx="10" fill="#3B5878" transform="rotate(10 70 34)" />
      <rect x="16" y="22" width="92" height="58" rx="10" fill="#EB0203" />
      <svg x="16" y="22" width="92" height="58">
        <circle cx="92" r="34" stroke="#fff" stroke-width="9" opacity=".12" />
      </svg>
      <path d="m29 36 9 14 9-14" stroke="#fff" stroke-width="4.5" />
      <circle cx="38" cy="35" r="2.6" fill="#fff" />
      <path d="M29 67h12m7 0h12m7 0h12" stroke="#fff" stroke-width="3" opacity=".7" />
    </svg>
    <div class={css.words} role="status" data-news={News?.of}>
      <h1>
        <span key={inputs.title}>{inputs.title}</span>
      </h1>
      <p key={News?.typedAt}>{News?.words ?? inputs.text}</p>
    </div>
    <PinDots DigitList={DigitList} PinDisplay={PinDisplay} isWrong={Dots === 'wrong'} />
    <PinKeyboard isDisabled={isBusy || inputs.isUnread} typedAt={News?.typedAt} DigitClick={DigitClick} EraseClick={EraseClick}>
      {inputs.extraKey}
    </PinKeyboard>
    <div class={css.below} data-unread>
      {inputs.children}
    </div>
  </section>
))
