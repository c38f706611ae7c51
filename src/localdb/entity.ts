import { roundTo, type Long } from '../runtime/numbers'
import { decimal, long, record, type Attribute, type RecordType, type Shape, type Values } from '../runtime/record'
import { define, send, type Statement, type Value } from './connection'

/** What a column of the device database adds to its attribute. */
export interface Column<T> extends Attribute<T> {
  /** Digits kept after the point. */
  readonly places?: number
  /** Holds the key of another row: 0 means none, is stored empty and matches nothing. */
  readonly isReference?: boolean
  /** No two rows share it: `createOrUpdate` and `replaceAll` find the row to change by it, too. */
  readonly isUnique?: boolean
  /** Rows are looked up or joined by it. */
  readonly isIndexed?: boolean
  /** The phone's own: `replaceAll` leaves it as it is in rows that stay. */
  readonly isOwn?: boolean
  /** A key that is written as given, also when it is 0; other numeric keys are numbered then. */
  readonly isGiven?: boolean
}

export const rounded = (places: number): Column<number> => ({ ...decimal(), places })
export function reference(): Column<Long>
export function reference<T>(attribute: Attribute<T>): Column<T>
export function reference(attribute: Attribute<any> = long()): Column<any> { return { ...attribute, isReference: true } }
export const unique = <T>(attribute: Attribute<T>): Column<T> => ({ ...attribute, isUnique: true })
export const indexed = <T>(attribute: Attribute<T>): Column<T> => ({ ...attribute, isIndexed: true })
export const own = <T>(attribute: Attribute<T>): Column<T> => ({ ...attribute, isOwn: true })
export const given = <T>(attribute: Attribute<T>): Column<T> => ({ ...attribute, isGiven: true })

type KeyOf<Row> = Row extends { Id: infer Key } ? Key : string | number

/** A table of the device database. Its rows are records: a fresh one is `LocalVoucher({ CouponId: '1' })`. */
export interface Entity<Row> extends RecordType<Row> {
  readonly table: string
  /** Every write sets every column. A key of 0 lets the table number the row; the key of the new row comes back. */
  create(row: Row): Promise<KeyOf<Row>>
  update(row: Row): Promise<void>
  createOrUpdate(row: Row): Promise<KeyOf<Row>>
  createOrUpdateAll(rows: Row[]): Promise<void>
  /** The table holds these rows from now on; in those that stay, key and the phone's own columns stay too. */
  replaceAll(rows: Row[]): Promise<void>
  delete(key: KeyOf<Row>): Promise<void>
  deleteAll(): Promise<void>
}

const typeOf: Record<string, string> = { boolean: 'integer', integer: 'integer', long: 'integer', decimal: 'real' }

const quoted = (value: Value) => (typeof value === 'string' ? `'${value.replaceAll("'", "''")}'` : Number(value))

/** Declares a table; its first column is the key. */
export function entity<S extends Shape>(table: string, shape: S): Entity<Values<S>> {
  type Row = Values<S>
  const type = record(shape)
  const columns = Object.entries<Column<any>>(shape)
  const [keyName, key] = columns[0]!
  const isNumbered = key.kind !== 'text' && !key.isGiven
  const others = columns.slice(1)
  const identity = columns.find(([, column]) => column.isUnique)?.[0] ?? keyName

  define({
    name: table,
    columns: columns.map(([name, column]) => {
      const type = typeOf[column.kind] ?? 'text'
      if (column === key) return [name, `${type} primary key${isNumbered ? ' autoincrement' : ' not null'}`]
      return [name, column.isReference ? type : `${type} not null default ${quoted(column.fresh())}`]
    }),
    indexes: others.filter(([, column]) => column.isUnique || column.isIndexed)
      .map(([name, column]) => [`${table}.${name}`, `${column.isUnique ? 'unique ' : ''}index "${table}.${name}" on "${table}" ("${name}")`]),
  })

  const bind = (row: Row, [name, column]: [string, Column<any>]): Value => {
    const value = row[name] as Value
    if (value === 0 && (column.isReference || (column === key && isNumbered))) return null
    return column.places === undefined ? value : roundTo(column.places, value as number)
  }
  const bindAll = (row: Row) => columns.map(column => bind(row, column))
  const list = (names: typeof columns, item = (name: string) => `"${name}"`) => names.map(([name]) => item(name)).join()
  const assign = (names: typeof columns) => list(names, name => `"${name}"=excluded."${name}"`) || `"${keyName}"="${keyName}"`

  const insert = `insert into "${table}" (${list(columns)}) values (${list(columns, () => '?')})`
  const upsert = `${insert} on conflict do update set ${assign(others)}`
  const refresh = `${insert} on conflict do update set ${assign(others.filter(([, column]) => !column.isOwn))}`
  const change = `update "${table}" set ${list(others, name => `"${name}"=?`)} where "${keyName}"=?`
  const returning = ` returning "${keyName}"`
  const keep = `delete from "${table}" where "${identity}" not in (select value from json_each(?))`

  return Object.assign(type, {
    table,
    create: async (row: Row) => (await write({ sql: insert + returning, bindings: [bindAll(row)] }))[0]![0] as any,
    update: async (row: Row) => void await write({ sql: change, bindings: [[...others, columns[0]!].map(column => bind(row, column))] }),
    createOrUpdate: async (row: Row) => (await write({ sql: upsert + returning, bindings: [bindAll(row)] }))[0]![0] as any,
    createOrUpdateAll: async (rows: Row[]) => void await write({ sql: upsert, bindings: rows.map(bindAll) }),
    replaceAll: (rows: Row[]) => transaction(() => {
      const stay = rows.map(row => row[identity] as Value)
      void write({ sql: keep, bindings: [[`[${stay.map(value => (typeof value === 'string' ? JSON.stringify(value) : value))}]`]] })
      void write({ sql: refresh, bindings: rows.map(bindAll) })
    }),
    delete: async (key: any) => void await write({ sql: `delete from "${table}" where "${keyName}"=?`, bindings: [[key]] }),
    deleteAll: async () => void await write({ sql: `delete from "${table}"`, bindings: [[]] }),
  })
}

/** The writes of the transaction whose function is running. */
let together: { statements: Statement[]; results: Promise<Value[][][]> } | undefined

async function write(statement: Statement): Promise<Value[][]> {
  if (!together) return (await send([statement]))[0]!
  const { statements, results } = together
  const at = statements.push(statement) - 1
  return (await results)[at]!
}

/**
 * Makes the writes that the function calls one: all take effect or none, also when the page is closed meanwhile.
 * The function doesn't wait, neither for them nor for anything else; what it needs is read before.
 * If the transaction fails, it says so itself, and its writes never settle.
 */
export async function transaction(writes: () => undefined): Promise<void> {
  if (together) return writes()
  let settle!: (results: Value[][][]) => void
  const { statements } = together = { statements: [] as Statement[], results: new Promise<Value[][][]>(done => { settle = done }) }
  try { writes() } finally { together = undefined }
  settle(await send(statements))
}
