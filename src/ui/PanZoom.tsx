import type { ComponentChildren } from 'preact'
import { Block, block } from '../runtime'
import css from './PanZoom.module.css'

const most = 4

/** Two fingers: how far they are apart, and what lies in the middle. */
const spanOf = ({ 0: a, 1: b }: TouchList) => ({
  way: Math.hypot(a!.clientX - b!.clientX, a!.clientY - b!.clientY),
  x: (a!.clientX + b!.clientX) / 2,
  y: (a!.clientY + b!.clientY) / 2,
})

interface PanZoomProps {
  /** 1 as wide as its place, or as the place's `--whole`. A button may set it, for whoever has only one finger free. */
  scale: number
  OnScale(change: { Scale: number }): unknown
  /** What such a button brings to the middle: a point of the content, both from 0 to 1. Without it nothing moves. */
  from?: { x: number; y: number }
  children: ComponentChildren
}

class Enlarging extends Block<PanZoomProps> {
  #place!: HTMLElement
  #scale = this.inputs.scale
  /** What two fingers have taken hold of, a point of the content, and how far apart they were. */
  #held: { way: number; scale: number; x: number; y: number } | undefined

  Attach(place: HTMLElement | null) {
    if (place) this.#place = place
  }

  OnParametersChanged() {
    const { scale, from } = this.inputs
    if (scale === this.#scale) return
    this.#scale = scale
    if (this.#held || !from) return
    const { left, top, width, height } = this.#place.getBoundingClientRect()
    this.#bring(from, left + width / 2, top + height / 2)
  }

  #content() {
    return this.#place.firstElementChild!.getBoundingClientRect()
  }

  /** Scrolls until this point of the content lies there. It is as large as it will be once it is drawn again. */
  #bring(point: { x: number; y: number }, x: number, y: number) {
    requestAnimationFrame(() => {
      const { left, top, width, height } = this.#content()
      this.#place.scrollBy(left + point.x * width - x, top + point.y * height - y)
    })
  }

  Hold({ touches }: TouchEvent) {
    if (touches.length !== 2) return
    const { way, x, y } = spanOf(touches)
    const { left, top, width, height } = this.#content()
    this.#held = { way, scale: this.inputs.scale, x: (x - left) / width, y: (y - top) / height }
  }

  /** What lies between the two fingers stays there. */
  Pinch(event: TouchEvent) {
    const held = this.#held
    if (!held || event.touches.length !== 2) return
    if (event.cancelable) event.preventDefault()
    const { way, x, y } = spanOf(event.touches)
    void this.inputs.OnScale({ Scale: Math.min(most, Math.max(1, (held.scale * way) / held.way)) })
    this.#bring(held, x, y)
  }

  LetGo() {
    this.#held = undefined
  }
}

/** Fills its place. One finger moves it, two make it larger. */
export const PanZoom = block(Enlarging, ({ inputs, Attach, Hold, Pinch, LetGo }) => (
  // An iPhone scrolls as well, whatever a listener says that came only with the touch.
  <div ref={Attach} class={css.place} tabIndex={0} onTouchStart={Hold} onTouchMove={Pinch} onTouchEnd={LetGo} onTouchCancel={LetGo}>
    <div style={{ width: `calc(${inputs.scale} * var(--whole, 100%))` }}>{inputs.children}</div>
  </div>
))
