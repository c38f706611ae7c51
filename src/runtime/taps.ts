import { screenSeen } from './router'

/** So many pixels a finger may go on its way to a tap. What follows a finger begins after them. */
export const tapSlop = 16

/** Whoever taps again sooner, in milliseconds, hasn't seen yet what the last tap has changed. */
const blink = 400

/** What a finger taps there. */
const controlAt = (place: EventTarget | null) => (place instanceof Element ? place.closest('button, a, label, summary') : null)

/** The next step's button may be the same one with other words, and a switch that is tapped again turns back. */
const stateOf = (control: Element | null) => control && `${control.textContent} ${control.ariaPressed} ${control.ariaChecked}`

/** The sheet or the question that lies there. */
const dialogAt = (place: EventTarget | null) => (place instanceof Element ? place.closest('dialog') : null)

/**
 * A tap is meant for what lay under the finger when it came down. Where something else has come up meanwhile, such as home while the last
 * digit of the PIN is still held, it does nothing there. Neither does the second one of a double tap where the first has changed what lies
 * under the finger.
 */
export function keepStrayTaps() {
  let last = { control: null as Element | null, state: null as string | null, x: 0, y: 0, at: -Infinity }
  let press: { screen: ReturnType<typeof screenSeen>; dialog: Element | null; at: number } | undefined
  addEventListener(
    'pointerdown',
    ({ target, timeStamp }) => {
      press = { screen: screenSeen(), dialog: dialogAt(target), at: timeStamp }
    },
    true,
  )
  addEventListener(
    'click',
    tap => {
      // A keyboard, a screen reader and some other aids tap without a finger.
      if (!tap.detail || !press) return
      const { screen, dialog, at } = press,
        control = controlAt(tap.target),
        state = stateOf(control)
      press = undefined
      const isSecond = at - last.at < blink && Math.hypot(tap.clientX - last.x, tap.clientY - last.y) < 2 * tapSlop
      const hasChanged = control !== last.control || state !== last.state
      if (screen !== screenSeen() || dialog !== dialogAt(tap.target) || (isSecond && hasChanged)) {
        tap.preventDefault()
        tap.stopImmediatePropagation()
      } else last = { control, state, x: tap.clientX, y: tap.clientY, at: tap.timeStamp }
    },
    true,
  )
}

/**
 * A finger that comes down on a button and lifts there taps it. Android's browsers make no click of a slow tap, for which they would rather
 * open a menu, nor of one while another part of the page still runs. Where none has come after a moment, the button gets it here.
 */
export function takeMissedTaps() {
  let from: PointerEvent, scrolled: Event | undefined
  let late: ReturnType<typeof setTimeout>
  const listen = <K extends keyof WindowEventMap>(name: K, step: (event: WindowEventMap[K]) => void) => addEventListener(name, step, true)
  listen('scroll', event => {
    scrolled = event
  })
  listen('pointerdown', touch => {
    from = touch
  })
  // The browser's own click comes right after it.
  listen('mousedown', () => clearTimeout(late))
  listen('pointerup', ({ target, pointerType, clientX, clientY, timeStamp }) => {
    const button = (target as Element).closest<HTMLElement>('button, a, label, summary')
    if (!button || pointerType !== 'touch') return
    const hasMoved = Math.hypot(clientX - from.clientX, clientY - from.clientY) > tapSlop,
      isResting = timeStamp - from.timeStamp > 2000
    // On a list that runs a finger only stops that. What floats over the list stands.
    const isRunning = scrolled && from.timeStamp - scrolled.timeStamp < 200 && (scrolled.target as Node).contains(button)
    const isStop = isRunning && !button.closest('[data-floating]')
    if (!hasMoved && !isResting && !isStop) late = setTimeout(() => button.click(), 150)
  })
  // One that rests on a button wants no menu of the picture in it.
  listen('contextmenu', menu => {
    if ((menu as PointerEvent).pointerType === 'touch' && (menu.target as Element).closest('button, label, summary')) menu.preventDefault()
  })
}
