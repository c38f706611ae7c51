import { say } from '../runtime/texts'
import css from './Dots.module.css'

/** Where one is among things that are swiped. */
export const Dots = ({ place, count }: { place: number; count: number }) => (
  <p class={css.dots} role="img" aria-label={say(`${place + 1} de ${count}`, `${place + 1} of ${count}`)}>
    {Array.from({ length: count }, (_, at) => <i key={at} data-here={at === place || undefined} />)}
  </p>
)
