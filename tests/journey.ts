import { chromium, type Browser } from 'playwright-core'
import { afterAll, expect, inject, test } from 'vitest'
import { openApp, type App } from './app'

declare module 'vitest' {
  interface ProvidedContext {
    /** How to launch the browser that was found, or why there is none. */
    browser: { executablePath?: string; channel?: string; missing?: string }
  }
}

let browser: Promise<Browser> | undefined
afterAll(async () => (await browser)?.close())

/** A walk through the built app. It fails on any error that the page reports, too. */
export const journey = (name: string, walk: (app: App) => Promise<unknown>) => test(name, async () => {
  const { missing, ...place } = inject('browser')
  if (missing) throw new Error(missing)
  const app = await openApp(await (browser ??= chromium.launch(place)))
  try {
    await walk(app)
    expect(app.faults).toEqual([])
  } catch (error) {
    const picture = `.velmora/journeys/${name}.png`
    await app.page.screenshot({ path: picture })
    if (error instanceof Error) error.message = [error.message, ...app.faults, `The screen then: ${picture}`].join('\n')
    throw error
  } finally {
    await app.close()
  }
})
