/*
 * Starts the app under bad conditions: damaged storage, a lost script, no network, old or unfit
 * copies in the cache, a hanging question, a link from outside. Each journey first brings the
 * phone into its state, then opens the app and checks which screen comes. Those about the service
 * worker set keepsCopy before the first opening and wait until the worker is ready before they
 * touch network or caches.
 */
import { expect } from 'vitest'
import { journey } from './journey'
import { typePin } from './phone'

journey('a phone that keeps nothing but rubbish starts as a new one', async app => {
  // Storage belongs to an origin, so the page must be on the app's own one to write there. The
  // manifest is on it and runs none of the app's code.
  await app.page.goto('/manifest.webmanifest')
  await app.page.evaluate(() => {
    // No valid JSON: a number with a brace behind it.
    for (const name of ['Lead', 'Velmora', 'Velmora_MCS']) localStorage.setItem(name, '1e300{')
  })
  await app.open()
  await app.sees('leem-se em dois minutos')
})

journey('a first start whose script got lost begins again by itself', async app => {
  // Only the first request for the script fails, so the second start can get it.
  await app.page.route('**/assets/index-*.js', script => script.abort(), { times: 1 })
  await app.open()
  await app.sees('leem-se em dois minutos')
  // The browser itself reports the script.
  app.faults.length = 0
})

journey('once opened, the app starts without a network too, and goes on when it is back', async app => {
  app.keepsCopy = true
  await app.openHome()
  // Without an active worker there would be nothing to start from offline. The empty step keeps
  // evaluate from handing back the registration itself.
  await app.page.evaluate(() => navigator.serviceWorker.ready.then(() => {}))
  await app.goOffline()
  // Where one stands, and at its own address.
  for (const start of [() => app.page.reload(), () => app.open()]) {
    await start()
    await app.sees('A app precisa de Internet para abrir')
  }
  // Switched while the phone is offline, so the app can learn of it only once the network is back.
  await app.arrange('switches', { IsVersionLocked: true })
  await app.goOffline(false)
  await app.sees('Há uma versão nova da app')
  // Whoever didn't want to try again, and whose browser leaves the window open, is here.
  await app.goOffline()
  await app.go('IncidentScreen', { IsWithoutConnection: true })
  await app.sees('Verifique se tem Internet')
  await app.goOffline(false)
  await app.sees('Há uma versão nova da app')
})

journey('a copy that comes with the headers of another version is left for later, and keeps no phone white', async app => {
  app.keepsCopy = true
  await app.page.goto('/manifest.webmanifest')
  // The first cache gets an entry for the start page, the second stays empty. That difference
  // decides below which of them remains.
  await app.page.evaluate(async () => {
    await (await caches.open('app-before')).put('/', new Response())
    await caches.open('app-between')
  })
  await app.openHome()
  await app.page.evaluate(() => navigator.serviceWorker.ready.then(() => {}))
  // The version that a visit began with stays beside the newest, and one in between that never came whole goes.
  await expect.poll(() => app.page.evaluate(() => caches.keys())).toEqual(['app-before', expect.any(String)])
  // Set on the context, since a route on the page doesn't catch what the service worker itself
  // requests. The changed policy names a script hash that doesn't belong to this page.
  await app.page.context().route('/', async page => {
    const response = await page.fetch()
    await page.fulfill({ response, headers: { ...response.headers(), 'content-security-policy': "script-src 'self' 'sha256-other'" } })
  })
  /** The phone hears of another copy, and takes it or doesn't. */
  const renew = () =>
    app.page.evaluate(async () => {
      // Another address makes the browser take it for a new worker and install it.
      const { installing: copy } = await navigator.serviceWorker.register('/offline.js?next')
      // Settles at the first state after installing: "installed" if the copy was taken,
      // "redundant" if it was turned down.
      return new Promise<string>(done => copy!.addEventListener('statechange', () => copy!.state !== 'installing' && done(copy!.state)))
    })
  expect(await renew()).toBe('redundant')
  await app.open()
  await app.sees('Introduza o seu PIN')
  await app.page.context().unroute('/')
  expect(await renew()).toBe('installed')
})

journey('a new version opens at once, also while the phone still keeps the old one', async app => {
  app.keepsCopy = true
  await app.openHome()
  await app.page.evaluate(async () => {
    await navigator.serviceWorker.ready
    // Spoils the start page in every cache, so an app that opened from there would show this text
    // and not ask for the PIN.
    for (const name of await caches.keys()) await (await caches.open(name)).put('/', new Response('the old version'))
  })
  await app.go('ForceApp_Update')
  await app.tap('Atualizar')
  await app.sees('Introduza o seu PIN')
})

journey('an app that is never closed begins another day with the version that has come meanwhile', async app => {
  app.keepsCopy = true
  await app.openHome()
  await app.sees('42,85 €')
  await app.page.evaluate(async () => {
    await navigator.serviceWorker.ready
    for (const name of await caches.keys()) await (await caches.open(name)).put('/', new Response('the new version'))
    // The true clock is kept and 86,400,000 ms are added to it, so time goes on running, one day
    // ahead.
    const now = Date.now
    Date.now = () => now() + 24 * 60 * 60 * 1000
    // The page that this begins ends the step here.
    setTimeout(() => document.dispatchEvent(new Event('visibilitychange')))
  })
  await app.sees('the new version')
})

journey('the PIN is typed while the start still asks, and is checked only where it comes first', async app => {
  await app.openHome()
  await app.sees('42,85 €')
  let checks = 0
  app.page.on('request', request => {
    if (request.url().endsWith('CheckPin')) checks++
  })
  const type = async () => {
    await typePin(app)
    await app.sees('4 de 4 algarismos')
  }
  // Each row says whether the version is locked, what the person does meanwhile, what must then
  // appear, and how often the PIN may be checked: once when the start lets it through, not at all
  // when the update comes first.
  for (const [IsVersionLocked, goOn, outcome, expected] of [
    [false, type, '42,85 €', 1],
    [true, type, 'Há uma versão nova da app', 0],
    [true, () => app.tap('Esqueceu-se do PIN?'), 'Há uma versão nova da app', 0],
  ] as const) {
    checks = 0
    await app.arrange('switches', { IsVersionLocked })
    let answer = () => {}
    const late = new Promise<void>(done => {
      answer = done
    })
    // Holds the answer back until answer() is called, so the typing surely happens while the start
    // is still waiting.
    await app.page.route('**/DataActionGetUserInformation', async call => {
      await late
      await call.continue()
    })
    await app.open()
    await goOn()
    answer()
    await app.sees(outcome)
    expect(checks).toBe(expected)
  }
})

journey(
  'one question of the start that hangs keeps nobody from the PIN, and once the network carries anything it goes on by itself',
  async app => {
    await app.openHome()
    await app.sees('42,85 €')
    // The handler does nothing, so this one request neither succeeds nor fails. Later ones pass.
    await app.page.route('**/DataActionGetUserInformation', () => {}, { times: 1 })
    await app.open()
    await typePin(app)
    await app.sees('42,85 €')

    await app.page.route('**/screenservices/**', call => call.abort())
    await app.open()
    await app.sees('Algo correu mal')
    // Nobody taps to try again; the PIN can only be given if the app recovers by itself.
    await app.page.unroute('**/screenservices/**')
    await app.givePin()
    await app.sees('42,85 €')
  },
)

journey('a phone that has lost all but its session starts as any other', async app => {
  await app.openHome()
  await app.sees('42,85 €')
  // Read before leaving, as about:blank has no origin of use here.
  const { origin } = new URL(app.page.url())
  await app.page.goto('about:blank')
  const tools = await app.page.context().newCDPSession(app.page)
  // Cookies aren't among the kinds cleared, so they outlive this.
  await tools.send('Storage.clearDataForOrigin', {
    origin,
    storageTypes: 'local_storage,indexeddb,file_systems,cache_storage,service_workers',
  })
  await app.open()
  await typePin(app)
  await app.sees('42,85 €')
})

journey('a link in an e-mail opens its screen in the browser, behind the PIN and once', async app => {
  await app.openHome()
  await app.sees('42,85 €')
  await app.page.goto('about:blank')
  await app.page.goto('/Velmora/Stores?from=mail')
  await app.givePin()
  await app.page.waitForURL('**/Stores')
  // The link has been used up by now: the same reload leads home and not back to the shops.
  await app.page.reload()
  await app.givePin()
  await app.page.waitForURL('**/HomePage')

  // Whoever has no time for it then finds home the next time.
  await app.page.goto('/Velmora/Stores')
  await app.sees('Introduza o seu PIN')
  await app.open()
  await app.givePin()
  await app.page.waitForURL('**/HomePage')
})
