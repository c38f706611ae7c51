export interface Drag {
  x: number
  y: number
  /** Pixels a millisecond, over the whole way. */
  speedX: number
  speedY: number
}

/**
 * Follows the finger that has just touched an element: every move, then once its end (nothing moved when the touch was taken away).
 * A touch on a button inside is a tap, until it moves.
 */
export function followDrag(touch: PointerEvent, move: (drag: Drag) => void, end: (drag: Drag) => void) {
  let isTap = (touch.target as Element).closest('button, a') !== null
  const element = touch.currentTarget as HTMLElement
  const wayOf = (event: PointerEvent): Drag => {
    const time = Math.max(event.timeStamp - touch.timeStamp, 1)
    const x = event.clientX - touch.clientX,
      y = event.clientY - touch.clientY
    return { x, y, speedX: x / time, speedY: y / time }
  }
  const listening = new AbortController()
  const listen = (name: 'pointermove' | 'pointerup' | 'pointercancel', step: (event: PointerEvent) => void) =>
    element.addEventListener(name, event => event.pointerId === touch.pointerId && step(event), { signal: listening.signal })
  const stop = (drag: Drag) => {
    listening.abort()
    end(drag)
  }
  if (!isTap) element.setPointerCapture(touch.pointerId)
  listen('pointermove', event => {
    const way = wayOf(event)
    if (isTap && Math.hypot(way.x, way.y) > 10) {
      isTap = false
      // The button no longer hears of this finger, so nothing is tapped at the end.
      element.setPointerCapture(touch.pointerId)
    }
    if (!isTap) move(way)
  })
  listen('pointerup', event => (isTap ? listening.abort() : stop(wayOf(event))))
  listen('pointercancel', () => stop({ x: 0, y: 0, speedX: 0, speedY: 0 }))
}
