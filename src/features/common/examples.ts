/*
 * Exports `null` as the entry for `IncidentScreen`, checked against `Examples`.
 */
import type { Examples } from '../../runtime'

export default { IncidentScreen: null } satisfies Examples
