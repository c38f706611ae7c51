import { render } from 'preact'
import { onBack } from '../runtime/back'
import { onceLeft } from '../runtime/router'
import css from './confirm.module.css'

interface Question {
  title: string
  message: string
  cancel: string
  confirm: string
}

/** Something is asked there, maybe in the middle of a step: what stands after it in the page doesn't show meanwhile that it works. */
export function placeToAsk() {
  const place = document.createElement('div')
  place.dataset.asks = ''
  document.body.prepend(place)
  return place
}

/** Asks over everything else. Escape, the back key, another screen and a change of mind count as cancel. */
export const askToConfirm = ({ title, message, cancel, confirm }: Question) =>
  new Promise<boolean>(answer => {
    const place = placeToAsk()
    let dialog!: HTMLDialogElement

    async function close() {
      leaveBackKey()
      stay()
      answer(dialog.returnValue === 'confirm')
      await Promise.allSettled(dialog.getAnimations().map(({ finished }) => finished))
      render(null, place)
      place.remove()
    }

    render(
      <dialog
        ref={element => {
          dialog = element ?? dialog
        }}
        autofocus
        class={css.dialog}
        aria-labelledby="question"
        aria-describedby="question-text"
        onClose={close}>
        <form method="dialog">
          <h2 id="question">{title}</h2>
          <p id="question-text">{message}</p>
          <button value="cancel">{cancel}</button>
          <button value="confirm" class={css.main} autofocus>
            {confirm}
          </button>
        </form>
      </dialog>,
      place,
    )
    const leaveBackKey = onBack(() => dialog.close())
    const stay = onceLeft(() => dialog.close())
    dialog.showModal()
  })
