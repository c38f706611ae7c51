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
  const isAtEdge = ({ clientX }: Touch) => clientX < 16 || clientX > innerWidth - 16
  const keepSize = () => (style.touchAction = 'pan-x pan-y')
  let timer = 0
  let scroller: Element | null = null
  let newest = { identifier: -1, y: 0 }
  addEventListener(
    'touchstart',
    ({ touches, changedTouches, target }) => {
      clearTimeout(timer)
      const finger = changedTouches[0]!
      // The browser goes by what holds when the next finger comes down.
      if (touches.length === 1 && isAtEdge(finger)) timer = window.setTimeout(keepSize, 150)
      scroller = touches.length > 1 && style.touchAction ? scrollerAt(target as Element) : null
      newest = { identifier: finger.identifier, y: finger.clientY }
    },
    { capture: true, passive: true },
  )
  addEventListener(
    'touchmove',
    ({ touches }) => {
      // One that scrolls doesn't rest, and the page isn't styled anew under it.
      clearTimeout(timer)
      const finger = Array.from(touches).find(({ identifier }) => identifier === newest.identifier)
      if (!scroller || !finger) return
      scroller.scrollTop += newest.y - finger.clientY
      newest.y = finger.clientY
    },
    { capture: true, passive: true },
  )
  for (const end of ['touchend', 'touchcancel'] as const)
    addEventListener(
      end,
      ({ touches }) => {
        clearTimeout(timer)
        scroller = null
        const [thumb, other] = Array.from(touches)
        if (!thumb) {
          if (style.touchAction) style.touchAction = ''
        }
        // It came down together with a finger that has tapped, and still lies there.
        else if (!other && isAtEdge(thumb)) keepSize()
      },
      { capture: true, passive: true },
    )
}
