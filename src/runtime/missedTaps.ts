import { withoutRing } from './focusOn'

/** Fields whose value is picked, not typed. */
const picked = 'select, [type=date]'

/** So many pixels a finger may go on its way to a tap: some tremble. Most phones give up the tap after half of it. */
export const tapSlop = 16

/** Here the thumb of the hand that holds the phone lies on the glass. */
export const isAtEdge = (x: number) => x < 16 || x > innerWidth - 16

/**
 * A browser makes no click of a slow tap, for which it would rather open a menu, nor of one whose finger slides a little, nor of one
 * beside a list that still runs, or right after a flick that closed a sheet, nor of one beside the thumb of the hand that holds the
 * phone, which often rests on its glass, even if it lets go first. All get one here, if no finger moves as far as one that scrolls or
 * enlarges would. After two seconds a finger only rests: some press long and hard.
 */
export function takeMissedTaps() {
  let newest = {
    identifier: -1,
    at: -Infinity,
    places: new Map<number, { x: number; y: number }>(),
    hasSlid: false,
    isStop: false,
    isElsewhere: false,
  }
  let isSlow = false
  let scrolledAt = -Infinity
  let scroller: Node = document
  /** The newest tap was made here. */
  let isMade = false
  const wayOf = (finger: Touch) => {
    const from = newest.places.get(finger.identifier)
    return from ? Math.hypot(finger.clientX - from.x, finger.clientY - from.y) : Infinity
  }
  /** Where one finger has moved, none of them taps: whichever lifts last, and also where it comes back. */
  const follow = ({ touches, changedTouches }: TouchEvent) => {
    const way = Math.max(...[...Array.from(touches), ...Array.from(changedTouches)].map(wayOf))
    if (way > tapSlop) newest.identifier = -1
    // Most phones give up the tap here, and also where a trembling finger comes back.
    if (way > tapSlop / 2) newest.hasSlid = true
  }
  addEventListener('touchmove', follow, { capture: true, passive: true })
  const noteScroll = ({ timeStamp, target }: Event) => {
    scrolledAt = timeStamp
    scroller = target as Node
  }
  addEventListener('scroll', noteScroll, { capture: true, passive: true })
  addEventListener(
    'touchstart',
    ({ target, touches, changedTouches, timeStamp }) => {
      const { identifier, clientX, clientY } = changedTouches[0]!
      const pressing = Array.from(touches).find(finger => finger.identifier === newest.identifier && finger.identifier !== identifier)
      // Who presses with one hand grips the phone more firmly with the other: it is still the first finger that taps.
      if (pressing && !isAtEdge(pressing.clientX) && isAtEdge(clientX)) {
        newest.places.set(identifier, { x: clientX, y: clientY })
        return
      }
      isSlow = false
      // An iPhone changes its fingers in place.
      const places = new Map(Array.from(touches, ({ identifier, clientX: x, clientY: y }) => [identifier, { x, y }]))
      const hasFlicked = newest.identifier === -1,
        isOnPage = scroller.contains(target as Node)
      // A finger that comes down on a page which the last one has set in motion stops it. One that only trembled moves it hardly.
      const isStop = hasFlicked && isOnPage && timeStamp - scrolledAt < 500
      // Beside that page, such as on the bottom bar, or after a flick that moved none, it has nothing to stop. The browser thinks it has.
      const isElsewhere = hasFlicked && (!isOnPage || scrolledAt < newest.at)
      newest = { identifier, at: timeStamp, places, hasSlid: false, isStop, isElsewhere }
    },
    { capture: true, passive: true },
  )
  addEventListener(
    'touchend',
    touch => {
      const [finger] = Array.from(touch.changedTouches) as [Touch]
      const target = touch.target as Element
      const field = target.closest<HTMLInputElement | HTMLSelectElement>('input, textarea, select')
      const time = touch.timeStamp - newest.at
      follow(touch)
      // A slider follows the finger by itself.
      if (field?.type === 'range') return
      // A flick may be as short, but is faster.
      const isUnheard = newest.hasSlid ? time > 150 && !newest.isStop : newest.isElsewhere
      const isOnControl = target.closest('button, a, label, summary, input, textarea, select')
      const isTap = finger.identifier === newest.identifier && time < 2000
      if (!(isSlow || (isUnheard && isOnControl) || newest.places.size > 1) || !isTap) return
      // No browser shall click as well.
      if (touch.cancelable) touch.preventDefault()
      if (target.closest(':disabled')) return
      isMade = true
      const { clientX, clientY } = finger
      const send = (name: string) =>
        target.dispatchEvent(new MouseEvent(name, { bubbles: true, cancelable: true, detail: 1, clientX, clientY }))
      // The phone's keyboard goes with the field that it wrote in, unless a sign in that field keeps it.
      if (field) field.focus()
      else if (send('mousedown')) (document.activeElement as HTMLElement | null)?.blur()
      if (field?.matches(picked)) field.showPicker?.()
      send('click')
    },
    { capture: true, passive: false },
  )
  // After such a tap the browser shows where the focus goes, such as to a sheet's first button, as if a keyboard had pressed.
  addEventListener('focusin', ({ target }) => isMade && withoutRing(target as HTMLElement))
  addEventListener('keydown', () => (isMade = false), true)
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
    if (isAtEdge(x)) choice.preventDefault()
  })
}
