import type { ComponentChildren } from 'preact'
import { Block, block, say } from '../runtime'
import { EraseIcon } from './firstIcons'
import css from './PinKeyboard.module.css'

interface PinKeyboardProps {
  /** While a complete PIN is being handled no key counts. */
  isDisabled?: boolean
  /** When the last PIN was complete, on the page's clock, if it has to be typed anew. */
  typedAt?: number
  DigitClick(key: { Digit: number }): unknown
  EraseClick(): unknown
  /** One more key, beside the 0. */
  children?: ComponentChildren
}

const pressed = [{ scale: 0.94, color: 'var(--accent)', background: 'var(--red-wash)' }, {}]

/** When a finger last came down on each key: its click tells nothing new, also where the next keypad has come up under it. */
const touchedAt: Record<string, number> = {}

class Keyboard extends Block<PinKeyboardProps> {
  #keys: HTMLElement | null = null
  /** When a key was last pressed in vain. */
  #lostAt = -Infinity

  Attach(keys: HTMLElement | null) {
    this.#keys = keys
  }

  OnReady() {
    this.on(document, 'keydown', this.KeyDown)
    // While a PIN is handled, a veil lies over the keys.
    this.on(document, 'pointerdown', this.IsLost)
  }

  /**
   * Whoever knows of a slip types the PIN again at once, and whoever doesn't types on to its end: before the answer, or over it. What is
   * left of it then would begin another wrong one: no key counts until that hand has rested.
   */
  IsLost() {
    const now = performance.now()
    const isLost = this.inputs.isDisabled || now - Math.max(this.#lostAt, this.inputs.typedAt ?? -Infinity) < 500
    if (isLost) this.#lostAt = now
    return isLost
  }

  Press(key: string) {
    if (this.IsLost()) return
    this.#keys!.querySelector(`[value="${key}"]`)!.animate(pressed, 240)
    return key === 'Backspace' ? this.inputs.EraseClick() : this.inputs.DigitClick({ Digit: Number(key) })
  }

  /** A key that is held counts once. */
  KeyDown({ key, target, repeat, ctrlKey, metaKey, altKey }: KeyboardEvent) {
    const isHere = (target as Element).closest('dialog') === this.#keys?.closest('dialog')
    const isMeantForPin = isHere && !(repeat || ctrlKey || metaKey || altKey || (target as Element).closest('input'))
    if (isMeantForPin && /^(\d|Backspace)$/.test(key)) return this.Press(key)
  }

  /** A key counts as soon as the finger is on it. Twice within an instant is a finger that trembles, or a broad one. */
  Touch({ currentTarget, timeStamp }: Event) {
    const { value } = currentTarget as HTMLButtonElement
    const isSame = timeStamp - touchedAt[value]! < 100
    touchedAt[value] = timeStamp
    if (!isSame) return this.Press(value)
  }

  /** A press without a finger on the glass is a click alone: a mouse's, a screen reader's, a voice's, or Enter on a key. */
  Click({ currentTarget, timeStamp }: MouseEvent) {
    const { value } = currentTarget as HTMLButtonElement
    if (!(timeStamp - touchedAt[value]! < 2000)) return this.Press(value)
  }
}

/** Keeps no PIN: each key goes to the screen at once. */
export const PinKeyboard = block(Keyboard, ({ inputs, Attach, Touch, Click }) => (
  <div
    ref={Attach}
    class={css.keys}
    role="group"
    aria-label={say('Teclado do PIN', 'PIN keypad')}
    aria-disabled={inputs.isDisabled ?? false}
    // A sheet that follows the finger down would close under a hasty one.
    onPointerDown={touch => touch.stopPropagation()}>
    {[1, 2, 3, 4, 5, 6, 7, 8, 9, 0].map(digit => (
      <button key={digit} type="button" value={digit} onTouchStart={Touch} onClick={Click}>
        {digit}
      </button>
    ))}
    <button type="button" value="Backspace" aria-label={say('Apagar', 'Erase')} onTouchStart={Touch} onClick={Click}>
      <EraseIcon />
    </button>
    {inputs.children}
  </div>
))

interface PinDotsProps {
  /** One entry a dot: 0, 1, 2 ... */
  DigitList: number[]
  /** One character for each digit typed. */
  PinDisplay: string
  /** Shakes once; set it back with the next digit. */
  isWrong?: boolean
}

export const PinDots = ({ DigitList, PinDisplay, isWrong }: PinDotsProps) => (
  <div class={isWrong ? `${css.dots} ${css.wrong}` : css.dots} role="status">
    <span class="spoken">
      {say(`${PinDisplay.length} de ${DigitList.length} algarismos`, `${PinDisplay.length} of ${DigitList.length} digits`)}
    </span>
    {DigitList.map(place => (
      <i key={place} data-full={place < PinDisplay.length || undefined} />
    ))}
  </div>
)
