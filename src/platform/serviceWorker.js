// The build puts a line before these: `version`, `digests` of all that is fetched here, and that of the `pageScript`.

/** Only what belongs to this version counts, whoever answers on the way. Built files never change: the others come anew. */
const known = file =>
  new Request(file, { integrity: digests[file], priority: 'low', cache: file.startsWith('/assets/') ? 'default' : 'reload' })

// A version counts once it is here whole. The one before stays too: a visit that began with it goes on with it.
addEventListener('install', event =>
  event.waitUntil(
    (async () => {
      // The page is kept with its headers. Those of another version would keep it white: the phone then asks again at its next start.
      const page = await fetch(known('/'))
      const policy = page.headers.get('content-security-policy')
      if (policy && !policy.includes(pageScript)) throw new Error('The page came with the policy of another version')
      // Caches stand in the order in which they were made: one that comes again, after a way back to the version before, is the newest.
      await caches.delete(version)
      const cache = await caches.open(version)
      const parcels = ['js', 'svg'].map(type => `/assets/${version}.${type}`)
      for (const parcel of parcels) await unpack(parcel, cache)
      await cache.addAll(
        Object.keys(digests)
          .filter(file => file !== '/' && !parcels.includes(file))
          .map(known),
      )
      await cache.put('/', page)
      // Where the browser can, it takes these out of the cache itself and needn't start this worker first.
      await event.addRoutes?.([
        { condition: { urlPattern: '/' }, source: { cacheName: version } },
        { condition: { urlPattern: '/assets/*' }, source: 'cache' },
      ])
      await skipWaiting()
    })(),
  ),
)

/** All files of one type come as one, which has their headers. */
async function unpack(address, cache) {
  const answer = await fetch(known(address))
  const headers = new Headers(answer.headers)
  for (const name of ['content-encoding', 'content-length', 'etag']) headers.delete(name)
  for (const [file, text] of Object.entries(await answer.json())) await cache.put(file, new Response(text, { headers }))
}

addEventListener('activate', event =>
  event.waitUntil(
    (async () => {
      const copies = (await caches.keys()).filter(name => name.startsWith('app-'))
      // A newer one may be on its way already: it stands behind this one.
      const others = copies.slice(0, copies.indexOf(version))
      // One that a poor line never brought whole has no page: no visit began with it.
      const pages = await Promise.all(others.map(cacheName => caches.match('/', { cacheName })))
      const before = others[pages.findLastIndex(Boolean)]
      await Promise.all(others.filter(name => name !== before).map(old => caches.delete(old)))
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
