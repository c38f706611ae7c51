/*
 * Reads a code with the camera in a dialog over the page and resolves with a `Scan`, also when
 * nothing was read. Once the dialog is open, the camera's stream goes to the video, and a reader
 * for the wanted kind tries it again and again until it finds a text. Finding one, the button and
 * leaving the screen all close the dialog, and its close event gives the answer. A failure is
 * shown in the dialog first and handed over on closing.
 */
import { onceLeft } from '../runtime/router'
import { Block, block } from '../runtime/screen'
import { say } from '../runtime/texts'
import { ask } from './ask'
import css from './camera.module.css'
import { codeReader } from './codeReader'
import type { CodeKind, Scan } from './codeScanner'

interface CameraProps {
  instructions: string
  kind: CodeKind
  OnEnd(scan: Scan): void
}

class CameraLogic extends Block<CameraProps> {
  text = ''
  failure = ''
  #dialog!: HTMLDialogElement
  #video!: HTMLVideoElement

  Attach(dialog: HTMLDialogElement | null) {
    // Preact calls a ref with null when the element goes; the fields then keep the last elements.
    if (!dialog) return
    this.#dialog = dialog
    this.#video = dialog.querySelector('video')!
  }

  async OnReady() {
    this.#dialog.showModal()
    this.onBack(this.Close)
    // What it reads is meant for the screen that opened it.
    this.untilLeft(onceLeft(this.Close))
    const stream = await navigator.mediaDevices.getUserMedia({ video: { facingMode: 'environment', width: { ideal: 1280 } } })
    // Registered before `play`, so the camera is also released when playing or reading fails.
    this.untilLeft(() => {
      for (const track of stream.getTracks()) track.stop()
    })
    this.#video.srcObject = stream
    await this.#video.play()
    await this.Read(await codeReader(this.inputs.kind))
  }

  async Read(read: Awaited<ReturnType<typeof codeReader>>) {
    this.text = (await read(this.#video)) ?? ''
    // The next try is set only after this one has ended, so two reads never overlap, however slow
    // the phone.
    if (this.text) this.Close()
    else this.after(80, () => this.Read(read))
  }

  override OnError(failure: unknown) {
    // The text of a browser error starts with its name, as in "NotAllowedError: …", and `Problem`
    // relies on that.
    this.failure = String(failure)
  }

  Close() {
    this.#dialog.close()
  }

  /** The camera goes off at once. */
  Closed() {
    this.leave()
    // A text that was read wins and leaves `failure` empty.
    this.inputs.OnEnd({ text: this.text, failure: this.text ? '' : this.failure || 'Closed by the cardholder' })
  }

  get Problem() {
    if (!this.failure) return ''
    return this.failure.startsWith('NotAllowedError')
      ? say(
          'A app não pode usar a câmara. Autorize-a nas definições do telemóvel.',
          'The app isn’t allowed to use the camera. Allow it in your phone’s settings.',
        )
      : say('Não conseguimos usar a câmara. Tente novamente dentro de momentos.', 'We couldn’t use the camera. Try again in a moment.')
  }
}

const Camera = block(CameraLogic, ({ inputs, Problem, Attach, Close, Closed }) => (
  <dialog ref={Attach} autofocus class={css.camera} aria-label={inputs.instructions} onClose={Closed}>
    <video muted playsInline />
    {Problem ? <p role="alert">{Problem}</p> : <p>{inputs.instructions}</p>}
    {!Problem && <div class={`${css.frame} ${css[inputs.kind]}`} />}
    <button type="button" onClick={Close}>
      {say('Fechar', 'Close')}
    </button>
  </dialog>
))

export const scanWithCamera = (instructions: string, kind: CodeKind) =>
  ask<Scan>(answer => <Camera instructions={instructions} kind={kind} OnEnd={answer} />)
