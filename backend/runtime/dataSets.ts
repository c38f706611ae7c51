import type { RecordType } from '../../src/runtime/record'
import type { Account } from './cardholder'

type Find = (account: Account) => Record<string, unknown>

const additions = new Map<RecordType<any>, Record<string, Find>>()

/**
 * What an area adds to a data set of the synchronisation, declared under the area's name beside its answers:
 * `addTo(Sync_VouchersRec, 'couponStore', account => ({ Sync_VouchersDetails: boughtCouponsOf(account) }))`.
 */
export function addTo<E>(set: RecordType<E>, area: string, find: (account: Account) => Partial<E>) {
  additions.set(set, { ...additions.get(set), [area]: find as Find })
}

/** The set with all that the areas add: their rows follow its own, their other values take the place of its own. */
export function whole<E>(set: RecordType<E>, account: Account, own: Partial<E> = {}): E {
  const values: Record<string, unknown> = { ...own }
  for (const find of Object.values(additions.get(set) ?? {}))
    for (const [name, value] of Object.entries(find(account)))
      values[name] = Array.isArray(value) ? [...((values[name] as unknown[]) ?? []), ...value] : value
  return set(values as Partial<E>)
}
