import { roundTo } from '../runtime/numbers'
import { record, type RecordType, type Shape, type Values } from '../runtime/record'
import type { Column } from './columns'
import { define, type Value } from './connection'
import { sql } from './sql'
import { execute, transaction, write } from './write'

type KeyOf<Row> = Row extends { Id: infer Key } ? Key : string | number

/** A table of the device database. Its rows are records: a fresh one is `LocalVoucher({ CouponId: '1' })`. */
export interface Entity<Row> extends RecordType<Row> {
  readonly table: string
  /** Every write sets every column. A key of 0 lets the table number the row; the key comes back. */
  create(row: Row): Promise<KeyOf<Row>>
  /** Changes the row of this key, if there is one. */
  update(row: Row): Promise<void>
  createOrUpdate(row: Row): Promise<KeyOf<Row>>
  createOrUpdateAll(rows: Row[]): Promise<void>
  /** Rows that were there before keep their key and the phone's own columns. What a row leaves out is as in a fresh one. */
  renewAll(rows: Partial<Row>[]): Promise<void>
  /** The same, and the table holds no others from now on. */
  replaceAll(rows: Partial<Row>[]): Promise<void>
  delete(key: KeyOf<Row>): Promise<void>
  deleteAll(): Promise<void>
}

const types: Record<string, string> = { boolean: 'integer', integer: 'integer', long: 'integer', decimal: 'real' }
const raw = (name: string) => ({ text: `"${name}"`, values: [] })
const literal = (value: Value) => (typeof value === 'string' ? `'${value}'` : Number(value))

/** Declares a table; its first column is the key. */
export function entity<S extends Shape>(table: string, shape: S): Entity<Values<S>> {
  type Row = Values<S>
  const columns = Object.entries<Column<any>>(shape)
  const [[keyName, key], ...others] = columns as [[string, Column<any>], ...typeof columns]
  const isNumbered = key.kind !== 'text' && !key.isGiven
  const identity = columns.find(([, column]) => column.isUnique)?.[0] ?? keyName
  const secrets = columns.filter(([, column]) => column.seal)

  define({
    name: table,
    columns: columns.map(([name, column]) => {
      const type = types[column.kind] ?? 'text'
      if (column === key) return [name, `${type} primary key ${isNumbered ? 'autoincrement' : 'not null'}`]
      // Rows from before a unique column share none of its values: they have none.
      return [name, column.isReference || column.isUnique ? type : `${type} not null default ${literal(column.fresh())}`]
    }),
    indexes: others
      .filter(([, column]) => column.isUnique || column.isIndexed)
      .map(([name, column]) => [
        `${table}.${name}`,
        `${column.isUnique ? 'unique ' : ''}index "${table}.${name}" on "${table}" ("${name}")`,
      ]),
  })

  function bind(row: Partial<Row>, [name, column]: [string, Column<any>]): Value {
    const value: Value = row[name] ?? column.fresh()
    if (value === 0 && (column.isReference || (column === key && isNumbered))) return null
    return column.places === undefined ? value : roundTo(column.places, value as number)
  }

  /** A row without secrets is written at once, as a transaction needs it. */
  async function put(sql: string, rows: Partial<Row>[], order = columns) {
    for (const [name, column] of secrets)
      rows = await Promise.all(rows.map(async row => ({ ...row, [name]: await column.seal!(row[name]) })))
    return write({ sql, bindings: rows.map(row => order.map(column => bind(row, column))) })
  }

  const names = columns.map(([name]) => `"${name}"`)
  const insert = `insert into "${table}" (${names}) values (${names.map(() => '?')})`
  /** It sets the key to itself, so that there is always something to set. */
  const upsert = (changed: typeof columns) =>
    `${insert} on conflict do update set ${[`"${keyName}"="${keyName}"`, ...changed.map(([name]) => `"${name}"=excluded."${name}"`)]}`
  const returning = ` returning "${keyName}"`
  const createOrUpdate = upsert(others)
  const renew = upsert(others.filter(([, column]) => !column.isOwn))
  const update = `update "${table}" set ${others.map(([name]) => `"${name}"=?`)} where "${keyName}"=?`

  const renewAll = async (rows: Partial<Row>[]) => {
    await put(renew, rows)
  }

  return Object.assign(record(shape), {
    table,
    create: async (row: Row) => (await put(insert + returning, [row]))[0]![0] as any,
    update: async (row: Row) => {
      await put(update, [row], [...others, columns[0]!])
    },
    createOrUpdate: async (row: Row) => (await put(createOrUpdate + returning, [row]))[0]![0] as any,
    createOrUpdateAll: async (rows: Row[]) => {
      await put(createOrUpdate, rows)
    },
    renewAll,
    replaceAll: (rows: Partial<Row>[]) =>
      transaction(() => {
        const staying = rows.map((row): Value => row[identity] ?? shape[identity]!.fresh())
        void execute(sql`delete from ${raw(table)} where ${raw(identity)} not in ${staying}`)
        void renewAll(rows)
      }),
    delete: async (key: any) => execute(sql`delete from ${raw(table)} where ${raw(keyName)} = ${key}`),
    deleteAll: async () => execute(sql`delete from ${raw(table)}`),
  })
}
