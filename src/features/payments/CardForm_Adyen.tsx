/*
 * Shows the payment provider's form in a frame and turns the messages that it posts into the
 * caller's events. `Attach` keeps hold of the frame, against which `Hear` checks each message
 * before `formSteps` reads it.
 */
import { Block, block } from '../../runtime/screen'
import { say } from '../../runtime/texts'
import css from './CardForm_Adyen.module.css'
import { formSteps, originOf } from './rules'

interface CardFormProps {
  /** The payment provider's page, good for one card. What is typed there never reaches the app. */
  URLForm: string
  CompletedFormLoad(): unknown
  AddCardErrorEvent(): unknown
  ToggleLoadingEvent(step: { ForceStopLoading: boolean }): unknown
  AddCardSuccessEvent(): unknown
}

class CardForm extends Block<CardFormProps> {
  #frame?: HTMLIFrameElement

  /**
   * Preact passes null when the frame goes; after that `Hear` drops whatever still arrives.
   */
  Attach(frame: HTMLIFrameElement | null) { this.#frame = frame ?? undefined }

  OnReady() { this.on(window, 'message', this.Hear) }

  /** Only the form itself is heard: its frame and its origin. */
  async Hear({ source, origin, data }: MessageEvent) {
    const { URLForm, AddCardErrorEvent, ToggleLoadingEvent, AddCardSuccessEvent } = this.inputs
    if (!this.#frame || source !== this.#frame.contentWindow || origin !== originOf(URLForm)) return
    const events = {
      fails: AddCardErrorEvent,
      works: () => ToggleLoadingEvent({ ForceStopLoading: false }),
      // The flag says stop, so it is the reverse of working: `works` gives false, `rests` gives
      // true.
      rests: () => ToggleLoadingEvent({ ForceStopLoading: true }),
      adds: AddCardSuccessEvent,
    }
    // One message can hold several steps; each is awaited, so they take effect in their order.
    for (const step of formSteps(data)) await events[step]()
  }
}

export const CardForm_Adyen = block(CardForm, ({ inputs, Attach }) => (
  <iframe ref={Attach} id="iframeAdyen" class={css.frame} src={inputs.URLForm} title={say('Dados do cartão', 'Card details')} onLoad={inputs.CompletedFormLoad} />
))
