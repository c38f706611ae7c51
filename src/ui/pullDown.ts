import { prefersCalm, uncover } from '../runtime'
import { followDrag } from './drag'

/** Where the newest finger began, the newest one that moved the page, and what hides the screen behind again. */
let startedAt = 0,
  newest: PointerEvent | undefined,
  cover: (() => void) | undefined

/** What a screen that rose from below needs on its page: it follows the finger down, and leaves when it is let go far enough. */
export const pulledDown = (leave: () => unknown) => ({
  onPointerDown(touch: PointerEvent) {
    const page = touch.currentTarget as HTMLElement
    startedAt = touch.clientY
    if (page.closest('main')!.scrollTop || prefersCalm()) return
    const place = page.closest<HTMLElement>('#app > div')!
    followDrag(
      touch,
      ({ y }) => {
        newest = touch
        // Up it only scrolls.
        if (y > 0) {
          cover ??= uncover()
          place.style.clipPath = 'inset(0 round var(--round-l) var(--round-l) 0 0)'
        }
        place.style.translate = `0 ${Math.max(y, 0)}px`
      },
      async ({ y, speedY }) => {
        const isLeft = y > innerHeight / 5 || speedY > 0.4
        // The way down goes on from where the finger has left it.
        if (isLeft) await leave()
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
  },
  /** The browser would take the finger for one that scrolls. */
  onTouchMove(touch: TouchEvent) {
    const isDown = touch.touches[0]!.clientY > startedAt
    if (isDown && touch.cancelable && !(touch.currentTarget as Element).closest('main')!.scrollTop) touch.preventDefault()
  },
})
