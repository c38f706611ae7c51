import { createHash } from 'node:crypto'
import { readFileSync } from 'node:fs'
import { reachedOrigins } from '../../src/contracts/origins'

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
  const others = reachedOrigins()
  return Object.entries({
    'default-src': ["'self'"],
    'script-src': ["'self'", "'wasm-unsafe-eval'", ...scripts],
    'style-src': ["'self'", "'unsafe-inline'"],
    'img-src': ["'self'", 'data:', 'blob:', ...others],
    'media-src': ["'self'", 'blob:', ...others],
    'connect-src': ["'self'", 'data:', 'blob:', ...others],
    'worker-src': ["'self'", 'blob:'],
    // The card form leads to the page of each card's bank. A telephone number that is tapped in a frame would else leave it empty.
    'frame-src': ["'self'", 'https:', 'tel:', 'mailto:', ...(isLive() ? [] : [ownFrames])],
    'object-src': ["'none'"],
    'base-uri': ["'none'"],
    'form-action': ["'self'"],
    'frame-ancestors': ["'self'"],
  })
    .map(([what, places]) => `${what} ${places.join(' ')}`)
    .join('; ')
}

const isLive = () => process.env.NODE_ENV === 'production'

/** What the files of the built app in this folder are sent with, here and by whatever serves them once it is live. */
export function appHeaders(folder: string) {
  const always = {
    'Content-Security-Policy': contentPolicy(readFileSync(`${folder}/index.html`, 'utf8')),
    'X-Content-Type-Options': 'nosniff',
    'Referrer-Policy': 'same-origin',
    // A page that has opened the app can't put another one in its place.
    'Cross-Origin-Opener-Policy': 'same-origin',
    // Whoever has seen one page comes encrypted from then on, to the whole host.
    ...(isLive() && { 'Strict-Transport-Security': 'max-age=31536000' }),
  }
  return {
    // Built files carry the digest of their content in their names.
    '/assets/*': { 'Cache-Control': 'public, max-age=31536000, immutable', ...always },
    '/*': { 'Cache-Control': 'no-cache', ...always },
  }
}
