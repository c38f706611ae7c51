import { database, takeOver } from '../localdb/connection'
import { record, say, Screen, screen } from '../runtime'
import { Button } from '../ui/Button'
import css from './Elsewhere.module.css'
import { Message } from './frames/Message'
import { TwoWindows } from './frames/pictures'

/** Lies over everything while another window has the device database. */
class Elsewhere extends Screen {
  /** A dialog stands above open sheets too, and nothing below it can be reached. */
  Attach(dialog: HTMLDialogElement | null) {
    if (!dialog || dialog.open) return
    dialog.showModal()
    this.onBack(() => {})
  }

  StayOpen({ currentTarget }: Event) {
    this.Attach(currentTarget as HTMLDialogElement)
  }
}

export const { View: ElsewhereView } = screen(
  record({}),
  Elsewhere,
  ({ Attach, StayOpen }) =>
    database.isElsewhere && (
      <dialog ref={Attach} autofocus class={css.cover} onCancel={event => event.preventDefault()} onClose={StayOpen}>
        <Message
          picture={<TwoWindows />}
          title={say('A app está aberta noutra janela', 'The app is open in another window')}
          text={say('Só uma de cada vez pode usar o seu cartão.', 'Only one at a time can use your card.')}>
          <Button onClick={takeOver}>{say('Usar aqui', 'Use it here')}</Button>
        </Message>
      </dialog>
    ),
)
