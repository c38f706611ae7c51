// The build puts two lines before these: `version`, and `files`, all that the app consists of, each with its digest.

// A version counts once it is here whole. The one before stays too: a visit that began with it goes on with it.
addEventListener('install', event =>
  event.waitUntil(
    (async () => {
      const cache = await caches.open(version)
      // One after the other, behind all that a screen asks for. What came before the app was closed needn't come again.
      // A network that answers with a page of its own would stay in the app for good, but for the digest.
      for (const [file, digest] of files)
        if (!(await cache.match(file)))
          await cache.add(
            new Request(file, {
              cache: file.startsWith('/assets/') ? 'default' : 'no-cache',
              priority: 'low',
              integrity: `sha256-${digest}`,
            }),
          )
      // Where the browser can, it takes these out of the cache itself and needn't start this worker first.
      await event.addRoutes?.([
        { condition: { urlPattern: '/' }, source: { cacheName: version } },
        { condition: { urlPattern: '/assets/*' }, source: 'cache' },
      ])
      await skipWaiting()
    })(),
  ),
)

addEventListener('activate', event =>
  event.waitUntil(
    (async () => {
      const versions = (await caches.keys()).filter(name => name.startsWith('app-'))
      await Promise.all(versions.slice(0, -2).map(old => caches.delete(old)))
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
