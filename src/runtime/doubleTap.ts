const controlAt = (place: EventTarget | null) =>
  place instanceof Element ? (place.closest('button, a, label, input, summary, dialog') ?? place) : null

/**
 * The second tap of a double tap is meant for what the first one hit. Where that no longer lies under the finger, since
 * the first tap has brought up or uncovered something else, the second one does nothing.
 */
export function keepDoubleTaps() {
  let first = { control: null as Element | null, x: 0, y: 0, at: -Infinity }
  addEventListener(
    'click',
    tap => {
      if (!tap.detail) return // a keyboard or a screen reader
      const isSecond = tap.timeStamp - first.at < 300 && Math.hypot(tap.clientX - first.x, tap.clientY - first.y) < 32
      if (isSecond && controlAt(document.elementFromPoint(first.x, first.y)) !== first.control) {
        tap.preventDefault()
        tap.stopImmediatePropagation()
        first.at = tap.timeStamp
      } else first = { control: controlAt(tap.target), x: tap.clientX, y: tap.clientY, at: tap.timeStamp }
    },
    true,
  )
}
