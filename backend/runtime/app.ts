import { createHash } from 'node:crypto'
import { readFileSync } from 'node:fs'
import { join } from 'node:path'
import type { FastifyInstance } from 'fastify'
import sirv from 'sirv'
import { originsFor } from '../../src/contracts/origins'
import { switches } from '../development/switches'

/**
 * The card form and the other pages that start with the back end: each time they have other ports, and a phone keeps the app's page
 * with the policy that came with it.
 */
const ownFrames = 'http://localhost:*'

/** What the app's pages may load and run. The scripts that stand in the page itself are named by their digests. */
function contentPolicy(page: string) {
  const scripts = [...page.matchAll(/<script>(.*?)<\/script>/gs)].map(
    ([, script]) => `'sha256-${createHash('sha256').update(script!).digest('base64')}'`,
  )
  return Object.entries({
    'default-src': ["'self'"],
    'script-src': ["'self'", "'wasm-unsafe-eval'", ...scripts],
    'style-src': ["'self'", "'unsafe-inline'"],
    'img-src': ["'self'", 'data:', 'blob:', ...originsFor('picture')],
    'media-src': ["'self'", 'blob:', ...originsFor('video')],
    // Before a page is framed, the app asks whether somebody answers there.
    'connect-src': ["'self'", 'data:', 'blob:', ...originsFor('call'), ...originsFor('frame'), ownFrames],
    'worker-src': ["'self'", 'blob:'],
    'frame-src': ["'self'", ...originsFor('frame'), ownFrames],
    'object-src': ["'none'"],
    'base-uri': ["'none'"],
    'form-action': ["'self'"],
    'frame-ancestors': ["'self'"],
  })
    .map(([what, places]) => `${what} ${places.join(' ')}`)
    .join('; ')
}

/** Serves the built app. An address that is no file is a screen's, and gets the app's page. */
export function serveApp(server: FastifyInstance, folder: string) {
  const page = readFileSync(join(folder, 'index.html'), 'utf8')
  const policy = contentPolicy(page)
  const serve = sirv(folder, {
    single: true,
    brotli: true,
    gzip: true,
    etag: true,
    setHeaders(reply, path) {
      // Built files carry the digest of their content in their names.
      reply.setHeader('Cache-Control', path.startsWith('/assets/') ? 'public, max-age=31536000, immutable' : 'no-cache')
      reply.setHeader('Content-Security-Policy', policy)
      reply.setHeader('X-Content-Type-Options', 'nosniff')
      reply.setHeader('Referrer-Policy', 'same-origin')
      // A page that has opened the app can't put another one in its place.
      reply.setHeader('Cross-Origin-Opener-Policy', 'same-origin')
    },
  })
  server.setNotFoundHandler((request, reply) => {
    if (request.method !== 'GET' && request.method !== 'HEAD') return reply.code(404).send({ message: `Nobody answers ${request.url}` })
    // A phone with a wallet, for development: the shell's part of it runs before the page's own script.
    if (switches.HasWallet && request.headers['sec-fetch-dest'] === 'document')
      return reply
        .type('text/html')
        .headers({ 'cache-control': 'no-store', 'content-security-policy': policy })
        .send(page.replace('<head>', '<head><script src="/development/wallet.js"></script>'))
    reply.hijack()
    serve(request.raw, reply.raw, () => {
      reply.raw.writeHead(404).end()
    })
  })
}
