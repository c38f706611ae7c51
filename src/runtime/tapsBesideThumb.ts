/**
 * The thumb of the hand that holds the phone often rests on its glass, and a browser makes no click of what another finger taps
 * meanwhile. It gets one here: a short touch during which no finger moves, as one that scrolls or enlarges would.
 */
export function takeTapsBesideThumb() {
  let newest = { identifier: -1, at: 0, places: new Map<number, { x: number; y: number }>() }
  const moved = (finger: Touch) => {
    const from = newest.places.get(finger.identifier)
    return !from || Math.hypot(finger.clientX - from.x, finger.clientY - from.y) > 10
  }
  addEventListener(
    'touchstart',
    ({ touches, changedTouches, timeStamp }) => {
      // An iPhone changes its fingers in place.
      const places = new Map(Array.from(touches, ({ identifier, clientX: x, clientY: y }) => [identifier, { x, y }]))
      newest = { identifier: changedTouches[0]!.identifier, at: timeStamp, places }
    },
    { capture: true, passive: true },
  )
  addEventListener(
    'touchend',
    touch => {
      const [finger] = Array.from(touch.changedTouches) as [Touch]
      const isTap = finger.identifier === newest.identifier && touch.timeStamp - newest.at < 500
      if (!touch.touches.length || !isTap || [finger, ...Array.from(touch.touches)].some(moved)) return
      // No browser shall click as well.
      if (touch.cancelable) touch.preventDefault()
      const target = touch.target as Element
      if (target.closest(':disabled')) return
      const field = target.closest<HTMLElement>('input, textarea, select')
      field?.focus()
      if (field instanceof HTMLSelectElement) field.showPicker?.()
      const { clientX, clientY } = finger
      target.dispatchEvent(new MouseEvent('click', { bubbles: true, cancelable: true, detail: 1, clientX, clientY }))
    },
    { capture: true, passive: false },
  )
}
