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
    // The next step takes it away, before it may bring another one.
    const leave = ({ target }: Event) => {
      const tapped = (target as Element).closest('button, a, label')
      if (tapped && !tapped.closest(`.${css.notice}`)) SnackBar_Hide()
    }
    addEventListener('click', leave, true)
    this.untilLeft(() => removeEventListener('click', leave, true))
  }

  /** An open sheet shows it between what it says and its buttons, and the page rests. */
  get IsHidden() {
    return !notice.IsVisible || (!this.inputs.isInSheet && isSheetOpen())
  }

  See() {
    const { OnSee } = notice
    SnackBar_Hide()
    return OnSee?.()
  }

  /** What it speaks of can often be tried again: it covers no such button, nor the keys of the PIN. Cards and rows scroll. */
  StandAboveButtons() {
    const { style } = this.#notice
    style.marginBottom = ''
    const { height, bottom } = this.#notice.getBoundingClientRect()
    const page = this.#notice.parentElement!.parentElement!
    const buttons = [...page.querySelectorAll(`main :is(.${button.button}, .${keyboard.keys}, form footer):not(dialog *)`)]
      .map(button => button.getBoundingClientRect())
      .sort((one, other) => other.bottom - one.bottom)
    let edge = bottom
    for (const button of buttons) if (button.height && button.top < edge && button.bottom > edge - height) edge = button.top - 16
    const highest = page.getBoundingClientRect().top + height + 8
    if (edge < bottom) style.marginBottom = `${bottom - Math.max(edge, highest)}px`
  }
}

/** Draws the notice that `SnackBar(...)` shows, above whatever follows it. Layouts and sheets place it. */
export const Notice = block(NoticeLogic, ({ inputs, IsHidden, Brought, Attach, See }) => (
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
        <button type="button" class={css.see} onClick={See}>
          {say('Ver', 'See')}
        </button>
      )}
      <IconButton label={say('Fechar', 'Close')} onClick={SnackBar_Hide}>
        <CloseIcon size={20} />
      </IconButton>
    </div>
  </div>
))
