/*
 * Gives null for both screens; satisfies checks the names against Examples.
 */
import type { Examples } from '../runtime'

export default { Splash: null, ContextRedirection: null } satisfies Examples
