/** Fields whose value is picked, not typed. */
const picked = 'select, [type=date]'

/**
 * A browser makes no click of a slow tap, for which it would rather open a menu, nor of one beside the thumb of the hand that holds the
 * phone, which often rests on its glass. Both get one here, if no finger moves, as one that scrolls or enlarges would. After a second
 * a finger only rests.
 */
export function takeMissedTaps() {
  let newest = { identifier: -1, at: 0, places: new Map<number, { x: number; y: number }>() }
  let isSlow = false
  const moved = (finger: Touch) => {
    const from = newest.places.get(finger.identifier)
    return !from || Math.hypot(finger.clientX - from.x, finger.clientY - from.y) > 10
  }
  addEventListener(
    'touchstart',
    ({ touches, changedTouches, timeStamp }) => {
      isSlow = false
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
      const isTap = finger.identifier === newest.identifier && touch.timeStamp - newest.at < 1000
      if (!(isSlow || touch.touches.length) || !isTap || [finger, ...Array.from(touch.touches)].some(moved)) return
      // No browser shall click as well.
      if (touch.cancelable) touch.preventDefault()
      const target = touch.target as Element
      if (target.closest(':disabled')) return
      const { clientX, clientY } = finger
      const send = (name: string) =>
        target.dispatchEvent(new MouseEvent(name, { bubbles: true, cancelable: true, detail: 1, clientX, clientY }))
      const field = target.closest<HTMLInputElement | HTMLSelectElement>('input, textarea, select')
      // The phone's keyboard goes with the field that it wrote in, unless a sign in that field keeps it.
      if (field) field.focus()
      else if (send('mousedown')) (document.activeElement as HTMLElement | null)?.blur()
      if (field?.matches(picked)) field.showPicker?.()
      send('click')
    },
    { capture: true, passive: false },
  )
  // Elsewhere a finger that rests chooses words, or what to do with a link.
  addEventListener('contextmenu', menu => {
    isSlow = (menu as PointerEvent).pointerType === 'touch' && !!(menu.target as Element).closest(`button, label, summary, ${picked}`)
    if (isSlow) menu.preventDefault()
  })
}
