import { say } from '../runtime'
import css from './Dots.module.css'

/** Where one is among things that are swiped: dots, and words for more than a glance can count. */
export function Dots({ place, count }: { place: number; count: number }) {
  const words = say(`${place + 1} de ${count}`, `${place + 1} of ${count}`)
  if (count > 8) return <p class={css.words}>{words}</p>
  return (
    <p class={css.dots} role="img" aria-label={words}>
      {Array.from({ length: count }, (_, at) => (
        <i key={at} data-here={at === place || undefined} />
      ))}
    </p>
  )
}
