// The build puts `version` and `files` (all that the app consists of) before these lines.

// A version is kept whole before it counts. The one before stays too: a visit that began with it goes on with it.
addEventListener('install', event => event.waitUntil((async () => {
  const cache = await caches.open(version)
  await cache.addAll(files.map(file => new Request(file, { cache: file.startsWith('/assets/') ? 'default' : 'no-cache' })))
  await skipWaiting()
})()))

addEventListener('activate', event => event.waitUntil((async () => {
  const versions = await caches.keys()
  await Promise.all(versions.slice(0, -2).map(old => caches.delete(old)))
  await clients.claim()
})()))

addEventListener('fetch', event => {
  const { request } = event
  const isStart = request.destination === 'document'
  if (isStart || files.includes(new URL(request.url).pathname) || request.url.startsWith(`${location.origin}/assets/`))
    event.respondWith(kept(isStart ? '/' : request).then(answer => answer ?? fetch(request)))
})

/** Every start takes the newest version; a file that only an older one has comes from there. */
const kept = async request => (await (await caches.open(version)).match(request)) ?? caches.match(request)
