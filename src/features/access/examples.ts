import type { Examples } from '../../runtime/router'

export default { BrevantaCredentialsLogin: null, SetPin: null } satisfies Examples
