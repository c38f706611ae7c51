import type { ComponentChildren } from 'preact'
import { Block, block } from '../runtime'
import css from './PanZoom.module.css'

const most = 4

interface PanZoomProps {
  /** 1 as wide as its place. A button may set it, for whoever has only one finger free. */
  scale: number
  OnScale(change: { Scale: number }): unknown
  /** What stands in the middle at first: how far from the picture's own middle, in its widths. Without it, its beginning. */
  from?: { x: number; y: number }
  children: ComponentChildren
}

class Enlarging extends Block<PanZoomProps> {
  Attach(place: HTMLElement | null) {
    const { from } = this.inputs
    if (!place || !from) return
    const { scrollWidth: width, scrollHeight: height } = place
    place.scrollTo((width - place.clientWidth) / 2 + from.x * width, (height - place.clientHeight) / 2 + from.y * width)
  }

  /** What lies between the two fingers stays there. */
  Pinch(start: TouchEvent) {
    if (start.touches.length !== 2) return
    const place = start.currentTarget as HTMLElement,
      { scale } = this.inputs
    const wayOf = ({ touches: [a, b] }: TouchEvent) => Math.hypot(a!.clientX - b!.clientX, a!.clientY - b!.clientY)
    const { left, top } = place.getBoundingClientRect()
    const [a, b] = [start.touches[0]!, start.touches[1]!]
    const x = (a.clientX + b.clientX) / 2 - left,
      y = (a.clientY + b.clientY) / 2 - top
    const before = { way: wayOf(start), left: place.scrollLeft + x, top: place.scrollTop + y }
    const fingers = new AbortController()
    const move = (event: TouchEvent) => {
      if (event.touches.length !== 2) return
      event.preventDefault()
      const Scale = Math.min(most, Math.max(1, (scale * wayOf(event)) / before.way))
      void this.inputs.OnScale({ Scale })
      // It is as large as it will be once it is drawn again.
      requestAnimationFrame(() => place.scrollTo((before.left * Scale) / scale - x, (before.top * Scale) / scale - y))
    }
    place.addEventListener('touchmove', move, { passive: false, signal: fingers.signal })
    for (const end of ['touchend', 'touchcancel'] as const) place.addEventListener(end, () => fingers.abort(), { signal: fingers.signal })
  }
}

/** Fills its place. One finger moves it, two make it larger. */
export const PanZoom = block(Enlarging, ({ inputs, Attach, Pinch }) => (
  <div ref={Attach} class={css.place} tabIndex={0} onTouchStart={Pinch}>
    <div style={{ width: `${100 * inputs.scale}%` }}>{inputs.children}</div>
  </div>
))
