import { Block, block, say } from '../runtime'
import { readOn } from './focus'
import css from './Steps.module.css'

interface StepsProps {
  /** Their names; where they don't help, only how many there are. */
  steps: string[] | number
  /** The present one, from 0. */
  place: number
}

/** On the same screen a screen reader wouldn't notice the next step: it goes on here. */
class Way extends Block<StepsProps> {
  #place = this.inputs.place
  #list: HTMLElement | null = null

  Attach(list: HTMLElement | null) {
    this.#list = list
  }

  OnParametersChanged() {
    if (this.inputs.place === this.#place) return
    this.#place = this.inputs.place
    readOn(this.#list)
  }
}

/** How far one has come in something that takes several steps. `--step` is its colour on a coloured ground. */
export const Steps = block(Way, ({ inputs: { steps, place }, Attach }) => {
  const names = typeof steps === 'number' ? Array.from({ length: steps }, () => '') : steps
  return (
    <div class={css.steps}>
      <ol ref={Attach} aria-label={say(`Passo ${place + 1} de ${names.length}`, `Step ${place + 1} of ${names.length}`)}>
        {names.map((name, at) => (
          <li key={at} data-done={at <= place || undefined} aria-current={at === place ? 'step' : undefined}>
            {name && <span>{name}</span>}
          </li>
        ))}
      </ol>
      {names[place] && <p aria-hidden="true">{names[place]}</p>}
    </div>
  )
})
