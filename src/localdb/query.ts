import type { Attribute, Of } from '../runtime/record'
import type { Column } from './columns'
import { send, type Value } from './connection'
import type { Entity } from './entity'
import type { Sql } from './sql'

export { sql } from './sql'

type Parts = Record<string, Attribute<any>>
type RowOf<P extends Parts> = { -readonly [K in keyof P]: Of<P[K]> }

export interface Query<G extends unknown[], Row> {
  (...given: G): Promise<Row[]>
  /** The first row; where there is none, the records of a fresh one. */
  first(...given: G): Promise<Row>
  /** The same query with another limit. */
  limit(rows: number): (...given: G) => Promise<Row[]>
  statement(...given: G): Sql
  /** The names of the computed values, in the order in which the statement has to give them. */
  readonly computed: string[]
}

const isEntity = (part: Attribute<any>): part is Entity<any> => 'table' in part

/**
 * A query of the device database. Its parts are entities, under their own names or other ones, and computed values.
 * The text begins at `from`. Where there are computed values it begins with `select Liked as LikedSort from`, in the order of the parts.
 * Without a limit, or with 0, every row comes.
 */
export function query<P extends Parts, G extends unknown[]>(parts: P, find: (...given: G) => Sql, limit = 0): Query<G, RowOf<P>> {
  const members = Object.entries(parts)
  const entities = members.flatMap(([name, part]) => (isEntity(part) ? [{ name, shape: part.shape }] : []))
  const columns = entities.flatMap(({ name, shape }) =>
    Object.entries<Column<any>>(shape).map(([column, attribute]) => ({ name, column, attribute })),
  )
  const computed = members.filter(([, part]) => !isEntity(part))
  const secrets = columns.filter(({ attribute }) => attribute.open)

  function statement(...given: G): Sql {
    const { text, values } = find(...given)
    const list = columns.map(({ name, column }) => `"${name}"."${column}"`).join()
    return { text: `select ${list} ${text.trim().replace(/^select /, list && ', ')}`, values }
  }

  function read(values: Value[]): RowOf<P> {
    const row: Record<string, any> = {}
    for (const { name } of entities) row[name] = {}
    columns.forEach(({ name, column, attribute }, at) => {
      row[name][column] = valueOf(attribute, values[at])
    })
    computed.forEach(([name, attribute], at) => {
      row[name] = valueOf(attribute, values[columns.length + at])
    })
    return row as RowOf<P>
  }

  const limited =
    (limit: number) =>
    async (...given: G) => {
      const { text, values } = statement(...given)
      const [found] = await send([{ sql: `${text} limit ?`, bindings: [[...values, limit || -1]] }])
      const rows = found!.map(read)
      for (const { name, column, attribute } of secrets)
        for (const row of rows) row[name]![column] = await attribute.open!(row[name]![column])
      return rows
    }

  return Object.assign(limited(limit), {
    first: async (...given: G) => (await limited(1)(...given))[0] ?? read([]),
    limit: (rows: number) => limited(rows || limit),
    statement,
    computed: computed.map(([name]) => name),
  })
}

/** Empty references, and the columns of a row that a join didn't find, read as those of a fresh record. */
const valueOf = (attribute: Attribute<any>, value: Value = null) =>
  value === null ? attribute.fresh() : attribute.kind === 'boolean' ? value === 1 : value
