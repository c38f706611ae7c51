import { chromium, type Browser, type LaunchOptions } from 'playwright-core'
import { afterAll, inject, test } from 'vitest'
import { openApp, type App } from './app'

declare module 'vitest' {
  interface ProvidedContext {
    /** The folder of the built app, and how to launch the browser that was found. */
    journeys: { build: string; browser: LaunchOptions } | { trouble: string }
  }
}

let browser: Promise<Browser> | undefined
afterAll(async () => (await browser)?.close())

/** A walk through the built app. It fails on any error that the page reports, too. */
export const journey = (name: string, walk: (app: App) => Promise<unknown>, seconds = 120) =>
  test(
    name,
    async () => {
      const journeys = inject('journeys')
      if ('trouble' in journeys) throw new Error(journeys.trouble)
      const app = await openApp(journeys.build, async phone => (await (browser ??= chromium.launch(journeys.browser))).newContext(phone))
      try {
        await walk(app)
        // The browser reports a rejection that nobody handled only when its turn is over.
        await app.page.evaluate(() => new Promise(done => setTimeout(done)))
        if (app.faults.length) throw new Error('The page reported errors.')
      } catch (error) {
        const picture = `.velmora/journeys/${name}.png`
        await app.page.screenshot({ path: picture })
        if (error instanceof Error) error.message = [error.message, ...app.faults, `The screen then: ${picture}`].join('\n')
        throw error
      } finally {
        await app.close()
      }
    },
    seconds * 1000,
  )
