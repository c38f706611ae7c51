import { tapSlop } from '../../../runtime'
import { followDrag } from '../../../ui/drag'
import type { PrizeGame } from './PrizeGame'

let start: Pick<PointerEvent, 'clientX' | 'clientY'>

/** What turns when it is played turns by a flick too, whichever way. */
export const flicked = (game: PrizeGame<any>) => ({
  onPointerDown(touch: PointerEvent) {
    start = touch
    for (const way of ['across', 'down'] as const)
      followDrag(
        touch,
        way,
        () => {},
        ({ speedX, speedY }) => {
          if (Math.hypot(speedX, speedY) > 0.5) game.run(game.Play)
        },
      )
  },
  /** Up and down it scrolls the page, where that goes on that way. */
  onTouchMove(touch: TouchEvent) {
    const page = (touch.currentTarget as Element).closest('main')!,
      finger = touch.touches[0]!
    const across = finger.clientX - start.clientX,
      down = finger.clientY - start.clientY
    const left = down > 0 ? page.scrollTop : page.scrollHeight - page.clientHeight - page.scrollTop
    if (touch.touches.length === 1 && touch.cancelable && (Math.abs(across) > Math.abs(down) || left < tapSlop)) touch.preventDefault()
  },
})
