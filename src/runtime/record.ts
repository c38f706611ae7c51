import { nullDate, nullMoment, type Day, type Moment } from './dates'
import { unhandled } from './errors'
import { saysNothing, wordsOf } from './markup'
import { toLong, type Long } from './numbers'

/** One attribute of a record: its value in a fresh record, and how it reads from and writes to JSON. */
export interface Attribute<T> {
  /** What it holds: the device database takes its column type from here, the back end its version tag. */
  readonly kind: string
  /** The JSON name, where it isn't the attribute's own. */
  readonly json?: string
  fresh(): T
  /** Throws a `Misfit` when the JSON is of another kind. A record says which of its attributes is read. */
  read(json: unknown, name?: string): T
  write(value: T): unknown
  /** What a text that lacks the attribute reads as, where that isn't the fresh value. */
  missing?(): T
}

export type Shape = Record<string, Attribute<any>>
export type Values<S extends Shape> = { -readonly [K in keyof S]: S[K] extends Attribute<infer T> ? T : never }

/** A record type is a function that makes a record, and itself an attribute, so that records nest. */
export interface RecordType<T> extends Attribute<T> {
  (given?: Partial<T>): T
  readonly shape: Shape
}
export type Of<A> = A extends Attribute<infer T> ? T : never

/** JSON that isn't of the declared shape; the message names the place. */
export class Misfit extends Error {
  constructor(
    readonly kind: string,
    readonly place: string[] = [],
  ) {
    super(`${place.join('.') || 'The value'} is no ${kind}`)
  }
}

const scalar = <T>(
  kind: string,
  fallback: T,
  read: (json: unknown) => T | undefined,
  write: (value: T) => unknown = value => value,
): Attribute<T> => ({
  kind,
  fresh: () => fallback,
  read(json) {
    const value = read(json)
    if (value === undefined) throw new Misfit(kind)
    return value
  },
  write,
})

const matching = (pattern: RegExp) => (json: unknown) => (typeof json === 'string' && pattern.test(json) ? json : undefined)
const isBase64 = matching(/^[A-Za-z0-9+/]*={0,2}$/)

// `@__NO_SIDE_EFFECTS__` tells the build that these only make a value: it leaves out each record that nothing reads.

export const text = /* @__NO_SIDE_EFFECTS__ */ (fallback = '') =>
  scalar('text', fallback, json => (typeof json === 'string' ? json : undefined))
/** A text that editors write and that is shown as it is, without markup. */
export const words = /* @__NO_SIDE_EFFECTS__ */ () => scalar('text', '', json => (typeof json === 'string' ? wordsOf(json) : undefined))
/** A longer one, with its markup. An editor's program leaves some in an empty field, too: the other language stands in for that. */
export const markup = /* @__NO_SIDE_EFFECTS__ */ () =>
  scalar('text', '', json => (typeof json !== 'string' ? undefined : saysNothing(json) ? '' : json))
export const boolean = /* @__NO_SIDE_EFFECTS__ */ (fallback = false) =>
  scalar<boolean>('boolean', fallback, json => (typeof json === 'boolean' ? json : undefined))
export const integer = /* @__NO_SIDE_EFFECTS__ */ (fallback = 0) =>
  scalar('integer', fallback, json => (Number.isSafeInteger(json) ? (json as number) : undefined))
export const long = /* @__NO_SIDE_EFFECTS__ */ (fallback: Long = 0) =>
  scalar<Long>(
    'long',
    fallback,
    json =>
      Number.isSafeInteger(json) ? (json as number) : typeof json === 'string' && /^-?\d{1,19}$/.test(json) ? toLong(json) : undefined,
    value => (typeof value === 'bigint' ? String(value) : value),
  )
export const decimal = /* @__NO_SIDE_EFFECTS__ */ (fallback = 0) =>
  scalar('decimal', fallback, json => (Number.isFinite(json) ? (json as number) : undefined))
const isDay = matching(/^\d{4}-(0[1-9]|1[0-2])-(0[1-9]|[12]\d|3[01])$/)
export const date = /* @__NO_SIDE_EFFECTS__ */ (fallback: Day = nullDate) => scalar<Day>('date', fallback, isDay)
/** A last day. For what never ends, editors write one in 2099 or 9999. */
export const endDate = /* @__NO_SIDE_EFFECTS__ */ () =>
  scalar<Day>('date', nullDate, json => {
    const day = isDay(json)
    return day && day > '2090' ? nullDate : day
  })
export const dateTime = /* @__NO_SIDE_EFFECTS__ */ (fallback: Moment = nullMoment) =>
  scalar<Moment>('dateTime', fallback, json =>
    typeof json === 'string' && !Number.isNaN(Date.parse(json)) ? new Date(json).toISOString() : undefined,
  )
/** Bytes, as base64 text. */
export const binary = /* @__NO_SIDE_EFFECTS__ */ (fallback = '') => scalar('binary', fallback, isBase64)

/** The same attribute under another JSON name. */
export const named = /* @__NO_SIDE_EFFECTS__ */ <T>(json: string, attribute: Attribute<T>): Attribute<T> => ({ ...attribute, json })

/** The same attribute, which reads as something else where the text lacks it: an answer that didn't come isn't an empty one. */
export const orElse = /* @__NO_SIDE_EFFECTS__ */ <T, M = T>(attribute: Attribute<T>, missing: () => M): Attribute<T | M> =>
  ({ ...attribute, missing }) as Attribute<T | M>

export const list = /* @__NO_SIDE_EFFECTS__ */ <T>(item: Attribute<T>): Attribute<T[]> => ({
  kind: `[${item.kind}]`,
  fresh: () => [],
  read(json) {
    if (!Array.isArray(json)) throw new Misfit('list')
    const items: T[] = []
    try {
      for (const value of json) items.push(item.read(value))
    } catch (error) {
      throw within(String(items.length), error)
    }
    return items
  },
  write: items => items.map(item.write),
})

/** Attributes that are good without one another: one that doesn't fit reads as if it were missing, and the log hears of it. */
export const apart = /* @__NO_SIDE_EFFECTS__ */ <S extends Shape>(shape: S) =>
  Object.fromEntries(
    Object.entries(shape).map(([name, attribute]) => {
      const read = (json: unknown) => {
        try {
          return attribute.read(json)
        } catch (error) {
          void unhandled(within(name, error), 'Misfit')
          return (attribute.missing ?? attribute.fresh)()
        }
      }
      return [name, { ...attribute, read }]
    }),
  ) as S

/**
 * A list whose rows are good without one another: one that doesn't fit is left out, and the log hears of the first. Where none
 * fits, the list itself doesn't.
 */
export const rows = /* @__NO_SIDE_EFFECTS__ */ <T>(item: Attribute<T>): Attribute<T[]> => {
  const all = list(item)
  const read = (json: unknown, name = '') => {
    if (!Array.isArray(json)) return all.read(json)
    const fitting: T[] = []
    let misfit: unknown
    for (const [at, value] of json.entries()) {
      try {
        fitting.push(item.read(value))
      } catch (error) {
        misfit ??= within(String(at), error)
      }
    }
    if (misfit && !fitting.length) throw misfit
    if (misfit) void unhandled(within(name, misfit), 'Misfit')
    return fitting
  }
  return { ...all, read }
}

const within = (name: string, error: unknown) => (error instanceof Misfit ? new Misfit(error.kind, [name, ...error.place]) : error)

/* @__NO_SIDE_EFFECTS__ */
export function record<S extends Shape>(shape: S): RecordType<Values<S>> {
  type Row = Values<S>
  const attributes = Object.entries(shape).map(([name, attribute]) => ({ name, json: attribute.json ?? name, attribute }))

  const make = (given?: Partial<Row>): Row => {
    const row: Record<string, unknown> = {}
    for (const { name, attribute } of attributes) row[name] = given?.[name] ?? attribute.fresh()
    return row as Row
  }
  return Object.assign(make, {
    shape,
    kind: `{${attributes.map(({ json, attribute }) => `${json}:${attribute.kind}`).join()}}`,
    fresh: () => make(),
    read(json: unknown): Row {
      if (typeof json !== 'object' || json === null || Array.isArray(json)) throw new Misfit('record')
      const row: Record<string, unknown> = {}
      let place = ''
      try {
        for (const { name, json: key, attribute } of attributes) {
          place = name
          const value = (json as Record<string, unknown>)[key]
          row[name] = value == null ? (attribute.missing ?? attribute.fresh)() : attribute.read(value, name)
        }
      } catch (error) {
        throw within(place, error)
      }
      return row as Row
    },
    write: (row: Row) => Object.fromEntries(attributes.map(({ name, json, attribute }) => [json, attribute.write(row[name]!)])),
  })
}

export const toJSON = <T>(type: Attribute<T>, value: T): string => JSON.stringify(type.write(value))

/** The value kept in a text; one that is empty or doesn't fit gives the fresh value. */
export function fromJSON<T>(type: Attribute<T>, json: string): T {
  try {
    return type.read(JSON.parse(json))
  } catch {
    return type.fresh()
  }
}
