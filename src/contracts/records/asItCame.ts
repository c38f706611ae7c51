import type { Attribute } from '../../runtime/record'

/** For what only the back end reads: it goes through as it came. */
export const asItCame: Attribute<unknown> = { kind: 'any', fresh: () => ({}), read: json => json, write: value => value }
