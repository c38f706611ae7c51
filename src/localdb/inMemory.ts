import init from '@sqlite.org/sqlite-wasm'
import { MessageChannel } from 'node:worker_threads'
import type { Answer, Request } from './connection'
import { Engine } from './engine'

/** The device database of the tests: the same engine, in Node, in memory, fresh for each test file. */
const { port1, port2 } = new MessageChannel()
const engine = init().then(({ oo1 }) => new Engine(new oo1.DB(':memory:')))

port2.on('message', async (request: Request) => {
  let answer: Answer
  try {
    if (request.tables?.length) (await engine).define(request.tables)
    answer = { id: request.id, results: (await engine).run(request) }
  } catch (error) {
    answer = { id: request.id, error: String(error) }
  }
  port2.postMessage(answer)
})
port2.unref()
globalThis.velmoraDatabase = port1 as unknown as MessagePort
