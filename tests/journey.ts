import { spawn } from 'node:child_process'
import { mkdtemp, rm } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import axe from 'axe-core'
import { chromium, type Browser, type Page } from 'playwright-core'
import { afterAll, expect, inject, test } from 'vitest'

declare module 'vitest' {
  interface ProvidedContext {
    /** How to launch the browser that was found, or why none was. */
    browser: { executablePath?: string; channel?: string; missing?: string }
    /** Where pictures go, when somebody wants to look at the screens. */
    pictures: string
  }
}

/** The app in a phone's hands, with a back end of its own. */
export class App {
  readonly faults: string[] = []
  #isOffline = false

  constructor(readonly page: Page) {
    page.on('pageerror', error => this.faults.push(error.stack ?? error.message))
    page.on('console', message => {
      if (message.type() !== 'error') return
      // The browser itself reports every call that failed; what the app makes of it is for the journey to see.
      const isCall = message.text().startsWith('Failed to load resource') && (this.#isOffline || message.location().url.includes('/screenservices/'))
      if (!isCall) this.faults.push(`${message.text()} (${message.location().url})`)
    })
  }

  /** Taps the button, link or field of this name. */
  async tap(name: string | RegExp) {
    const { page } = this
    const named = (['link', 'tab', 'checkbox', 'radio', 'switch', 'menuitem', 'textbox'] as const).map(role => page.getByRole(role, { name }))
    await named.reduce((either, other) => either.or(other), page.getByRole('button', { name })).click()
  }

  /** Waits until this text stands on the screen. */
  async sees(text: string | RegExp) {
    await this.page.getByText(text).filter({ visible: true }).first().waitFor()
  }

  async pressBack() {
    await this.page.evaluate(() => history.back())
  }

  async goOffline(isOffline = true) {
    this.#isOffline = isOffline
    await this.page.context().setOffline(isOffline)
  }

  /** A slow phone on a poor network. */
  async slowDown(times = 4) {
    const phone = await this.page.context().newCDPSession(this.page)
    await phone.send('Emulation.setCPUThrottlingRate', { rate: times })
    await phone.send('Network.emulateNetworkConditions', { offline: false, latency: 100 * times, downloadThroughput: 1e6 / times, uploadThroughput: 1e6 / times })
  }

  /** Closes the app and opens it again, as the next day would. */
  async reopen() {
    await this.page.goto('/')
  }

  /** Nobody is shut out of this screen, light or dark. `npm run look` keeps its pictures. */
  async look(name: string) {
    const { page } = this
    for (const theme of ['light', 'dark'] as const) {
      await page.emulateMedia({ colorScheme: theme })
      await page.waitForFunction(theme => document.documentElement.dataset.theme === theme, theme)
      await page.evaluate(() => Promise.all(document.getAnimations().filter(({ effect }) => effect?.getComputedTiming().endTime !== Infinity).map(({ finished }) => finished)))
      if (inject('pictures')) await page.screenshot({ path: join(inject('pictures'), `${name}-${theme}.png`) })
      await page.evaluate(axe.source)
      const { violations } = await page.evaluate(() => (window as any).axe.run()) as axe.AxeResults
      expect(violations.map(({ help, nodes }) => `${name}, ${theme}: ${help}: ${nodes.map(node => node.html).join(' ')}`)).toEqual([])
    }
    await page.emulateMedia({ colorScheme: null })
  }
}

async function startBackEnd() {
  const folder = await mkdtemp(join(tmpdir(), 'velmora-'))
  const server = spawn(process.execPath, ['dist/backend/main.js'], { env: { ...process.env, PORT: '0', VELMORA_FOLDER: folder } })
  server.stderr.pipe(process.stderr)
  for await (const lines of server.stdout.setEncoding('utf8').iterator({ destroyOnReturn: false })) {
    const address = /http:\S+/.exec(lines)?.[0]
    if (address) return { address, async stop() { server.kill(); await rm(folder, { recursive: true }) } }
  }
  throw new Error('The back end did not start')
}

let browser: Promise<Browser> | undefined
afterAll(async () => (await browser)?.close())

/** A walk through the built app, with a fresh phone and a fresh programme. It fails on any error that the page reports. */
export const journey = (name: string, walk: (app: App) => Promise<unknown>) => test(name, async () => {
  const { missing, ...place } = inject('browser')
  if (missing) throw new Error(missing)
  browser ??= chromium.launch(place)
  const [{ address, stop }, phone] = await Promise.all([startBackEnd(), browser])
  const context = await phone.newContext({
    baseURL: address, viewport: { width: 390, height: 844 }, deviceScaleFactor: 2, hasTouch: true, isMobile: true, locale: 'pt-PT', timezoneId: 'Europe/Lisbon',
  })
  context.setDefaultTimeout(10_000)
  const app = new App(await context.newPage())
  try {
    await app.reopen()
    await walk(app)
    expect(app.faults).toEqual([])
  } catch (error) {
    const picture = `.velmora/journeys/${name}.png`
    await app.page.screenshot({ path: picture })
    if (error instanceof Error) error.message = [error.message, ...app.faults, `The screen then: ${picture}`].join('\n')
    throw error
  } finally {
    await context.close()
    await stop()
  }
})
