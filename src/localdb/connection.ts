import { observable } from 'mobx'
import { keeping } from '../runtime/clientVariables'
import { pause } from '../runtime/pause'

export type Value = string | number | bigint | boolean | null

/** One statement, run once for each list of bound values. */
export interface Statement {
  sql: string
  bindings: Value[][]
}

export interface Table {
  name: string
  columns: [name: string, definition: string][]
  indexes: [name: string, definition: string][]
}

/** What the page sends to the engine, and what comes back. */
export interface Request {
  id: number
  tables: Table[]
  statements: Statement[]
}
export interface Answer {
  id: number
  results?: Value[][][]
  error?: string
}

/** Another window has the database now. */
export interface Whereabouts {
  isElsewhere: boolean
}

/** The database's file was broken and is gone. */
export interface Loss {
  isLost: true
}

declare global {
  /** The page starts the database before the app's own script; tests put one in memory in its place. */
  var velmoraDatabase: (Worker | MessagePort) & { isMissing?: Promise<unknown> }
  var openDatabase: () => typeof velmoraDatabase
}

/** The device database refused, mostly since the disk is full. What was there before is still there. */
export class DatabaseError extends Error {
  override readonly name = 'DatabaseError'
}

/** While the app is open in another window, `isElsewhere` is true and queries wait. */
export const database = observable<Whereabouts>({ isElsewhere: false })

/** This window starts anew with the database, and the other one waits. */
export const takeOver = () => location.reload()

const waiting = new Map<number, { request: Request; settle(answer: Answer): void }>()
const tables: Table[] = []
/** So many of them the database knows. */
let known = 0
let requests = 0

function listen() {
  velmoraDatabase.onmessage = ({ data }: MessageEvent<Answer | Whereabouts | Loss>) => {
    if ('isLost' in data) return beginAnew()
    if ('isElsewhere' in data) {
      keeping.isOn = false
      return void Object.assign(database, data)
    }
    waiting.get(data.id)!.settle(data)
    waiting.delete(data.id)
  }
  void velmoraDatabase.isMissing?.then(() => setTimeout(reopen, 1000))
}
listen()

/** A poor network lost the database's script: it is fetched again, and hears what it was asked. */
function reopen() {
  velmoraDatabase = openDatabase()
  listen()
  for (const { request } of waiting.values()) velmoraDatabase.postMessage(request)
}

/**
 * The next start makes a new database, and the back end fills it. Where
 * a start that came about so finds it broken too, it goes on without.
 */
function beginAnew() {
  const [start] = performance.getEntriesByType('navigation') as PerformanceNavigationTiming[]
  if (start?.type === 'reload' && performance.now() < 60_000) return
  velmoraDatabase.onmessage = null
  location.reload()
}

export const define = (table: Table) => void tables.push(table)

/** Nothing that is stored stays, in no file either. */
export async function emptyDatabase() {
  velmoraDatabase.postMessage('empty')
  known = 0
  // What it is asked next it answers when that is done.
  await send([])
}

export function send(statements: Statement[]): Promise<Value[][][]> {
  const request: Request = { id: ++requests, tables: tables.slice(known), statements }
  known = tables.length
  velmoraDatabase.postMessage(request)
  return new Promise((done, fail) =>
    waiting.set(request.id, {
      request,
      settle({ results, error }) {
        if (results) done(results)
        // Whoever has just written a wrong statement reads what is wrong with it.
        else fail(import.meta.env.DEV && error?.includes('SQLITE_ERROR') ? new Error(error) : new DatabaseError(error))
      },
    }),
  )
}

/** Settles when every question has its answer, those included that the answers led to, and at this time in any case. */
export async function whenAnswered(late: number) {
  while (waiting.size && performance.now() < late) await pause()
}
