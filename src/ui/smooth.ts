import { prefersCalm } from '../runtime'

/** How a part scrolls by itself: at once for those who wish for less movement, whom a script's own "smooth" would pass over. */
export const smooth = (): ScrollBehavior => (prefersCalm() ? 'instant' : 'smooth')
