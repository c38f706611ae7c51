import { followDrag } from './drag'
import css from './HomeIndicator.module.css'

/** The strip at the edge of a screen that a swipe puts away. Its header has the button that does the same. */
export const HomeIndicator = ({ OnSwipe }: { OnSwipe(): unknown }) => (
  <div
    class={css.indicator}
    aria-hidden="true"
    onPointerDown={touch =>
      followDrag(
        touch,
        'down',
        () => {},
        // Nobody comes so far by chance.
        ({ y }) => Math.abs(y) > innerHeight / 5 && OnSwipe(),
      )
    }
  />
)
