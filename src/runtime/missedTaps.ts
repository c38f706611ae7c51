import { withoutRing } from './focusOn'

/** Fields whose value is picked, and those in which it is typed. */
const picked = 'select, [type=date]',
  typed = 'textarea, input:not([type=date], [type=checkbox], [type=radio])'

/** So many pixels a finger may go on its way to a tap: some tremble. Most phones give up the tap after half of it. */
export const tapSlop = 16

/** How far it is to the nearer side of the glass. */
export const toEdge = (x: number) => Math.min(x, innerWidth - x)

/** Nearer than this lies the thumb of the hand that holds the phone. No control has its middle there. */
export const thumbReach = 32

/** Two fingers are further apart than this. */
const fingerWidth = 60

/**
 * Who presses or pulls with one hand grips the phone more firmly with the other, and a broad finger touches the glass in two places: such a
 * touch does nothing beside the finger.
 */
export const isBeside = ({ clientX, clientY }: Touch, { clientX: x, clientY: y }: Touch) =>
  toEdge(clientX) < Math.min(thumbReach, toEdge(x)) || Math.hypot(clientX - x, clientY - y) < fingerWidth

/**
 * A browser makes no click of a slow tap, for which it would rather open a menu, nor of one whose finger slides a little, nor often of the
 * next one, which it takes for a finger that stops the page, nor of one beside the thumb of the hand that holds the phone, even if it lets
 * go first. All get one here, if no finger moves as far as one that scrolls or enlarges would. One that does stop the page gets none,
 * however long it stays. After two seconds a finger only rests: some press long and hard.
 */
export function takeMissedTaps() {
  /** The finger that may tap, where all of them were when it came down, and how far one of them has gone since. */
  let newest = { identifier: -1, at: 0, places: new Map<number, { x: number; y: number }>(), way: 0, isMissed: false, isStop: false }
  const scrolledAt = new WeakMap<EventTarget, number>()
  /** People need longer to see that it stands, and then to tap. */
  const isRunning = (place: Node | null, time: number): boolean =>
    !!place && (time - scrolledAt.get(place)! < 200 || isRunning(place.parentNode, time))
  /** What the newest finger meant is done here. */
  let isMade = false
  const wayOf = (finger: Touch) => {
    const from = newest.places.get(finger.identifier)
    return from ? Math.hypot(finger.clientX - from.x, finger.clientY - from.y) : Infinity
  }
  /** Where one finger has moved, none of them taps: whichever lifts last, and also where it comes back. */
  const follow = ({ touches, changedTouches }: TouchEvent) => {
    newest.way = Math.max(newest.way, ...[...Array.from(touches), ...Array.from(changedTouches)].map(wayOf))
  }
  addEventListener('touchmove', follow, { capture: true, passive: true })
  addEventListener('scroll', ({ target, timeStamp }) => scrolledAt.set(target!, timeStamp), { capture: true, passive: true })
  addEventListener(
    'touchstart',
    ({ target, touches, changedTouches, timeStamp }) => {
      const [touch] = Array.from(changedTouches) as [Touch]
      const { identifier } = touch
      // What has lain there for longer than a tap lasts doesn't press.
      const isOld = timeStamp - newest.at > 2000
      const pressing = Array.from(touches).find(finger => finger.identifier === newest.identifier && finger.identifier !== identifier)
      if (!isOld && pressing && isBeside(touch, pressing)) {
        newest.places.set(identifier, { x: touch.clientX, y: touch.clientY })
        newest.isMissed = true
        return
      }
      isMade = false
      // An iPhone changes its fingers in place.
      const places = new Map(Array.from(touches, ({ identifier, clientX: x, clientY: y }) => [identifier, { x, y }]))
      // So long a page may run on.
      const isAfterPush = newest.way > tapSlop / 2 && timeStamp - newest.at < 3000
      // A finger that only trembled hardly moves it.
      const isStop = newest.way > tapSlop && isRunning(target as Node, timeStamp)
      newest = { identifier, at: timeStamp, places, way: 0, isMissed: isAfterPush || places.size > 1, isStop }
    },
    { capture: true, passive: true },
  )
  addEventListener(
    'touchend',
    touch => {
      const [finger] = Array.from(touch.changedTouches) as [Touch]
      const target = touch.target as Element
      const field = target.closest<HTMLInputElement | HTMLSelectElement>('input, textarea, select')
      follow(touch)
      const { identifier, at, way, isStop } = newest
      const isTap = finger.identifier === identifier && way <= tapSlop && touch.timeStamp - at < 2000
      const isHeard = !newest.isMissed && way <= tapSlop / 2 && !isStop
      // A slider follows the finger by itself, and on an iPhone only the browser opens a list of values.
      const isLeftAlone = field?.type === 'range' || (field?.matches(picked) && !field.showPicker)
      if (!isTap || isHeard || isLeftAlone) return
      // If the browser hears the tap as well, it puts the caret where the finger was.
      if (field?.matches(typed) && !isStop) return field.focus()
      isMade = true
      if (touch.cancelable) touch.preventDefault()
      if (isStop || target.closest(':disabled')) return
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
  // No browser shall click as well. While a page runs, it doesn't ask.
  addEventListener(
    'click',
    tap => {
      if (!isMade || (tap as PointerEvent).pointerType !== 'touch') return
      tap.preventDefault()
      tap.stopImmediatePropagation()
    },
    true,
  )
  // After such a tap the browser shows where the focus goes, such as to a sheet's first button, as if a keyboard had pressed.
  addEventListener('focusin', ({ target }) => isMade && withoutRing(target as HTMLElement))
  addEventListener('keydown', () => (isMade = false), true)
  // On words or a link a finger that rests may want the phone's own menu.
  addEventListener('contextmenu', menu => {
    if ((menu as PointerEvent).pointerType !== 'touch') return
    const target = menu.target as Element
    const isSlowTap = !!target.closest(`button, label, summary, ${picked}`)
    if (isSlowTap) newest.isMissed = true
    // Over a picture the menu would cover half the screen, though only the hand that holds the phone lies there.
    if (isSlowTap || target.matches('img')) menu.preventDefault()
  })
  // A thumb that lies there chooses no words.
  addEventListener('selectstart', choice => {
    const x = newest.places.get(newest.identifier)?.x ?? innerWidth / 2
    if (toEdge(x) < thumbReach) choice.preventDefault()
  })
}
