import init, { type Database, type SAHPoolUtil, type Sqlite3Static } from '@sqlite.org/sqlite-wasm'
import type { Answer, Loss, Request, Whereabouts } from './connection'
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

const name = 'Velmora.database'
let files: SAHPoolUtil | undefined
let engine: Promise<Engine>
let isElsewhere = false

const shut = (open: Promise<Engine>) =>
  open.then(
    ({ database }) => void database.close(),
    () => {},
  )

const pause = (milliseconds: number) => new Promise(done => setTimeout(done, milliseconds))
const tell = (message: Answer | Whereabouts | Loss) => postMessage(message)

onmessage = ({ data }: MessageEvent<Request | 'empty'>) => {
  if (data === 'empty') engine = empty()
  else void answer(data)
}

async function answer(request: Request) {
  // The page may not have listened yet when it was first told.
  if (isElsewhere) tell({ isElsewhere })
  const ask = (): Promise<Answer> =>
    engine.then(
      engine => engine.answer(request),
      error => ({ id: request.id, error: String(error) }),
    )
  let given = await ask()
  if (given.error && (isBroken(given.error) || (files && (await areFilesGone())))) await (discarding ??= discard())
  else if (files && given.error?.includes('SQLITE_IOERR')) {
    engine = reopen(files)
    given = await ask()
  }
  tell(given)
}

const isBroken = (error: string) => /SQLITE_(CORRUPT|NOTADB)/.test(error)

/** An iPhone may close them under an app that lies in the background. */
async function reopen(files: SAHPoolUtil) {
  await shut(engine)
  files.pauseVfs()
  await files.unpauseVfs()
  return openFiles()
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

async function empty() {
  await shut(engine)
  await files?.wipeFiles()
  return open()
}

/** The files belong to the window that was opened last: it takes the lock from the one before, which closes them and waits. */
function takeTurn() {
  navigator.locks
    .request(name, { steal: true }, () => new Promise(() => {}))
    .catch(async () => {
      isElsewhere = true
      tell({ isElsewhere })
      const open = engine
      // What is asked from now on is never done.
      engine = new Promise(() => {})
      await shut(open)
      files?.pauseVfs()
    })
  return open()
}

/**
 * A private window has no files, an older browser only some of what they need, a full disk no room, and each says it in its own way: the
 * card works all the same.
 */
const open = () =>
  openFiles().catch(error => {
    if (isBroken(String(error))) throw error
    return openInMemory()
  })

async function openFiles(): Promise<Engine> {
  const sqlite = await starting
  let database: Database | undefined
  try {
    files = await takeFiles()
    database = new files.OpfsSAHPoolDb('/Velmora')
    const engine = new Engine(sqlite, database)
    // No write waits for the disk. A phone that loses power may lose the last ones, but keeps none by half.
    for (const mode of ['locking_mode = exclusive', 'journal_mode = wal', 'synchronous = normal']) engine.run(`pragma ${mode}`)
    // A new one takes the room that it will need.
    if (!engine.run("select 1 from sqlite_schema where name <> 'Room'").length)
      for (const step of ['create table if not exists Room as select zeroblob(1000000)', 'drop table Room']) engine.run(step)
    return engine
  } catch (error) {
    database?.close()
    throw error
  }
}

async function takeFiles(late = Date.now() + 5000): Promise<SAHPoolUtil> {
  try {
    if (!files) skipTrial()
    // Without `preserveOnInitFailure` the library answers a failure by deleting the database.
    const options = { name, initialCapacity: 4, preserveOnInitFailure: true, forceReinitIfPreviouslyFailed: true, verbosity: 0 }
    const taken = await (await starting).installOpfsSAHPoolVfs(options)
    // A first start that was cut short has left fewer files than the database needs.
    await taken.reserveMinimumCapacity(options.initialCapacity)
    return taken
  } catch (error) {
    // The window before has yet to close them.
    if ((error as Error).name !== 'NoModificationAllowedError' || Date.now() > late) throw error
    await pause(50)
    return takeFiles(late)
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

async function openInMemory() {
  const sqlite = await starting
  return new Engine(sqlite, new sqlite.oo1.DB(':memory:'))
}

engine = 'locks' in navigator && 'storage' in navigator ? takeTurn() : openInMemory()
