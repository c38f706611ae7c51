import { join } from 'node:path'
import { fileURLToPath } from 'node:url'
import { serveApp } from './app'
import { backEnd } from './server'
import { keepState } from './state'

const { PORT = '8080', VELMORA_FOLDER = '.velmora' } = process.env

const server = backEnd()
serveApp(server, fileURLToPath(new URL('../app', import.meta.url)))
const { port } = new URL(await server.listen({ port: Number(PORT) }))
// Only now: where the port is taken, that programme still runs.
keepState(join(VELMORA_FOLDER, 'state.json'), process.argv.includes('--fresh'))
console.log(`Velmora: http://localhost:${port}`)

for (const signal of ['SIGINT', 'SIGTERM'] as const) process.once(signal, () => void server.close())
