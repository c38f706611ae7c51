import type { Examples } from '../../runtime'

export default { BrevantaCredentialsLogin: null, SetPin: null } satisfies Examples
