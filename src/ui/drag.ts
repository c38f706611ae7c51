import { tapSlop } from '../runtime'

export interface Drag {
  x: number
  y: number
  /** Pixels a millisecond away from where it began, as it is now: who drags slowly and then flicks means the flick. 0 on the way back. */
  speedX: number
  speedY: number
}

/**
 * Follows the finger that has just touched an element, once it is clear that it neither taps nor scrolls the other way: every move, then
 * its end (nothing moved when the touch was taken away).
 */
export function followDrag(touch: PointerEvent, way: 'across' | 'down', move: (drag: Drag) => void, end: (drag: Drag) => void) {
  const element = touch.currentTarget as HTMLElement
  let isDrag = false
  /** Where it was in the last tenth of a second. */
  let recent = [touch]
  const dragOf = (event: PointerEvent): Drag => {
    recent = [...recent.filter(({ timeStamp }) => event.timeStamp - timeStamp < 100), event]
    const [from] = recent as [PointerEvent]
    const time = Math.max(event.timeStamp - from.timeStamp, 1)
    const along = (axis: 'clientX' | 'clientY') => {
      const way = event[axis] - touch[axis],
        lately = event[axis] - from[axis]
      return [Math.sign(way) * Math.max(Math.abs(way) - tapSlop, 0), way * lately > 0 ? lately / time : 0] as const
    }
    const [x, speedX] = along('clientX'),
      [y, speedY] = along('clientY')
    return { x, y, speedX, speedY }
  }
  const listening = new AbortController()
  const listen = (name: 'pointermove' | 'pointerup' | 'pointercancel', step: (event: PointerEvent) => void) =>
    element.addEventListener(name, event => event.pointerId === touch.pointerId && step(event), { signal: listening.signal })
  const stop = (drag: Drag) => {
    listening.abort()
    if (isDrag) end(drag)
  }
  listen('pointermove', event => {
    const drag = dragOf(event)
    if (!isDrag) {
      const across = Math.abs(drag.x),
        down = Math.abs(drag.y)
      if (!across && !down) return
      if (across > down !== (way === 'across')) return listening.abort()
      isDrag = true
      // A button inside no longer hears of this finger, so nothing is tapped at the end.
      element.setPointerCapture(touch.pointerId)
    }
    move(drag)
  })
  listen('pointerup', event => stop(dragOf(event)))
  listen('pointercancel', () => stop({ x: 0, y: 0, speedX: 0, speedY: 0 }))
}

/** The finger that may pull, and where it came down. */
let start: { x: number; y: number } | undefined

/**
 * What a part needs that a finger pulls down by its content. That may scroll: only where it is at its top does the finger take the part
 * along.
 */
export const pulledDown = (follow: (touch: PointerEvent) => void) => ({
  onPointerDown(touch: PointerEvent) {
    // A mouse chooses text.
    if (touch.pointerType !== 'mouse' && isAtTop(touch.target)) follow(touch)
  },
  onTouchStart({ target, touches }: TouchEvent) {
    const { clientX: x, clientY: y } = touches[0]!
    start = isAtTop(target) ? { x, y } : undefined
  },
  /** The browser would take the finger for one that scrolls. */
  onTouchMove(touch: TouchEvent) {
    if (!start || touch.touches.length > 1 || !touch.cancelable) return
    const finger = touch.touches[0]!,
      down = finger.clientY - start.y,
      across = Math.abs(finger.clientX - start.x)
    // A finger that comes down may sink a little before it scrolls up.
    if (down > Math.max(across, 5)) touch.preventDefault()
  },
})

function isAtTop(place: EventTarget | null) {
  // The page behind a sheet doesn't matter.
  for (let part = place as Element | null; part && part.tagName !== 'DIALOG'; part = part.parentElement)
    if (part.scrollTop > 0) return false
  return true
}
