import type { Database, PreparedStatement, SqlValue } from '@sqlite.org/sqlite-wasm'
import type { Request, Statement, Table, Value } from './connection'

/** SQLite with the app's tables in it: runs what the page asks for, on the phone in a worker, in tests in Node. */
export class Engine {
  /** Preparing costs as much as running, so a statement is prepared once. */
  readonly #prepared = new Map<string, PreparedStatement>()

  constructor(private readonly database: Database) {}

  /** Makes the tables that are missing and adds the columns they have gained; no row is touched. */
  define(tables: Table[]) {
    const present = new Map(this.database.selectArrays('select name, sql from sqlite_schema') as [string, string][])
    for (const { name, columns, indexes } of tables) {
      const definition = present.get(name)
      if (!definition) this.database.exec(`create table "${name}" (${columns.map(([column, type]) => `"${column}" ${type}`)})`)
      else for (const [column, type] of columns)
        if (!definition.includes(`"${column}" `)) this.database.exec(`alter table "${name}" add column "${column}" ${type}`)
      for (const [index, on] of indexes)
        if (!present.has(index)) this.database.exec(`create ${on.unique ? 'unique ' : ''}index "${index}" on "${name}" ("${on.column}")`)
    }
  }

  /** All of the request's statements take effect, or none. */
  run({ statements }: Request): Value[][][] {
    if (statements.length === 1 && statements[0]!.bindings.length === 1) return [this.#rows(statements[0]!)]
    return this.database.transaction('IMMEDIATE', () => statements.map(statement => this.#rows(statement)))
  }

  #rows({ sql, bindings }: Statement): Value[][] {
    let statement = this.#prepared.get(sql)
    if (!statement) this.#prepared.set(sql, statement = this.database.prepare(sql))
    const rows: Value[][] = []
    try {
      for (const values of bindings) {
        if (values.length) statement.bind(values as SqlValue[])
        while (statement.step()) rows.push(statement.get([]) as Value[])
        statement.reset()
      }
    } finally {
      statement.reset()
    }
    return rows
  }
}
