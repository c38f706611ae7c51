import { say } from '../runtime'
import { Slow } from './Slow'
import css from './Veil.module.css'

/** Lies over the screen while it is busy: `{page.isBusy && <Veil />}`. The layouts place it for their screen. */
export const Veil = () => (
  <div class={css.veil} role="progressbar" aria-label={say('Um momento', 'One moment')}>
    <Slow />
  </div>
)
