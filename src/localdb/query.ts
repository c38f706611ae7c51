import type { Attribute, Of, RecordType } from '../runtime/record'
import { send, type Value } from './connection'
import type { Entity } from './entity'

/** A piece of SQL with its values, which are always bound and never part of the text. */
export interface Sql { text: string; values: Value[] }

/**
 * SQL with values in it. A list stands behind `in`; another piece of SQL is taken in as it is.
 * ``sql`where DueDate >= ${today} and InsigniaId in ${ids}` ``
 */
export function sql(texts: TemplateStringsArray, ...given: (Value | Value[] | Sql)[]): Sql {
  const made: Sql = { text: texts[0]!, values: [] }
  given.forEach((value, at) => {
    if (Array.isArray(value)) {
      made.text += '(select value from json_each(?))'
      made.values.push(`[${value.map(item => (typeof item === 'string' ? JSON.stringify(item) : item))}]`)
    } else if (typeof value === 'object' && value) {
      made.text += value.text
      made.values.push(...value.values)
    } else {
      made.text += '?'
      made.values.push(value)
    }
    made.text += texts[at + 1]
  })
  return made
}

type Parts = Record<string, Attribute<any>>
export type RowOf<P extends Parts> = { -readonly [K in keyof P]: Of<P[K]> }

export interface Query<G extends unknown[], Row> {
  (...given: G): Promise<Row[]>
  /** The first row; where there is none, the records of a fresh one. */
  first(...given: G): Promise<Row>
  /** The same query with another limit. */
  limit(rows: number): (...given: G) => Promise<Row[]>
  statement(...given: G): Sql
}

const isEntity = (part: Attribute<any>): part is Entity<any> => 'table' in part

/**
 * A query of the device database. Its parts are entities, under their names or other ones, and computed values.
 * The text begins at `from`; where there are computed values it begins with `select 1 as First, 2 as Second from`, in the order of the parts.
 * Without a limit, or with 0, every row comes.
 */
export function query<P extends Parts, G extends unknown[]>(parts: P, find: (...given: G) => Sql, limit = 0): Query<G, RowOf<P>> {
  const entities = Object.entries(parts).filter(([, part]) => isEntity(part))
  const computed = Object.entries(parts).filter(([, part]) => !isEntity(part))
  const columns = entities.flatMap(([name, part]) => Object.keys((part as RecordType<any>).shape).map(column => `"${name}"."${column}"`)).join()

  const statement = (...given: G): Sql => {
    const { text, values } = find(...given)
    const rest = text.trim().replace(/^select\s+/i, columns && ', ')
    return { text: `select ${columns} ${rest}`, values }
  }

  const read = (values: Value[]): RowOf<P> => {
    let at = 0
    const row: Record<string, unknown> = {}
    for (const [name, part] of entities) {
      const one: Record<string, unknown> = row[name] = {}
      const { shape } = part as RecordType<any>
      for (const column in shape) one[column] = valueOf(shape[column]!, values[at++] ?? null)
    }
    for (const [name, part] of computed) row[name] = valueOf(part, values[at++] ?? null)
    return row as RowOf<P>
  }

  const limited = (rows: number) => async (...given: G) => {
    const { text, values } = statement(...given)
    const [found] = await send([{ sql: `${text} limit ?`, bindings: [[...values, rows || -1]] }])
    return found!.map(read)
  }
  return Object.assign(limited(limit), {
    limit: (rows: number) => limited(rows || limit),
    first: async (...given: G) => (await limited(1)(...given))[0] ?? read([]),
    statement,
  })
}

/** An empty reference, and the columns of a row that a join didn't find, read as the declared values of a fresh record. */
const valueOf = (attribute: Attribute<any>, value: Value) =>
  value === null ? attribute.fresh() : attribute.kind === 'boolean' ? value === 1 : value
