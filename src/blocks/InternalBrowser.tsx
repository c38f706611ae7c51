import type { ComponentChildren } from 'preact'
import { reachesBackEnd } from '../platform/network'
import { Block, block, line, Velmora } from '../runtime'
import { LoadingFailed } from '../ui/states'
import { Veil } from '../ui/Veil'
import css from './InternalBrowser.module.css'

export interface Frame {
  Post(message: unknown): void
}

interface InternalBrowserProps {
  /** The page of another service; empty until it is known. */
  src: string
  /** What it is, for a screen reader. */
  title: string
  /** One sentence of ours above it. */
  children?: ComponentChildren
  /** Only a part of our page: it lies there on white paper, in both themes. */
  isPaper?: boolean
  /** The page is there. `Post` reaches it and nobody else. */
  OnLoaded?(frame: Frame): unknown
  /** It isn't, and another try stands in its place. */
  OnFailed?(): unknown
  /** The service itself says something, also in a frame within its page; what others say is never heard. */
  OnMessage?(message: { Data: unknown }): unknown
}

class Browser extends Block<InternalBrowserProps> {
  IsLoaded = false
  HasFailed = false
  #asked = ''
  #stopWaiting = () => {}
  #frame?: HTMLIFrameElement

  Attach(frame: HTMLIFrameElement | null) {
    this.#frame = frame ?? undefined
  }

  OnReady() {
    this.on(window, 'message', this.Hear)
    this.on(window, 'online', () => this.HasFailed && this.Ask())
    return this.Ask()
  }

  OnParametersChanged() {
    if (this.inputs.src !== this.#asked) return this.Ask()
  }

  /**
   * A frame calls the browser's own error page loaded too, and says nothing of a page that never comes. Many services answer a frame
   * and no other question: so the app asks its own back end whether there is a network.
   */
  async Ask() {
    const src = (this.#asked = this.inputs.src)
    this.IsLoaded = this.HasFailed = false
    this.#stopWaiting()
    if (!src) return
    this.#stopWaiting = this.after(20_000, () => this.IsLoaded || (this.#isEmpty ? this.Fail() : this.Loaded()))
    if (!(await reachesBackEnd(20)) && src === this.#asked) await this.Fail()
  }

  /** Nothing has come. A page that only waits for a last picture counts as loaded. */
  get #isEmpty() {
    return this.#frame?.contentDocument?.URL === 'about:blank'
  }

  Fail() {
    this.#stopWaiting()
    this.HasFailed = true
    line.lost()
    return this.inputs.OnFailed?.()
  }

  get Origin() {
    return new URL(this.inputs.src, location.href).origin
  }

  Hear({ origin, data }: MessageEvent) {
    if (this.#frame && origin === this.Origin) return this.inputs.OnMessage?.({ Data: data })
  }

  Loaded() {
    this.IsLoaded = true
    return this.inputs.OnLoaded?.({ Post: message => this.#frame?.contentWindow?.postMessage(message, this.Origin) })
  }
}

/**
 * All that such a page may need. It can't put another page in the app's place, which would ask for the PIN in its name. Some pages
 * answer only whoever they know to frame them.
 */
const allowed = {
  sandbox:
    'allow-scripts allow-same-origin allow-forms allow-downloads allow-popups allow-popups-to-escape-sandbox allow-storage-access-by-user-activation',
  referrerPolicy: 'strict-origin',
} as const

/**
 * The page of another service, from edge to edge and in the app's theme. It takes the height that is left. By its frame's name it
 * can tell whether the cardholder has chosen that theme: an iPhone lets it hear of the phone's alone.
 */
export const InternalBrowser = block(Browser, ({ inputs: { src, title, isPaper, children }, IsLoaded, HasFailed, Ask, Attach, Loaded }) =>
  HasFailed ? (
    <LoadingFailed onClick={Ask} />
  ) : (
    <section class={isPaper ? `${css.browser} ${css.paper}` : css.browser}>
      {children && <p>{children}</p>}
      <div class={css.page}>
        {src && <iframe {...allowed} ref={Attach} name={Velmora.Theme} src={src} title={title} onLoad={Loaded} />}
        {!IsLoaded && (
          <div data-theme={isPaper ? 'light' : undefined}>
            <Veil isPart />
          </div>
        )}
      </div>
    </section>
  ),
)
