import type { Examples } from '../../runtime/router'

export default { IncidentScreen: null } satisfies Examples
