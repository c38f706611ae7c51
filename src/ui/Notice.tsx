import { autorun, observable } from 'mobx'
import { Block, block, say } from '../runtime'
import { notice, SnackBar_Hide, SnackBar_Stay } from '../services/messages'
import { IconButton } from './Button'
import button from './Button.module.css'
import css from './Notice.module.css'
import { CloseIcon } from './firstIcons'
import keyboard from './PinKeyboard.module.css'

const sheets = observable({ open: 0 })

/** The page behind it rests, and shows neither a notice nor that something works. */
export const isSheetOpen = () => sheets.open > 0

class NoticeLogic extends Block<{ isInSheet?: boolean }> {
  #notice!: HTMLElement
  /** A notice that the last screen has brought comes into this one's place once more: only then does a screen reader speak it. */
  Brought = 0

  Attach(element: HTMLElement | null) {
    if (element) this.#notice = element
  }

  OnReady() {
    if (this.inputs.isInSheet) {
      sheets.open++
      this.untilLeft(() => {
        sheets.open--
      })
      return
    }
    this.untilLeft(
      autorun(() => {
        if (notice.IsVisible && notice.Count) this.after(0, this.StandAboveButtons)
      }),
    )
    this.after(600, () => {
      if (notice.IsVisible) this.Brought = notice.Count
    })
    let read = 0,
      isTouched = false
    const press = ({ type }: Event) => {
      // A screen reader taps without a finger on the glass.
      if (type === 'pointerdown' || !isTouched) read = notice.Count
      isTouched = type === 'pointerdown'
    }
    for (const type of ['pointerdown', 'click']) {
      addEventListener(type, press, true)
      this.untilLeft(() => removeEventListener(type, press, true))
    }
    // The next step takes it away, unless it has just brought it.
    this.on(window, 'click', ({ target }) => {
      if (read === notice.Count && (target as Element).closest('button, a, label')) SnackBar_Hide()
    })
  }

  /** An open sheet shows it between what it says and its buttons, and the page rests. */
  get IsHidden() {
    return !notice.IsVisible || (!this.inputs.isInSheet && isSheetOpen())
  }

  /**
   * What the notice speaks of can often be tried again: it covers no
   * such button, nor a key of the PIN, as long as there is room above. Cards and rows scroll.
   */
  StandAboveButtons() {
    const { style } = this.#notice
    style.marginBottom = ''
    const { top, bottom } = this.#notice.getBoundingClientRect()
    const page = this.#notice.parentElement!.parentElement!
    const buttons = [...page.querySelectorAll(`main :is(.${button.button}, .${keyboard.keys} button, form footer button)`)]
      .filter(button => !button.closest('dialog'))
      .map(button => button.getBoundingClientRect())
    const room = top - page.getBoundingClientRect().top - 8
    let rise = 0
    // Above one it may come to stand on the next.
    for (;;) {
      const covered = buttons.filter(button => button.height && button.top < bottom - rise && button.bottom > top - rise)
      if (!covered.length || rise >= room) break
      rise = bottom - Math.min(...covered.map(button => button.top)) + 16
    }
    if (rise) style.marginBottom = `${Math.min(rise, room)}px`
  }
}

/** Draws the notice that `SnackBar(...)` shows, above whatever follows it. Layouts and sheets place it. */
export const Notice = block(NoticeLogic, ({ inputs, IsHidden, Brought, Attach }) => (
  <div class={inputs.isInSheet ? css.within : css.place} data-hidden={IsHidden || undefined}>
    <div
      ref={Attach}
      class={css.notice}
      style={{ background: notice.BackgroundColor, bottom: notice.Bottom }}
      onFocusIn={() => SnackBar_Stay(false)}
      onFocusOut={() => SnackBar_Stay(true)}>
      <span role="status">
        <span key={`${notice.Count} ${Brought === notice.Count}`}>{notice.Message}</span>
      </span>
      {notice.OnSee && (
        <button type="button" class={css.see} onClick={() => (SnackBar_Hide(), notice.OnSee!())}>
          {say('Ver', 'See')}
        </button>
      )}
      <IconButton label={say('Fechar', 'Close')} onClick={SnackBar_Hide}>
        <CloseIcon size={20} />
      </IconButton>
    </div>
  </div>
))
