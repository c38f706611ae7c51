import init from '@sqlite.org/sqlite-wasm'
import { MessageChannel } from 'node:worker_threads'
import { Engine } from './engine'

/** The device database of the tests: the same engine, in Node, in memory, fresh for each test file. */
const { port1, port2 } = new MessageChannel()
export const engine = init().then(sqlite => new Engine(sqlite, new sqlite.oo1.DB(':memory:')))

port2.on('message', async request => {
  const { database } = await engine
  if (request !== 'empty') return port2.postMessage((await engine).answer(request))
  const tables = database.selectValues("select name from sqlite_schema where type = 'table' and name not like 'sqlite_%'") as string[]
  for (const table of tables) database.exec(`drop table "${table}"`)
})
port2.unref()
globalThis.velmoraDatabase = port1 as unknown as MessagePort
