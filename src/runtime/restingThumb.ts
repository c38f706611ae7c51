/** What a finger on this place scrolls. Nothing, where it plays or drags. */
function scrollerAt(place: Element | null): Element | null {
  if (!place) return null
  const { overflowY, touchAction } = getComputedStyle(place)
  if (touchAction === 'none') return null
  if (/auto|scroll/.test(overflowY) && place.scrollHeight > place.clientHeight) return place
  // The page behind a sheet stays where it is.
  return place.tagName === 'DIALOG' ? null : scrollerAt(place.parentElement)
}

/**
 * The thumb of the hand that holds the phone often lies at the edge of its glass. An Android browser takes the finger that scrolls beside
 * it for one that enlarges, and no button is left in view. Here it scrolls. Two fingers that come down together still enlarge.
 */
export function scrollBesideThumb() {
  const { style } = document.documentElement
  let timer = 0
  let scroller: Element | null = null
  let y = 0
  addEventListener(
    'touchstart',
    ({ touches, target }) => {
      clearTimeout(timer)
      const [thumb, finger] = Array.from(touches) as [Touch, Touch?]
      const isAtEdge = thumb.clientX < 16 || thumb.clientX > innerWidth - 16
      // The browser goes by what holds when the next finger comes down.
      if (!finger && isAtEdge) timer = window.setTimeout(() => (style.touchAction = 'pan-x pan-y'), 150)
      scroller = finger && style.touchAction ? scrollerAt(target as Element) : null
      y = finger?.clientY ?? 0
    },
    { capture: true, passive: true },
  )
  addEventListener(
    'touchmove',
    ({ touches: { 1: finger } }) => {
      // One that scrolls doesn't rest, and the page isn't styled anew under it.
      clearTimeout(timer)
      if (!scroller || !finger) return
      scroller.scrollTop += y - finger.clientY
      y = finger.clientY
    },
    { capture: true, passive: true },
  )
  for (const end of ['touchend', 'touchcancel'] as const)
    addEventListener(
      end,
      ({ touches }) => {
        clearTimeout(timer)
        scroller = null
        if (!touches.length && style.touchAction) style.touchAction = ''
      },
      { capture: true, passive: true },
    )
}
