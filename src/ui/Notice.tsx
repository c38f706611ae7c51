import { autorun, observable } from 'mobx'
import { Block, block, say } from '../runtime'
import { notice, SnackBar_Hide } from '../services/messages'
import { IconButton } from './Button'
import button from './Button.module.css'
import css from './floating.module.css'
import { CloseIcon } from './icons'

const sheets = observable({ open: 0 })

class NoticeLogic extends Block<{ isInSheet?: boolean }> {
  #notice!: HTMLElement
  Attach(element: HTMLElement | null) {
    if (element) this.#notice = element
  }

  OnReady() {
    this.untilLeft(
      autorun(() => {
        if (notice.IsVisible && notice.Count) this.after(0, this.StandAboveButtons)
      }),
    )
    if (!this.inputs.isInSheet) return
    sheets.open++
    this.untilLeft(() => {
      sheets.open--
    })
  }

  /** An open sheet shows it above what the sheet covers, and the page rests. */
  get IsHidden() {
    return !notice.IsVisible || (!this.inputs.isInSheet && sheets.open > 0)
  }

  /**
   * What the notice speaks of can often be tried again: it covers no
   * such button, as long as there is room above. Cards and rows scroll.
   */
  StandAboveButtons() {
    const { style } = this.#notice
    style.marginBottom = ''
    const { top, bottom } = this.#notice.getBoundingClientRect()
    const page = this.#notice.parentElement!.parentElement!,
      sheet = this.#notice.closest('dialog')
    const buttons = [...page.querySelectorAll(`main .${button.button}`)]
      .filter(button => button.closest('dialog') === sheet)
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
export const Notice = block(NoticeLogic, ({ IsHidden, Attach }) => (
  <div class={css.place}>
    <div
      ref={Attach}
      class={css.notice}
      data-hidden={IsHidden || undefined}
      style={{ background: notice.BackgroundColor, bottom: notice.Bottom }}>
      <span role="status">{notice.Message}</span>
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
