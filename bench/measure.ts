import { createServer } from 'node:http'
import type { AddressInfo } from 'node:net'
import type { Page } from 'playwright-core'
import { App } from '../tests/app'

/** Runs in the page: a screen other than the splash stands there, with something to tap. */
const isUsable = () =>
  !location.pathname.endsWith('/Splash') && document.querySelector('#app :is(button:enabled, input:enabled, a[href])') !== null

/**
 * Runs in the page: tells the time at which the picture with this in it has been painted. It looks only when the page
 * has changed: to look at each frame would ask for frames, and those hold up the work that is being measured.
 */
const painted = (isThere: () => boolean) =>
  new Promise<number>(done => {
    const changes = new MutationObserver(() => {
      if (!isThere()) return
      changes.disconnect()
      // The next thing after the frame: answers that wait for their turn are drawn into a later picture.
      requestAnimationFrame(() => scheduler.postTask(() => done(performance.now()), { priority: 'user-blocking' }))
    })
    changes.observe(document, { subtree: true, childList: true, attributes: true })
  })

const watch = (isThere: () => boolean) => `(${painted})(${isThere})`

/** Runs in the page: kilobytes of script, styles among it, that had come when the first screen was there. */
const scriptSize = (isThere: () => boolean) =>
  new Promise<number>(done => {
    const changes = new MutationObserver(() => {
      if (!isThere()) return
      changes.disconnect()
      const files = performance.getEntriesByType('resource') as PerformanceResourceTiming[]
      done(
        files.reduce(
          (sum, { name, encodedBodySize }) =>
            /\.(js|css)$/.test(name) && !name.includes('/database') ? sum + encodedBodySize / 1000 : sum,
          0,
        ),
      )
    })
    changes.observe(document, { subtree: true, childList: true })
  })

/** The size of what the app's first screen needs, as it comes over the network. */
export async function sizeToOpen(page: Page) {
  await page.addInitScript(`size = (${scriptSize})(${isUsable})`)
  await page.goto('/')
  return page.evaluate<number>('size')
}

/** For each page that opens: tells `timeToOpen` when its first screen can be used. */
export const watchOpening = `opened = ${watch(isUsable)}`

/** Milliseconds from opening an address to a screen that can be used. */
export async function timeToOpen(page: Page, address = '/') {
  await page.goto(address)
  return page.evaluate<number>('opened')
}

/** Milliseconds from a tap until the picture with this in it stands. */
export async function timeOfTap(page: Page, tap: () => Promise<void>, isThere: () => boolean) {
  const stands = page.evaluate<number>(watch(isThere))
  const tapped = page.evaluate(
    () => new Promise<number>(done => addEventListener('pointerdown', event => done(event.timeStamp), { capture: true, once: true })),
  )
  // When this comes back, the page is listening.
  await page.evaluate(() => {})
  await tap()
  return (await stands) - (await tapped)
}

/**
 * From opening the app to the code at the till, past the choice of coupons: the
 * milliseconds in which the cardholder waits for the app, and not it for them.
 */
export async function timeToCode(app: App) {
  const { page } = app,
    sheet = page.locator('dialog[open]')
  const opening = await timeToOpen(page)
  for (const digit of '258') {
    await page.waitForTimeout(250)
    await app.tap(digit)
  }
  await page.waitForTimeout(250)
  const pin = await timeOfTap(
    page,
    () => app.tap('0'),
    () => location.pathname.endsWith('/HomePage'),
  )
  const choice = await timeOfTap(
    page,
    () => app.tap(/^Usar cartão/),
    () => document.querySelector('dialog[open] [aria-pressed]') !== null,
  )
  await page.waitForTimeout(350)
  const code = await timeOfTap(
    page,
    () => sheet.getByRole('button', { name: 'Usar cartão' }).tap(),
    () => document.querySelector('[alt="Código de barras"]') !== null,
  )
  if (process.env.ALL) console.error({ opening, pin, choice, code })
  return opening + pin + choice + code
}

/** The phone knows nothing of the app any more, but for compiled code. */
export async function forgetAll(page: Page) {
  const { origin } = new URL(page.url())
  await page.goto('about:blank')
  const tools = await page.context().newCDPSession(page)
  await tools.send('Storage.clearDataForOrigin', { origin, storageTypes: 'all' })
}

/** In the page: the screen that is being opened. */
declare global {
  var opening: string
}

/** Milliseconds from the step that a tap on home, on the way to this screen, takes until its picture stands. */
export async function timeOfScreen(page: Page, name: string, inputs: object) {
  await page.evaluate(() => (globalThis as any).go('HomePage', {}, 'None'))
  await page.waitForTimeout(600)
  await page.evaluate(name => {
    opening = name
  }, name)
  const stands = page.evaluate<number>(watch(() => location.pathname === `/Velmora/${opening}`))
  const tapped = await page.evaluate(
    ([name, inputs]) => {
      const now = performance.now()
      void (globalThis as any).go(name, inputs)
      return now
    },
    [name, inputs] as const,
  )
  return (await stands) - tapped
}

/** A page beside the app, as slow as that: nothing that the app does changes how fast it is. */
export async function openBare({ page, backEnd }: App) {
  const bare = new App(await page.context().newPage(), backEnd)
  await bare.slowDown()
  return bare.page
}

/** Milliseconds from a tap there until it has given 300 rows of text: so much work takes longer where and when the machine is slower. */
export async function timeOfBare(bare: Page) {
  await bare.evaluate(() => {
    document.body.innerHTML = ''
    onclick = () => {
      document.body.innerHTML = '<p>Português</p>'.repeat(300)
    }
  })
  return timeOfTap(
    bare,
    () => bare.touchscreen.tap(100, 100),
    () => document.querySelector('p') !== null,
  )
}

/** The share of pictures that come later than 17 ms after the one before: for as long as something moves, or for so long. */
export const lateFrames = (page: Page, milliseconds?: number) =>
  page.evaluate(
    milliseconds =>
      new Promise<number>(done => {
        const end = milliseconds && performance.now() + milliseconds
        let frames = 0,
          late = 0,
          last = 0
        const count = (now: number) => {
          if (last) frames++
          // The clock of the frames is exact to a tenth.
          if (last && now - last > 17.1) late++
          last = now
          if (end ? now < end : document.getAnimations().some(({ playState }) => playState === 'running')) requestAnimationFrame(count)
          else done(late / frames)
        }
        requestAnimationFrame(count)
      }),
    milliseconds,
  )

/** Serves what the page shows now as a bare page: the same picture, no script. */
async function serveStill(page: Page) {
  const html = await page.evaluate(() => {
    const copy = document.documentElement.cloneNode(true) as Element
    copy.querySelectorAll('script, style, [rel=stylesheet], [rel=modulepreload]').forEach(element => element.remove())
    const style = document.createElement('style')
    style.textContent = [...document.styleSheets]
      .flatMap(sheet => [...sheet.cssRules])
      .map(rule => rule.cssText)
      .join('\n')
    copy.querySelector('head')!.append(style)
    return `<!doctype html>${copy.outerHTML}`
  })
  const { origin } = new URL(page.url())
  const server = createServer(async ({ url }, reply) => {
    if (url === '/') return reply.setHeader('content-type', 'text/html; charset=utf-8').end(html)
    reply.setHeader('cache-control', 'max-age=3600').end(Buffer.from(await (await fetch(origin + url)).arrayBuffer()))
  })
  await new Promise<void>(done => server.listen(0, done))
  return { address: `http://localhost:${(server.address() as AddressInfo).port}/`, close: () => server.close() }
}

export const median = (values: number[]) => values.toSorted((a, b) => a - b)[values.length >> 1]!

/** How much longer the app takes to a picture than a bare page that shows the same one, both seen before. */
export async function againstStill({ page }: App, time: () => Promise<number>) {
  await page.addInitScript(watchOpening)
  await page.evaluate(() => navigator.serviceWorker.ready.then(() => {}))
  await time()
  const still = await serveStill(page)
  const times: number[] = [],
    stillTimes: number[] = []
  for (let round = 0; round < 9; round++) {
    times.push(await time())
    stillTimes.push(await timeToOpen(page, still.address))
  }
  still.close()
  return median(times) / median(stillTimes)
}
