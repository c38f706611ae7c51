import { isBeside, tapSlop } from '../runtime'

export interface Drag {
  x: number
  y: number
  /** Pixels a millisecond away from where it began, as it is now: who drags slowly and then flicks means the flick. 0 on the way back. */
  speedX: number
  speedY: number
}

/** Two fingers have enlarged the page: now one moves it up and down, and nothing on it. */
const isEnlarged = () => (visualViewport?.scale ?? 1) > 1.01

/**
 * Follows the finger that has just touched an element, once it is clear that it neither taps nor scrolls the other way: every move, then
 * its end (nothing moved when the touch was taken away).
 */
export function followDrag(touch: PointerEvent, way: 'across' | 'down', move: (drag: Drag) => void, end: (drag: Drag) => void) {
  if (way === 'down' && isEnlarged()) return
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
let start: { identifier: number; x: number; y: number } | undefined

/**
 * What a part needs that a finger pulls down by its content. That may scroll: only where it is at its top does the finger take the part
 * along.
 */
export const pulledDown = (follow: (touch: PointerEvent) => void) => ({
  onPointerDown(touch: PointerEvent) {
    // A mouse chooses text.
    if (touch.pointerType !== 'mouse' && isAtTop(touch.target)) follow(touch)
  },
  onTouchStart({ target, touches, changedTouches }: TouchEvent) {
    const [finger] = Array.from(changedTouches) as [Touch]
    const { identifier, clientX: x, clientY: y } = finger
    const pulling = Array.from(touches).find(other => other.identifier === start?.identifier && other.identifier !== identifier)
    if (!pulling || !isBeside(finger, pulling)) start = isAtTop(target) ? { identifier, x, y } : undefined
  },
  /** The browser would take the finger for one that scrolls. */
  onTouchMove(touch: TouchEvent) {
    const fingers = Array.from(touch.touches)
    const finger = fingers.find(({ identifier }) => identifier === start?.identifier)
    if (!start || !finger || isEnlarged() || !touch.cancelable) return
    const others = fingers.filter(other => other !== finger)
    if (!others.every(other => isBeside(other, finger))) return
    const down = finger.clientY - start.y,
      across = Math.abs(finger.clientX - start.x)
    // A finger that comes down may sink a little before it scrolls up. Beside something else on the glass an Android browser decides at
    // once. An iPhone waits, and after a move that was taken from it the finger would scroll no more.
    const isClear = Math.max(Math.abs(down), across) > 5
    if (isClear ? down > across : others.length && !navigator.vendor.startsWith('Apple')) touch.preventDefault()
  },
})

function isAtTop(place: EventTarget | null) {
  // The page behind a sheet doesn't matter.
  for (let part = place as Element | null; part && part.tagName !== 'DIALOG'; part = part.parentElement)
    if (part.scrollTop > 0) return false
  return true
}
