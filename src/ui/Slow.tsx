import { say } from '../runtime'
import css from './Slow.module.css'

export const stillConnecting = () => say('Ainda estamos a ligar ao nosso serviço.', 'Still connecting to our service.')

/** For what is mostly there at once: it shows only where it takes long. */
export const Slow = () => <p class={css.slow}>{stillConnecting()}</p>
