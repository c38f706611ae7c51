import type { Examples } from '../../runtime/router'

export default { BrevantaCredentialsLogin: null } satisfies Examples
