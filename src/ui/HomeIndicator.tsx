import { followDrag } from './drag'
import css from './HomeIndicator.module.css'
import { isPulledAway } from './pullDown'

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
        'down',
        () => {},
        drag => {
          if (isPulledAway(drag)) OnSwipe()
        },
      )
    }}
  />
)
