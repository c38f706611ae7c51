import { prefersCalm, uncover } from '../runtime'
import { followDrag, pulledDown } from './drag'

/** The newest finger that moved the page, and what hides the screen behind again. */
let newest: PointerEvent | undefined, cover: (() => void) | undefined

/** So far a screen is pulled that shall go: a hand that turns the phone doesn't come there by chance. */
export const isPulledAway = ({ y }: { y: number }) => Math.abs(y) > innerHeight / 5

/** What a screen that rose from below needs on its page: it follows the finger down, and leaves when it is let go far enough. */
export const leavesDown = (leave: () => unknown) =>
  pulledDown(touch => {
    if (prefersCalm()) return
    const place = (touch.currentTarget as HTMLElement).closest<HTMLElement>('#app > div')!
    followDrag(
      touch,
      'down',
      ({ y }) => {
        newest = touch
        // Up it only scrolls.
        if (y > 0) {
          cover ??= uncover()
          place.style.clipPath = 'inset(0 round var(--round-l) var(--round-l) 0 0)'
        }
        place.style.translate = `0 ${Math.max(y, 0)}px`
      },
      async drag => {
        // The way down goes on from where the finger has left it.
        if (drag.y > 0 && isPulledAway(drag)) await leave()
        else {
          const up = place.animate([{ translate: place.style.translate }, { translate: 0 }], { duration: 220, easing: 'ease-out' })
          place.style.translate = ''
          await up.finished
          if (newest !== touch) return
          place.style.clipPath = ''
        }
        cover?.()
        cover = undefined
      },
    )
  })
