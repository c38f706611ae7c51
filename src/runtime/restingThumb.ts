import { prefersCalm } from './calm'
import { tapSlop, thumbReach, toEdge } from './missedTaps'

type Way = 'x' | 'y'

/** What a finger on this place scrolls this way. Nothing, where it plays or drags. */
function scrollerAt(place: Element | null, way: Way): Element | null {
  if (!place) return null
  const { overflowX, overflowY, touchAction } = getComputedStyle(place)
  if (/none|pan/.test(touchAction) && !touchAction.includes(`pan-${way}`)) return null
  const isLonger = way === 'x' ? place.scrollWidth > place.clientWidth : place.scrollHeight > place.clientHeight
  if (isLonger && /auto|scroll/.test(way === 'x' ? overflowX : overflowY)) return place
  // The page behind a sheet stays where it is.
  return place.tagName === 'DIALOG' ? null : scrollerAt(place.parentElement, way)
}

/**
 * The thumb of the hand that holds the phone often lies at the edge of its glass. An Android browser takes it and a finger that scrolls for
 * two that enlarge, and no button is left in view. Here the finger scrolls. Two that mean to enlarge begin close together.
 */
export function scrollBesideThumb() {
  const { style } = document.documentElement
  const view = document.querySelector<HTMLMetaElement>('meta[name=viewport]')!
  const { content } = view
  /** A browser heeds the new scale only after a layout: a trace of space at the page's end brings one. */
  const keepSize = (isKept: boolean) => {
    view.content = isKept ? `${content}, maximum-scale=1` : content
    style.paddingBottom = isKept ? '0.1px' : ''
  }
  /** The finger beside the thumb, and what it scrolls once it is clear which way it goes. */
  let finger: { identifier: number; target: Element; x: number; y: number; way?: Way; scroller?: Element | null } | undefined
  const find = (touches: TouchList) => Array.from(touches).find(({ identifier }) => identifier === finger?.identifier)
  addEventListener(
    'touchstart',
    ({ touches }) => {
      finger = undefined
      const [thumb, other] = Array.from(touches).sort((a, b) => toEdge(a.clientX) - toEdge(b.clientX))
      // Who has enlarged the page themselves keeps it so.
      if (!other || toEdge(thumb!.clientX) > thumbReach || visualViewport!.scale > 1.01) return
      const { identifier, target, clientX: x, clientY: y } = other
      if (Math.hypot(x - thumb!.clientX, y - thumb!.clientY) < 120) return
      finger = { identifier, target: target as Element, x, y }
      keepSize(true)
    },
    { capture: true, passive: true },
  )
  addEventListener(
    'touchmove',
    ({ touches, defaultPrevented }) => {
      const now = find(touches)
      if (!finger || !now) return
      if (!finger.way) {
        const across = Math.abs(now.clientX - finger.x),
          down = Math.abs(now.clientY - finger.y)
        // It may still tap.
        if (Math.max(across, down) < tapSlop) return
        finger.way = across > down ? 'x' : 'y'
        finger.scroller = scrollerAt(finger.target, finger.way)
        // What follows the finger has taken it.
      } else if (finger.way === 'y' && !defaultPrevented) finger.scroller?.scrollBy(0, finger.y - now.clientY)
      finger.y = now.clientY
    },
    { passive: true },
  )
  for (const end of ['touchend', 'touchcancel'] as const)
    addEventListener(
      end,
      ({ touches, changedTouches }) => {
        const lifted = find(changedTouches)
        // Rows go from card to card: they follow at the end, and roll on as after a flick.
        if (finger?.way === 'x' && lifted)
          finger.scroller?.scrollBy({ left: 2 * (finger.x - lifted.clientX), behavior: prefersCalm() ? 'instant' : 'smooth' })
        finger = undefined
        if (!touches.length && view.content !== content) keepSize(false)
      },
      { capture: true, passive: true },
    )
}
