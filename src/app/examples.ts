import type { Examples } from '../runtime/router'

export default { Splash: null, ContextRedirection: null } satisfies Examples
