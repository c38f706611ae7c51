import { readFileSync } from 'node:fs'
import { join } from 'node:path'
import type { FastifyInstance } from 'fastify'
import sirv from 'sirv'
import { switches } from '../development/switches'
import { appHeaders } from './headers'

/** Serves the built app. An address that is no file is a screen's, and gets the app's page. */
export function serveApp(server: FastifyInstance, folder: string) {
  const page = readFileSync(join(folder, 'index.html'), 'utf8')
  const headers = appHeaders(folder)
  const serve = sirv(folder, {
    single: true,
    brotli: true,
    gzip: true,
    etag: true,
    setHeaders(reply, path) {
      for (const header of Object.entries(headers[path.startsWith('/assets/') ? '/assets/*' : '/*'])) reply.setHeader(...header)
    },
  })
  server.setNotFoundHandler((request, reply) => {
    if (request.method !== 'GET' && request.method !== 'HEAD') return reply.code(404).send({ message: `Nobody answers ${request.url}` })
    // A phone with a wallet, for development: the shell's part of it runs before the page's own script.
    if (switches.HasWallet && request.headers['sec-fetch-dest'] === 'document')
      return reply
        .type('text/html')
        .headers({ ...headers['/*'], 'Cache-Control': 'no-store' })
        .send(page.replace('<head>', '<head><script src="/development/wallet.js"></script>'))
    reply.hijack()
    serve(request.raw, reply.raw, () => {
      reply.raw.writeHead(404).end()
    })
  })
}
