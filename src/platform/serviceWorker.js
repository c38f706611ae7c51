// The build puts two lines before these: `version`, and `parcels`, in which all comes that the app consists of: the address and the
// digest of each, and the names and sizes of its files.

// A version counts once it is here whole. The one before stays too: a visit that began with it goes on with it.
addEventListener('install', event =>
  event.waitUntil(
    (async () => {
      const cache = await caches.open(version)
      // One after the other, behind all that a screen asks for. What came before the app was closed needn't come again.
      for (const parcel of parcels) if (!(await cache.match(parcel.at(-1).at(-1)[0]))) await unpack(parcel, cache)
      // Where the browser can, it takes these out of the cache itself and needn't start this worker first.
      await event.addRoutes?.([
        { condition: { urlPattern: '/' }, source: { cacheName: version } },
        { condition: { urlPattern: '/assets/*' }, source: 'cache' },
      ])
      await skipWaiting()
    })(),
  ),
)

/** The last file goes in last: where it is, the others are too. */
async function unpack([address, digest, files], cache) {
  // A network that answers with a page of its own would stay in the app for good, but for the digest.
  const answer = await fetch(address, {
    cache: address.startsWith('/assets/') ? 'default' : 'no-cache',
    priority: 'low',
    integrity: `sha256-${digest}`,
  })
  const headers = new Headers(answer.headers)
  for (const name of ['content-encoding', 'content-length', 'etag']) headers.delete(name)
  const content = await answer.arrayBuffer()
  let end = 0
  for (const [file, size] of files) await cache.put(file, new Response(content.slice(end, (end += size)), { headers }))
}

addEventListener('activate', event =>
  event.waitUntil(
    (async () => {
      const versions = (await caches.keys()).filter(name => name.startsWith('app-'))
      const older = versions.slice(0, versions.indexOf(version))
      // One that a poor line never brought whole has no page: no visit began with it.
      const pages = await Promise.all(older.map(cacheName => caches.match('/', { cacheName })))
      const before = older[pages.findLastIndex(Boolean)]
      await Promise.all(older.filter(name => name !== before).map(old => caches.delete(old)))
      await clients.claim()
    })(),
  ),
)

addEventListener('fetch', event => {
  const { request } = event
  if (request.method === 'GET' && request.url.startsWith(`${location.origin}/`)) event.respondWith(answer(request))
})

/** Every visit starts with the newest page; files that only the version before has come from there. */
async function answer(request) {
  const newest = await caches.open(version)
  const isScreen = request.mode === 'navigate' && /^\/(Velmora\/|$)/.test(new URL(request.url).pathname)
  const wanted = isScreen ? '/' : request
  return (await newest.match(wanted)) ?? (await caches.match(wanted)) ?? fetch(request)
}
