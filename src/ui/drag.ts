export interface Drag {
  x: number
  y: number
  /** Pixels a millisecond away from where it began, as it is now: who drags slowly and then flicks means the flick. 0 on the way back. */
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
  /** Where it was in the last tenth of a second. */
  let recent = [touch]
  const wayOf = (event: PointerEvent): Drag => {
    recent = [...recent.filter(({ timeStamp }) => event.timeStamp - timeStamp < 100), event]
    const [from] = recent as [PointerEvent]
    const time = Math.max(event.timeStamp - from.timeStamp, 1)
    const x = event.clientX - touch.clientX,
      y = event.clientY - touch.clientY
    const speed = (way: number, lately: number) => (way * lately > 0 ? lately / time : 0)
    return { x, y, speedX: speed(x, event.clientX - from.clientX), speedY: speed(y, event.clientY - from.clientY) }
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
