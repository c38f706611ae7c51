/*
 * Draws a modal dialog that says the app is open in another window, with a button that calls
 * takeOver to use it here. Attach opens the dialog as soon as its element exists. Cancelling is
 * prevented, and a close that happens all the same comes back to Attach through StayOpen.
 */
import { render } from 'preact'
import { takeOver } from '../localdb/connection'
import { record, say, Screen, screen } from '../runtime'
import { Button } from '../ui/Button'
import css from './Elsewhere.module.css'
import { Message } from './frames/Message'
import { Mark, Phone, Scene } from './frames/pictures'

const TwoWindows = () => (
  <Scene>
    <g opacity=".35">
      <Phone turn={-14} />
    </g>
    <g transform="translate(26 2)">
      <Phone turn={6}>
        <Mark />
        <path d="M102 112h36M108 122h24" stroke="#d9dee5" stroke-width="5" />
      </Phone>
    </g>
  </Scene>
)

/** Lies over everything while another window has the device database. */
class Elsewhere extends Screen {
  /** A dialog stands above open sheets too, and nothing below it can be reached. */
  Attach(dialog: HTMLDialogElement | null) {
    // Preact calls a ref with null when the element goes. A dialog that is open already needs
    // neither another showModal nor another handler for going back.
    if (!dialog || dialog.open) return
    dialog.showModal()
    this.onBack(() => {})
  }

  /**
   * A browser may close a dialog although its cancel was prevented, as on a repeated Escape. Its
   * open is false by then, so Attach shows it again.
   */
  StayOpen({ currentTarget }: Event) {
    this.Attach(currentTarget as HTMLDialogElement)
  }
}

const { View } = screen(record({}), Elsewhere, ({ Attach, StayOpen }) => {
  const title = say('A app está aberta noutra janela', 'The app is open in another window')
  return (
    <dialog ref={Attach} autofocus class={css.cover} aria-label={title} onCancel={event => event.preventDefault()} onClose={StayOpen}>
      <Message
        picture={<TwoWindows />}
        title={title}
        text={say('Só uma de cada vez pode usar o seu cartão.', 'Only one at a time can use your card.')}>
        <Button onClick={takeOver}>{say('Usar aqui', 'Use it here')}</Button>
      </Message>
    </dialog>
  )
})

render(<View inputs={{}} />, document.getElementById('elsewhere')!)
