import type { ComponentChildren } from 'preact'
import { Block, block } from '../runtime/screen'
import css from './InternalBrowser.module.css'

interface InternalBrowserProps {
  /** The page of another service. Its origin has to stand in the content policy. */
  src: string
  /** What it is, for a screen reader. */
  title: string
  /** One sentence of ours above it. */
  children?: ComponentChildren
  /** The page is there. `Post` reaches it and nobody else. */
  OnLoaded?(frame: { Post(message: unknown): void }): unknown
  /** The page itself says something; what other pages and frames say is never heard. */
  OnMessage?(message: { Data: unknown }): unknown
}

class Browser extends Block<InternalBrowserProps> {
  #frame?: HTMLIFrameElement

  Attach(frame: HTMLIFrameElement | null) { this.#frame = frame ?? undefined }

  OnReady() { this.on(window, 'message', this.Hear) }

  get Origin() { return new URL(this.inputs.src, location.href).origin }

  Hear({ source, origin, data }: MessageEvent) {
    if (this.#frame && source === this.#frame.contentWindow && origin === this.Origin) return this.inputs.OnMessage?.({ Data: data })
  }

  Loaded() { return this.inputs.OnLoaded?.({ Post: message => this.#frame?.contentWindow?.postMessage(message, this.Origin) }) }
}

/** The page of another service, on white paper in both themes. It takes the height that is left. */
export const InternalBrowser = block(Browser, ({ inputs: { src, title, children }, Attach, Loaded }) => (
  <section class={css.browser}>{children && <p>{children}</p>}<iframe ref={Attach} src={src} title={title} onLoad={Loaded} /></section>
))
