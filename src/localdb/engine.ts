import type { Database, PreparedStatement, Sqlite3Static } from '@sqlite.org/sqlite-wasm'
import type { Answer, Request, Statement, Table, Value } from './connection'

const bytes = { to: new TextEncoder(), from: new TextDecoder() }

/** SQLite with the app's tables in it: runs what the page asks for, on the phone in a worker, in tests in Node. */
export class Engine {
  /** Preparing costs as much as running, so a statement is prepared once. */
  readonly #prepared = new Map<string, PreparedStatement>()
  #room = { at: 0, size: 0 }

  constructor(
    private readonly sqlite: Sqlite3Static,
    readonly database: Database,
  ) {}

  answer({ id, tables, statements }: Request): Answer {
    try {
      if (tables.length) this.#define(tables)
      return { id, results: this.#answer(statements) }
    } catch (error) {
      return { id, error: String(error) }
    }
  }

  /** Brings the tables to what the app needs. */
  #define(tables: Table[]) {
    const present = new Map(this.run('select name, sql from sqlite_schema') as [string, string][])
    const changes = tables.flatMap(table => this.#changes(table, present))
    if (!changes.length) return
    // What is new gets its rows from the next synchronisation, which mustn't take the phone's versions for complete.
    if (present.has('LocalDataSyncControl')) changes.push('delete from LocalDataSyncControl')
    this.#together(() => changes.forEach(change => this.run(change)))
  }

  /** Makes a table that is missing, adds the columns it has gained and lets rows share what is no longer unique; no row is touched. */
  #changes({ name, columns, indexes }: Table, present: Map<string, string>) {
    const definition = present.get(name)
    const isUnique = (index: string) => indexes.some(([wanted, definition]) => wanted === index && definition.startsWith('unique'))
    const shared = [...present]
      .filter(([index, sql]) => index.startsWith(`${name}.`) && sql.startsWith('CREATE UNIQUE') && !isUnique(index))
      .map(([index]) => index)
    for (const index of shared) present.delete(index)
    return [
      ...shared.map(index => `drop index "${index}"`),
      ...(definition
        ? columns
            .filter(([column]) => !definition.includes(`"${column}" `))
            .map(([column, type]) => `alter table "${name}" add column "${column}" ${type}`)
        : [`create table "${name}" (${columns.map(([column, type]) => `"${column}" ${type}`)})`]),
      ...indexes.filter(([index]) => !present.has(index)).map(([, definition]) => `create ${definition}`),
    ]
  }

  /** All of the statements take effect, or none. */
  #answer(statements: Statement[]): Value[][][] {
    const run = () => statements.map(statement => this.#rows(statement))
    return statements.length === 1 && statements[0]!.bindings.length === 1 ? run() : this.#together(run)
  }

  #together<T>(work: () => T): T {
    this.run('begin immediate')
    try {
      const result = work()
      this.run('commit')
      return result
    } catch (error) {
      // After some failures SQLite has already rolled back.
      if (!this.sqlite.capi.sqlite3_get_autocommit(this.database.pointer!)) this.run('rollback')
      throw error
    }
  }

  run(sql: string) {
    return this.#rows({ sql, bindings: [[]] })
  }

  #rows({ sql, bindings }: Statement): Value[][] {
    let statement = this.#prepared.get(sql)
    if (!statement) this.#prepared.set(sql, (statement = this.database.prepare(sql)))
    const pointer = statement.pointer as number
    const { sqlite3_step, sqlite3_reset } = this.sqlite.wasm.exports
    const rows: Value[][] = []
    try {
      for (const values of bindings) {
        this.#bind(pointer, values)
        let code
        while ((code = sqlite3_step(pointer)) === this.sqlite.capi.SQLITE_ROW) rows.push(this.#read(pointer))
        if (code !== this.sqlite.capi.SQLITE_DONE) this.database.checkRc(code)
        sqlite3_reset(pointer)
      }
    } finally {
      sqlite3_reset(pointer)
    }
    return rows
  }

  // The library's own binding and reading take six times as long, which a sync of thousands of rows feels.

  #bind(pointer: number, values: Value[]) {
    const { wasm } = this.sqlite
    const { sqlite3_bind_text, sqlite3_bind_double, sqlite3_bind_int64, sqlite3_bind_null } = wasm.exports
    const needed = values.reduce<number>((size, value) => (typeof value === 'string' ? size + 3 * value.length : size), 1)
    if (needed > this.#room.size) {
      const before = this.#room.at
      this.#room = { at: Number(wasm.alloc(2 * needed)), size: 2 * needed }
      wasm.dealloc(before)
    }
    const memory = wasm.heap8u()
    let { at } = this.#room
    let failure = 0
    values.forEach((value, index) => {
      if (typeof value === 'string') {
        const { written } = bytes.to.encodeInto(value, memory.subarray(at))
        failure ||= sqlite3_bind_text(pointer, index + 1, at, written, this.sqlite.capi.SQLITE_STATIC)
        at += written
      } else if (value === null) failure ||= sqlite3_bind_null(pointer, index + 1)
      else if (typeof value === 'number' && !Number.isInteger(value)) failure ||= sqlite3_bind_double(pointer, index + 1, value)
      else failure ||= sqlite3_bind_int64(pointer, index + 1, BigInt(value))
    })
    this.database.checkRc(failure)
  }

  #read(pointer: number): Value[] {
    const {
      capi: { SQLITE_NULL, SQLITE_TEXT, SQLITE_INTEGER },
      wasm,
    } = this.sqlite
    const {
      sqlite3_column_count,
      sqlite3_column_type,
      sqlite3_column_text,
      sqlite3_column_bytes,
      sqlite3_column_double,
      sqlite3_column_int64,
    } = wasm.exports
    const memory = wasm.heap8u()
    const row: Value[] = []
    for (let index = 0, columns = sqlite3_column_count(pointer); index < columns; index++) {
      const type = sqlite3_column_type(pointer, index)
      if (type === SQLITE_NULL) row.push(null)
      else if (type === SQLITE_TEXT) {
        // Many texts are empty, and to ask the decoder takes longer than all else here.
        const length = sqlite3_column_bytes(pointer, index)
        const at = sqlite3_column_text(pointer, index)
        row.push(length ? bytes.from.decode(memory.subarray(at, at + length)) : '')
      } else {
        const number = sqlite3_column_double(pointer, index)
        row.push(type === SQLITE_INTEGER && !Number.isSafeInteger(number) ? sqlite3_column_int64(pointer, index) : number)
      }
    }
    return row
  }
}
