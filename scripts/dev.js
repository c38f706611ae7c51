// For daily work: the app with its back end behind it, both as they stand in the sources right now.
import { join } from 'node:path'
import { createServer } from 'vite'

const vite = await createServer({
  server: { host: process.env.VELMORA_HOST, port: Number(process.env.PORT ?? 5173) },
  plugins: [
    {
      name: 'back-end',
      configureServer: ({ middlewares }) =>
        void middlewares.use((request, reply, next) => {
          request.passOn = next
          backEnd().then(
            server => server.routing(request, reply),
            error => {
              hasFailed = true
              next(error)
            },
          )
        }),
    },
  ],
})

let source,
  running,
  hasFailed = false,
  isFresh = process.argv.includes('--fresh')

/** The back end, started again when its sources have changed. */
async function backEnd() {
  const { backEnd } = await vite.ssrLoadModule('/backend/server.ts')
  if (source !== backEnd) {
    source = backEnd
    running = restart(running)
  }
  return running
}

async function restart(before) {
  const last = await before?.catch(() => {})
  await last?.close()
  const { keepState } = await vite.ssrLoadModule('/backend/runtime/state.ts')
  keepState(join(process.env.VELMORA_FOLDER ?? '.velmora', 'state.json'), isFresh)
  isFresh = false
  const server = source()
  const { cardForm } = await vite.ssrLoadModule('/backend/development/cardForm/index.ts')
  await cardForm(server)
  const { pages } = await vite.ssrLoadModule('/backend/development/pages/index.ts')
  await pages(server, 'public')
  // What it doesn't answer is the app's.
  return server.setNotFoundHandler((request, reply) => void reply.hijack().request.raw.passOn()).ready()
}

// Its error stands over every open page until that asks again.
vite.watcher.on('change', () => {
  if (hasFailed) setTimeout(() => vite.ws.send({ type: 'full-reload' }), 100)
  hasFailed = false
})

await vite.listen()
vite.printUrls()
