import css from './Steps.module.css'

interface StepsProps {
  /** Their names; where they don't help, only how many there are. */
  steps: string[] | number
  /** The present one, from 0. */
  place: number
}

/** How far one has come in something that takes several screens. `--step` is its colour on a coloured ground. */
export function Steps({ steps, place }: StepsProps) {
  const names = typeof steps === 'number' ? Array.from({ length: steps }, () => '') : steps
  return (
    <div class={css.steps}>
      <ol aria-label={`${place + 1}/${names.length}`}>
        {names.map((name, at) => (
          <li key={at} data-done={at <= place || undefined} aria-current={at === place ? 'step' : undefined}>
            {name && <span>{name}</span>}
          </li>
        ))}
      </ol>
      {names[place] && <p aria-hidden="true">{names[place]}</p>}
    </div>
  )
}
