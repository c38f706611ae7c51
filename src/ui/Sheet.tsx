import type { ComponentChildren } from 'preact'
import { Block, block, isArriving, pictured, say } from '../runtime'
import { IconButton } from './Button'
import { followDrag, pulledDown } from './drag'
import { CloseIcon } from './firstIcons'
import { readOn } from './focus'
import { Later } from './Later'
import css from './Sheet.module.css'
import { Notice } from './Notice'
import { Waiting } from './Veil'

interface SheetProps {
  isOpen: boolean
  title: string
  /** A screen reader still says it. */
  isTitleHidden?: boolean
  children?: ComponentChildren
  /** Its own look, such as a pop-up's. */
  class?: string
  /** What stays in reach while the content scrolls, such as the one action. */
  footer?: ComponentChildren
  /** The cardholder closed it, by whatever road; `isOpen` has to become false. */
  OnClose(): unknown
  OnScroll?(): unknown
}

/**
 * A sheet that slides up from the bottom. Its content lives while it is closed, from when the screen's first picture stands.
 * While its screen is busy it takes no tap, and only the screen closes it: nobody loses sight of a payment that runs.
 */
class SheetLogic extends Block<SheetProps> {
  #dialog!: HTMLDialogElement
  #title = ''
  #leaveBackKey = () => {}

  Attach(dialog: HTMLDialogElement | null) {
    if (dialog) this.#dialog = dialog
  }

  /** A screen that comes with its sheet open stands first, and takes the back key first. */
  async OnReady() {
    if (this.inputs.isOpen && isArriving()) await pictured()
    if (!this.left) this.Follow()
  }

  OnParametersChanged() {
    this.Follow()
  }

  Follow() {
    const { isOpen, title } = this.inputs
    // Another step in the same sheet: what had the focus may be gone.
    if (isOpen && this.#dialog.open && title !== this.#title) readOn(this.#dialog.querySelector('h2'))
    this.#title = title
    if (isOpen === this.#dialog.open) return
    this.#leaveBackKey() // the browser tells of its closing later
    if (isOpen) this.#open()
    else this.#dialog.close()
  }

  #open() {
    this.#dialog.ariaDescribedByElements = this.#description()
    this.#dialog.ariaHidden = null
    this.#dialog.showModal()
    this.#leaveBackKey = this.onBack(this.Close)
  }

  /** Where it begins with a figure, a sentence or the facts of a purchase, a screen reader says these with the title. */
  #description() {
    const parts = [...this.#dialog.querySelectorAll(`.${css.body} :is(strong, p, dl, li, button, a, input)`)]
    return ['strong', 'p', 'dl'].flatMap(kind => (parts[0]?.matches(kind) ? [parts.shift()!] : []))
  }

  /** The cardholder's roads: none is open while something works. */
  Close() {
    if (!this.isBusy) this.#dialog.close()
  }

  /** Whoever taps beside a message that they have begun, or pulls its sheet down, means the keyboard. */
  Dismiss() {
    const message = [...this.#dialog.querySelectorAll('textarea')].find(({ value }) => value.trim())
    if (message) message.blur()
    else this.Close()
  }

  /** The browser wants to close it: by Escape or the back gesture. */
  StayOpen(key: Event) {
    if (this.isBusy) key.preventDefault()
  }

  /** The browser has closed it. Escape pressed again and again does so whatever a page says. */
  Closed() {
    if (this.#dialog.open) return
    if (this.inputs.isOpen && this.isBusy) return this.#dialog.showModal()
    // On its way out an iPhone would still speak what changes in it, such as a PIN that begins anew.
    this.#dialog.ariaHidden = 'true'
    this.#leaveBackKey()
    if (this.inputs.isOpen) return this.inputs.OnClose()
  }

  /** Whoever taps where it is still sliding up to means the sheet, and not what lies beside it. */
  TapOutside({ target, clientY }: MouseEvent) {
    const isOnItsWay = clientY >= this.#dialog.offsetTop && clientY < this.#dialog.getBoundingClientRect().top
    if (target === this.#dialog && !isOnItsWay) this.Dismiss()
  }

  SwipeDown(touch: PointerEvent) {
    const { style } = this.#dialog
    followDrag(
      touch,
      'down',
      ({ y }) => {
        style.transition = 'none'
        style.translate = `0 ${Math.max(y, 0)}px`
      },
      ({ y, speedY }) => {
        style.transition = style.translate = ''
        if (y > this.#dialog.clientHeight / 3 || speedY > 0.5) this.Dismiss()
      },
    )
  }
}

export const Sheet = block(SheetLogic, ({ inputs, isBusy, Attach, Close, StayOpen, Closed, TapOutside, SwipeDown }) => (
  <dialog
    ref={Attach}
    autofocus
    class={`${css.sheet} ${inputs.class ?? ''}`}
    aria-label={inputs.title}
    onClick={TapOutside}
    onCancel={StayOpen}
    onClose={Closed}>
    <header class={css.head} onPointerDown={SwipeDown}>
      <h2 class={inputs.isTitleHidden ? 'spoken' : undefined}>{inputs.title}</h2>
      <IconButton label={say('Fechar', 'Close')} onClick={Close}>
        <CloseIcon />
      </IconButton>
    </header>
    <div class={css.body} onScroll={inputs.OnScroll} {...pulledDown(SwipeDown)}>
      <Later isWanted={inputs.isOpen}>{inputs.children}</Later>
    </div>
    {inputs.isOpen && <Notice isInSheet />}
    {inputs.footer && <footer class={css.foot}>{inputs.footer}</footer>}
    <Waiting isBusy={isBusy} />
  </dialog>
))
