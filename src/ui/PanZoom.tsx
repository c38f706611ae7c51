import type { ComponentChildren } from 'preact'
import { Block, block } from '../runtime'
import css from './PanZoom.module.css'

const most = 4

const wayOf = ({ 0: a, 1: b }: TouchList) => Math.hypot(a!.clientX - b!.clientX, a!.clientY - b!.clientY)

interface PanZoomProps {
  /** 1 as wide as its place. A button may set it, for whoever has only one finger free. */
  scale: number
  OnScale(change: { Scale: number }): unknown
  /** What stands in the middle at first: how far from the picture's own middle, in its widths. Without it, its beginning. */
  from?: { x: number; y: number }
  children: ComponentChildren
}

class Enlarging extends Block<PanZoomProps> {
  /** What two fingers have taken hold of, and how far apart they were. */
  #held: { way: number; scale: number; x: number; y: number; left: number; top: number } | undefined

  Attach(place: HTMLElement | null) {
    const { from } = this.inputs
    if (!place || !from) return
    const { scrollWidth: width, scrollHeight: height } = place
    place.scrollTo((width - place.clientWidth) / 2 + from.x * width, (height - place.clientHeight) / 2 + from.y * width)
  }

  Hold({ touches, currentTarget }: TouchEvent) {
    if (touches.length !== 2) return
    const place = currentTarget as HTMLElement
    const { left, top } = place.getBoundingClientRect()
    const [a, b] = [touches[0]!, touches[1]!]
    const x = (a.clientX + b.clientX) / 2 - left,
      y = (a.clientY + b.clientY) / 2 - top
    this.#held = { way: wayOf(touches), scale: this.inputs.scale, x, y, left: place.scrollLeft + x, top: place.scrollTop + y }
  }

  /** What lies between the two fingers stays there. */
  Pinch(event: TouchEvent) {
    const held = this.#held
    if (!held || event.touches.length !== 2) return
    if (event.cancelable) event.preventDefault()
    const place = event.currentTarget as HTMLElement
    const Scale = Math.min(most, Math.max(1, (held.scale * wayOf(event.touches)) / held.way))
    void this.inputs.OnScale({ Scale })
    // It is as large as it will be once it is drawn again.
    requestAnimationFrame(() => place.scrollTo((held.left * Scale) / held.scale - held.x, (held.top * Scale) / held.scale - held.y))
  }

  LetGo() {
    this.#held = undefined
  }
}

/** Fills its place. One finger moves it, two make it larger. */
export const PanZoom = block(Enlarging, ({ inputs, Attach, Hold, Pinch, LetGo }) => (
  // An iPhone scrolls as well, whatever a listener says that came only with the touch.
  <div ref={Attach} class={css.place} tabIndex={0} onTouchStart={Hold} onTouchMove={Pinch} onTouchEnd={LetGo} onTouchCancel={LetGo}>
    <div style={{ width: `${100 * inputs.scale}%` }}>{inputs.children}</div>
  </div>
))
