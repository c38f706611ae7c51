import type { Long } from '../runtime/numbers'
import { decimal, long, text, type Attribute } from '../runtime/record'
import { secureStore } from '../platform/secureStore'

/** What a column of the device database adds to its attribute. */
export interface Column<T> extends Attribute<T> {
  readonly places?: number
  readonly isReference?: boolean
  readonly isUnique?: boolean
  readonly isIndexed?: boolean
  readonly isOwn?: boolean
  readonly isGiven?: boolean
  /** Turns a value into what the table holds in its place, and back. */
  seal?(value: T): Promise<T>
  open?(kept: T): Promise<T>
}

/** A decimal that keeps so many digits after the point. */
export const rounded = (places: number): Column<number> => ({ ...decimal(), places })

/** The key of another row; 0 means none, is stored empty and matches nothing. */
export function reference(): Column<Long>
export function reference<T>(attribute: Attribute<T>): Column<T>
export function reference(attribute: Attribute<any> = long()): Column<any> {
  return { ...attribute, isReference: true }
}

/**
 * No two rows share it. `createOrUpdate` and `replaceAll` find the row to change by it too.
 * Only for new columns: on a phone whose rows already share a value the table would stay as it is.
 */
export const unique = <T>(attribute: Attribute<T>): Column<T> => ({ ...attribute, isUnique: true })

/** Rows are looked up or joined by it. */
export const indexed = <T>(attribute: Attribute<T>): Column<T> => ({ ...attribute, isIndexed: true })

/** The phone's own: `replaceAll` leaves it as it is in rows that stay. */
export const own = <T>(attribute: Attribute<T>): Column<T> => ({ ...attribute, isOwn: true })

/** A key that is stored as given. Where another number is 0, the table numbers the row. */
export const given = <T>(attribute: Attribute<T>): Column<T> => ({ ...attribute, isGiven: true })

/**
 * A text that lies in the device's secure store; the table only holds a mark that it is there.
 * One that stands in the table as it is gets sealed at the next write.
 */
export function secret(name: string): Column<string> {
  // Its row is read and written far more often than the secret changes.
  let known = { mark: '', value: '' }
  return {
    ...text(),
    async seal(value) {
      if (value !== known.value) {
        // A phone with a full disk has it until the app is closed.
        await (value ? secureStore.set(name, value) : secureStore.delete(name)).catch(() => {})
        known = { mark: value && `sealed ${crypto.randomUUID()}`, value }
      }
      return known.mark
    },
    async open(mark) {
      if (!mark.startsWith('sealed ')) return mark
      if (mark === known.mark) return known.value
      try {
        known = { mark, value: await secureStore.get(name) }
        return known.value
      } catch {
        // A browser's store may break. The cardholder signs in again; the rest of the row is still there.
        return ''
      }
    },
  }
}
