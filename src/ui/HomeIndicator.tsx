import { followDrag } from './drag'
import css from './HomeIndicator.module.css'

/** The strip at the edge of a screen that a swipe puts away. Its header has the button that does the same. */
export const HomeIndicator = ({ OnSwipe }: { OnSwipe(): unknown }) => (
  <div
    class={css.indicator}
    aria-hidden="true"
    onPointerDown={touch => {
      // A page that follows the finger too would take it away from here.
      touch.stopPropagation()
      followDrag(
        touch,
        () => {},
        ({ y }) => {
          if (Math.abs(y) > 40) OnSwipe()
        },
      )
    }}
  />
)
