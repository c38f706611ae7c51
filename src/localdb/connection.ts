export type Value = string | number | bigint | boolean | null

/** One statement, run once for each list of bound values. */
export interface Statement { sql: string; bindings: Value[][] }

export interface Table {
  name: string
  columns: [name: string, definition: string][]
  indexes: [name: string, definition: string][]
}

/** What the page sends to the engine, and what comes back. */
export interface Request { id: number; tables: Table[]; statements: Statement[] }
export interface Answer { id: number; results?: Value[][][]; error?: string }

/** The page's end of the device database. The page starts it before the app's own script, tests put one in memory in its place. */
declare global { var velmoraDatabase: Worker | MessagePort }

/** The device database refused: the disk is full, or a statement is wrong. What was there before is still there. */
export class DatabaseError extends Error {
  override readonly name = 'DatabaseError'
}

const waiting = new Map<number, (answer: Answer) => void>()
let newTables: Table[] = []
let requests = 0

export const define = (table: Table) => void newTables.push(table)

export function send(statements: Statement[]): Promise<Value[][][]> {
  if (!requests) velmoraDatabase.onmessage = ({ data }: MessageEvent<Answer>) => {
    const answered = waiting.get(data.id)
    waiting.delete(data.id)
    answered?.(data)
  }
  const id = ++requests
  velmoraDatabase.postMessage({ id, tables: newTables, statements } satisfies Request)
  newTables = []
  return new Promise((done, fail) => waiting.set(id, ({ results, error }) => (results ? done(results) : fail(new DatabaseError(error)))))
}
