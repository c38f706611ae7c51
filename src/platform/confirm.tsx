import { onBack } from '../runtime/back'
import { onceLeft } from '../runtime/router'
import { ask } from './ask'
import css from './confirm.module.css'

interface Question {
  title: string
  message: string
  /** Without it there is nothing to decide, only to read. */
  cancel?: string
  confirm: string
  /** Runs in the tap itself: the answer comes after it, which is too late to open a page. */
  onConfirm?(): void
}

/** Asks over everything else. Escape, the back key, another screen and a change of mind count as cancel. */
export async function askToConfirm({ title, message, cancel, confirm, onConfirm }: Question): Promise<boolean> {
  let dialog!: HTMLDialogElement
  const answer = ask<boolean>(answer => (
    <dialog
      ref={element => {
        dialog = element ?? dialog
      }}
      autofocus
      class={css.dialog}
      aria-labelledby="question"
      aria-describedby="question-text"
      onClose={() => answer(dialog.returnValue === 'confirm')}>
      <form method="dialog">
        <h2 id="question">{title}</h2>
        <p id="question-text">{message}</p>
        {cancel && <button value="cancel">{cancel}</button>}
        <button value="confirm" class={css.main} autofocus onClick={onConfirm}>
          {confirm}
        </button>
      </form>
    </dialog>
  ))
  const close = () => dialog.close()
  const ends = [onBack(close), onceLeft(close)]
  dialog.showModal()
  await answer
  ends.forEach(end => end())
  return answer
}
