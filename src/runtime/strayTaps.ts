const controlAt = (place: EventTarget | null) =>
  place instanceof Element ? (place.closest('button, a, label, input, summary, dialog') ?? place) : null

/** What a button says, but for its numbers. The next step's button may be the same one with other words, or with another `value`. */
const wordsOf = (control: Element | null) =>
  control?.matches('button, a') ? control.textContent.replace(/\d+/g, '') + control.getAttribute('value') : ''

/** Its next tap takes back what the last one has chosen. */
const isSwitch = (control: Element | null) => control?.matches('[aria-pressed], [aria-checked]')

/** The sheet or the screen that a finger is on. */
const layerAt = (place: EventTarget | null) => (place instanceof Element ? place.closest('dialog, #app > *') : null)

/** Whoever turns several pages, or goes back several screens, leaves at least this between the taps. */
const quick = 200

/**
 * A tap is meant for what lay under the finger when it came down. Where something else has come up meanwhile, such as home while
 * the last digit of the PIN is still held, the tap does nothing there. Neither does the second one of a double tap where the first
 * has chosen, brought up or uncovered something. A key that is held or pressed twice answers no question that it has just brought up
 * either.
 */
export function keepStrayTaps() {
  let pressed: Element | null = null
  let pressedAt: number | undefined
  let first = { control: null as Element | null, words: '', x: 0, y: 0, at: -Infinity }
  /** For how long another tap there is the second one of a double tap. */
  const secondWithin = (control: Element | null) => {
    if (control === first.control && isSwitch(control)) return 500
    const there = controlAt(document.elementFromPoint(first.x, first.y))
    const saysOther = wordsOf(there) !== first.words
    const nothingCameUp = there === first.control && !saysOther
    if (nothingCameUp) return -Infinity
    // The button of pages has a `value`, and so has a key of the PIN, behind which home comes up.
    if (first.control?.hasAttribute('value')) return there === first.control ? quick : 300
    // A question may say the same as the button that has brought it up.
    const isAsked = there?.closest('dialog') !== first.control?.closest('dialog')
    // The way back says the same on each screen.
    return saysOther || isAsked ? 500 : quick
  }
  addEventListener(
    'pointerdown',
    ({ target, timeStamp }) => {
      pressed = layerAt(target)
      pressedAt = timeStamp
      // A screen that is leaving makes way at the first touch, which is meant for the next one.
      if (pressed?.ariaHidden) pressed = null
    },
    true,
  )
  let key = { layer: null as Element | null, at: -Infinity }
  addEventListener(
    'keydown',
    press => {
      const isOnControl = press.target instanceof Element && press.target.closest('button, a, summary')
      if (!isOnControl || !/^(Enter| )$/.test(press.key)) return
      const layer = layerAt(press.target)
      if (press.repeat || (press.timeStamp - key.at < 300 && layer !== key.layer)) press.preventDefault()
      else key = { layer, at: press.timeStamp }
    },
    true,
  )
  addEventListener(
    'click',
    tap => {
      if (!tap.detail) return // a keyboard or a screen reader
      const isNear = Math.hypot(tap.clientX - first.x, tap.clientY - first.y) < 32
      // From where the first tap lifted to where this one came down: a slow finger may rest on both.
      const since = isNear ? (pressedAt ?? tap.timeStamp) - first.at : Infinity
      const isStray = pressed && layerAt(tap.target) !== pressed
      // Some aids tap without putting a finger down: the last one says nothing of theirs.
      pressed = null
      pressedAt = undefined
      const control = controlAt(tap.target)
      const within = secondWithin(control)
      if (isStray || since < within) {
        tap.preventDefault()
        tap.stopImmediatePropagation()
        // Who taps on and on hasn't seen yet what has come up.
        if (since < 300 && within > quick) first.at = tap.timeStamp
      } else {
        first = { control, words: wordsOf(control), x: tap.clientX, y: tap.clientY, at: tap.timeStamp }
      }
    },
    true,
  )
}
