import { nullDate, nullMoment, type Day, type Moment } from './dates'
import { toLong, type Long } from './numbers'

/** One attribute of a record: its value in a fresh record, and how it reads from and writes to JSON. */
export interface Attribute<T> {
  /** What it holds: the device database takes its column type from here, the back end its version tag. */
  readonly kind: string
  /** The JSON name, where it isn't the attribute's own. */
  readonly json?: string
  fresh(): T
  /** Throws a `Misfit` when the JSON is of another kind. */
  read(json: unknown): T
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
  constructor(readonly kind: string, readonly place: string[] = []) {
    super(`${place.join('.') || 'The value'} is no ${kind}`)
  }
}

const scalar = <T>(kind: string, zero: T, read: (json: unknown) => T | undefined, write: (value: T) => unknown = value => value) =>
  (fallback = zero): Attribute<T> => ({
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

export const text = scalar('text', '', json => (typeof json === 'string' ? json : undefined))
export const boolean = scalar<boolean>('boolean', false, json => (typeof json === 'boolean' ? json : undefined))
export const integer = scalar('integer', 0, json => (Number.isSafeInteger(json) ? (json as number) : undefined))
export const long = scalar<Long>('long', 0,
  json => (Number.isSafeInteger(json) ? (json as number) : typeof json === 'string' && /^-?\d{1,19}$/.test(json) ? toLong(json) : undefined),
  value => (typeof value === 'bigint' ? String(value) : value))
export const decimal = scalar('decimal', 0, json => (Number.isFinite(json) ? (json as number) : undefined))
export const date = scalar<Day>('date', nullDate, matching(/^\d{4}-\d\d-\d\d$/))
export const dateTime = scalar<Moment>('dateTime', nullMoment,
  json => (typeof json === 'string' && !Number.isNaN(Date.parse(json)) ? new Date(json).toISOString() : undefined))
/** Bytes, as base64 text. */
export const binary = scalar('binary', '', matching(/^[A-Za-z0-9+/]*={0,2}$/))

/** The same attribute under another JSON name. */
export const named = <T>(json: string, attribute: Attribute<T>): Attribute<T> => ({ ...attribute, json })

/** The same attribute, which reads as something else where the text lacks it: an answer that didn't come isn't an empty one. */
export const orElse = <T, M = T>(attribute: Attribute<T>, missing: () => M): Attribute<T | M> =>
  ({ ...attribute, missing } as Attribute<T | M>)

export const list = <T>(item: Attribute<T>): Attribute<T[]> => ({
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

const within = (name: string, error: unknown) => (error instanceof Misfit ? new Misfit(error.kind, [name, ...error.place]) : error)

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
          row[name] = value == null ? (attribute.missing ?? attribute.fresh)() : attribute.read(value)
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
