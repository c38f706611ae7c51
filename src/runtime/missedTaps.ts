/** Fields whose value is picked, not typed. */
const picked = 'select, [type=date]'

/**
 * A browser makes no click of a slow tap, for which it would rather open a menu, nor of one beside the thumb of the hand that holds the
 * phone, which often rests on its glass. Both get one here, if no finger moves, as one that scrolls or enlarges would. After two
 * seconds a finger only rests: some press long and hard.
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
      const isTap = finger.identifier === newest.identifier && touch.timeStamp - newest.at < 2000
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
  // On words or a link a finger that rests may want the phone's own menu.
  addEventListener('contextmenu', menu => {
    if ((menu as PointerEvent).pointerType !== 'touch') return
    const target = menu.target as Element
    isSlow = !!target.closest(`button, label, summary, ${picked}`)
    // Over a picture the menu would cover half the screen, though only the hand that holds the phone lies there.
    if (isSlow || target.matches('img')) menu.preventDefault()
  })
  // In the page's margin are no words: a thumb that lies there chooses none.
  addEventListener('selectstart', choice => {
    const x = newest.places.get(newest.identifier)?.x ?? innerWidth / 2
    if (x < 16 || x > innerWidth - 16) choice.preventDefault()
  })
}
