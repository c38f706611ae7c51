import init, { type SAHPoolUtil, type Sqlite3Static } from '@sqlite.org/sqlite-wasm'
import type { Answer, Loss, Request, Table, Whereabouts } from './connection'
import { Engine } from './engine'

// The library's other stores would start workers of their own, or ask for headers that the app's server needn't send.
Object.assign(globalThis, { sqlite3ApiConfig: { disable: { vfs: { kvvfs: true, opfs: true, 'opfs-vfs': true, 'opfs-wl': true } } } })
const starting = start()

/** What a poor network loses is fetched again. */
async function start(attempt = 1): Promise<Sqlite3Static> {
  try {
    return await init()
  } catch (error) {
    if (attempt === 30) throw error
    await pause(1000)
    return start(attempt + 1)
  }
}

/** The files belong to one window at a time: the one that has the lock of this name. */
const name = 'Velmora.database'
const otherWindows = new BroadcastChannel(name)
let files: SAHPoolUtil | undefined
let hasTurn = false
let giveWay = () => {}
let queueAgain = () => {}

/** Requests wait for this while the database is closed. */
let engine: Promise<Engine>
let hasOpened: (engine: Promise<Engine>) => void
const close = () => {
  engine = new Promise(done => {
    hasOpened = done
  })
}

/** The page tells of each table once, whatever becomes of the database that should have it. */
const told: Table[] = []

const shut = (open: Promise<Engine>) =>
  open.then(
    ({ database }) => void database.close(),
    () => {},
  )

const pause = (milliseconds: number) => new Promise(done => setTimeout(done, milliseconds))
const tell = (message: Answer | Whereabouts | Loss) => postMessage(message)
let whereabouts: Whereabouts = { isElsewhere: false }
const tellWhere = (now: Whereabouts) => {
  whereabouts = now
  tell(now)
}

onmessage = ({ data }: MessageEvent<Request | 'takeOver' | 'empty'>) => {
  if (data === 'takeOver') takeOver()
  else if (data === 'empty') engine = empty()
  else void answer(data)
}

function takeOver() {
  queueAgain()
  otherWindows.postMessage('giveWay')
  // One that the phone has put to sleep hears nothing: it loses its turn, and finds out when it wakes.
  setTimeout(() => whereabouts.isBack || navigator.locks.request(name, { steal: true }, startAnew), 1500)
}

async function answer(request: Request) {
  told.push(...request.tables)
  // The page may not have listened yet when it was first told.
  if (whereabouts.isElsewhere) tell(whereabouts)
  const given: Answer = await engine.then(
    engine => engine.answer(request),
    error => ({ id: request.id, error: String(error) }),
  )
  if (given.error && (/SQLITE_(CORRUPT|NOTADB)/.test(given.error) || (files && (await areFilesGone())))) await (discarding ??= discard())
  tell(given)
}

otherWindows.onmessage = ({ data }: MessageEvent<'giveWay' | 'isOpen' | 'open'>) => {
  if (data === 'giveWay') giveWay()
  else if (data === 'open') otherIsOpen()
  else if (hasTurn) otherWindows.postMessage('open')
}
const otherIsOpen = () => {
  if (!hasTurn && !whereabouts.isElsewhere) tellWhere({ isElsewhere: true })
}

/**
 * A private window that lies idle for ten minutes loses them, without a word. What has been read before still answers, but no write
 * gets through.
 */
async function areFilesGone() {
  try {
    const root = await navigator.storage.getDirectory()
    const folder = await (await root.getDirectoryHandle(`.${name}`)).getDirectoryHandle('.opaque')
    return (await folder.keys().next()).done
  } catch (error) {
    return (error as Error).name === 'NotFoundError'
  }
}

let discarding: Promise<void> | undefined

/** A broken file, of a phone that lost power perhaps, would keep the app shut for good. */
async function discard() {
  await shut(engine).catch(() => {})
  await files?.removeVfs().catch(() => {})
  tell({ isLost: true })
}

/** What can't be deleted stays shut. The app has an empty database in memory until it is closed, as on a new phone without room. */
const empty = async (tables = [...told]) => {
  await shut(engine)
  return openInMemory(tables)
}

/** The page takes this worker with it. Until then nobody else has the files. */
function startAnew() {
  tellWhere({ isElsewhere: true, isBack: true })
  return new Promise(() => {})
}

/**
 * Opens the database when no other window has it, and closes it when one asks for it. A window that had to wait knows only
 * what was true before the other one: when its turn comes it starts anew, and what it has asked meanwhile is never done.
 */
async function takeTurns() {
  // A page that is just closing is no other window. On a busy phone it keeps the files for seconds, but no longer answers.
  setTimeout(() => otherWindows.postMessage('isOpen'), 1000)
  setTimeout(otherIsOpen, 4000)
  for (;;) {
    const queue = new AbortController()
    giveWay = () => queue.abort()
    await navigator.locks
      .request(name, { signal: queue.signal }, async () => {
        if (whereabouts.isElsewhere) return startAnew()
        hasTurn = true
        hasOpened(open())
        await new Promise<void>(done => {
          giveWay = done
        })
        hasTurn = false
        const shutting = shut(engine)
        close()
        await shutting
        files?.pauseVfs()
      })
      // It was taken: what is open here closes all the same.
      .catch(() => giveWay())
    tellWhere({ isElsewhere: true })
    // The window that takes over starts anew, and finds nobody before it.
    await new Promise<void>(done => {
      queueAgain = done
      setTimeout(done, 5000)
    })
  }
}

async function open(): Promise<Engine> {
  const sqlite = await starting
  try {
    files = await takeFiles()
  } catch {
    // A private window has no files, an older browser only some of what they need, a full disk no room for the first ones, and each says it
    // in its own way: the card works all the same.
    return openInMemory()
  }
  const engine = new Engine(sqlite, new files.OpfsSAHPoolDb('/Velmora'))
  // No write waits for the disk. A phone that loses power may lose the last ones, but keeps none by half.
  for (const mode of ['locking_mode = exclusive', 'journal_mode = wal', 'synchronous = normal']) engine.run(`pragma ${mode}`)
  // A new one takes the room that it will need. Where there is none, it couldn't even have its tables.
  if (!engine.run("select 1 from sqlite_schema where name <> 'Room'").length)
    try {
      for (const step of ['create table if not exists Room as select zeroblob(1000000)', 'drop table Room']) engine.run(step)
    } catch {
      engine.database.close()
      return openInMemory()
    }
  return engine
}

async function takeFiles(attempt = 1): Promise<SAHPoolUtil> {
  try {
    skipTrial()
    // Without `preserveOnInitFailure` the library answers a failure by deleting the database.
    const options = { name, initialCapacity: 4, preserveOnInitFailure: true, forceReinitIfPreviouslyFailed: true, verbosity: 0 }
    const taken = await (await starting).installOpfsSAHPoolVfs(options)
    // A first start that was cut short has left fewer files than the database needs.
    await taken.reserveMinimumCapacity(options.initialCapacity)
    return taken
  } catch (error) {
    // The window before may keep them a moment longer than the lock.
    if ((error as Error).name !== 'NoModificationAllowedError' || attempt === 40) throw error
    await pause(50)
    return takeFiles(attempt + 1)
  }
}

/**
 * The library first makes a file, to see whether the browser is an old one. A full disk refuses that, and the database would stay shut:
 * so it makes one that isn't there.
 */
function skipTrial() {
  const file = { createSyncAccessHandle: async () => ({ close() {} }) }
  const folder = { getFileHandle: async () => file, removeEntry: async () => {} }
  Object.assign(navigator.storage, {
    async getDirectory() {
      delete (navigator.storage as Partial<StorageManager>).getDirectory
      return folder
    },
  })
}

const openInMemory = async (tables?: Table[]) => {
  const sqlite = await starting
  return new Engine(sqlite, new sqlite.oo1.DB(':memory:'), tables)
}

close()
if ('locks' in navigator && 'storage' in navigator) void takeTurns()
else hasOpened!(openInMemory())
