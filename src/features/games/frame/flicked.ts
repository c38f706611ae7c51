import { followDrag } from '../../../ui/drag'
import type { PrizeGame } from './PrizeGame'

/** What turns when it is played turns by a flick too, whichever way. */
export const flicked = (game: PrizeGame<any>) => ({
  onPointerDown(touch: PointerEvent) {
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
  /** Where the page is longer than the screen, up and down it scrolls. */
  onTouchMove(touch: TouchEvent) {
    const page = (touch.currentTarget as Element).closest('main')!
    if (touch.touches.length === 1 && touch.cancelable && page.scrollHeight <= page.clientHeight) touch.preventDefault()
  },
})
