import { prefersCalm } from './calm'
import { isAtEdge, tapSlop } from './missedTaps'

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
 * The thumb of the hand that holds the phone often lies at the edge of its glass. An Android browser takes the finger that scrolls beside
 * it for one that enlarges, and no button is left in view. Here it scrolls. Two fingers that come down together still enlarge.
 */
export function scrollBesideThumb() {
  const { style } = document.documentElement
  const view = document.querySelector<HTMLMetaElement>('meta[name=viewport]')!
  const { content } = view
  const keepSize = () => (style.touchAction = 'pan-x pan-y')
  /** A browser heeds the new scale only after a layout: a trace of space at the page's end brings one. */
  const limitScale = (isLimited: boolean) => {
    view.content = isLimited ? `${content}, maximum-scale=1` : content
    style.paddingBottom = isLimited ? '0.1px' : ''
  }
  let timer = 0
  /** When a finger came down on the free glass, and whether the page was enlarged then. */
  let first = { at: 0, isEnlarged: false }
  /** The finger beside the thumb, and what it scrolls once it is clear which way it goes. */
  let finger: { identifier: number; target: Element; x: number; y: number; way?: Way; scroller?: Element | null } | undefined
  const find = (touches: TouchList) => Array.from(touches).find(({ identifier }) => identifier === finger?.identifier)
  addEventListener(
    'touchstart',
    ({ touches, changedTouches, timeStamp }) => {
      clearTimeout(timer)
      const { identifier, target, clientX: x, clientY: y } = changedTouches[0]!
      if (touches.length === changedTouches.length) first = { at: timeStamp, isEnlarged: visualViewport!.scale > 1.01 }
      // The browser goes by what holds when the next finger comes down.
      if (touches.length === 1 && isAtEdge(x)) timer = window.setTimeout(keepSize, 150)
      // A finger that scrolls already goes by what held then. Who has enlarged the page themselves keeps it so.
      else if (isAtEdge(x) && !first.isEnlarged && timeStamp - first.at > 150) limitScale(true)
      finger = touches.length > 1 && style.touchAction ? { identifier, target: target as Element, x, y } : undefined
    },
    { capture: true, passive: true },
  )
  addEventListener(
    'touchmove',
    ({ touches }) => {
      // One that scrolls doesn't rest, and the page isn't styled anew under it.
      clearTimeout(timer)
      const now = find(touches)
      if (!finger || !now) return
      if (!finger.way) {
        const across = Math.abs(now.clientX - finger.x),
          down = Math.abs(now.clientY - finger.y)
        // It may still tap.
        if (Math.max(across, down) < tapSlop) return
        finger.way = across > down ? 'x' : 'y'
        finger.scroller = scrollerAt(finger.target, finger.way)
      } else if (finger.way === 'y') finger.scroller?.scrollBy(0, finger.y - now.clientY)
      finger.y = now.clientY
    },
    { capture: true, passive: true },
  )
  for (const end of ['touchend', 'touchcancel'] as const)
    addEventListener(
      end,
      ({ touches, changedTouches }) => {
        clearTimeout(timer)
        const lifted = find(changedTouches)
        // Rows go from card to card: they follow at the end, and roll on as after a flick.
        if (finger?.way === 'x' && lifted)
          finger.scroller?.scrollBy({ left: 2 * (finger.x - lifted.clientX), behavior: prefersCalm() ? 'instant' : 'smooth' })
        finger = undefined
        const [thumb, other] = Array.from(touches)
        if (!thumb) {
          if (style.touchAction) style.touchAction = ''
          if (view.content !== content) limitScale(false)
        }
        // It came down together with a finger that has tapped, and still lies there.
        else if (!other && isAtEdge(thumb.clientX)) keepSize()
      },
      { capture: true, passive: true },
    )
}
