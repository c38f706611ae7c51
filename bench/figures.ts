import type { App } from '../tests/app'
import { againstStill, isUsable, timeToOpen } from './measure'
import { syncAgainstInsert } from './sync'

interface Figure {
  unit: 'ratio' | 'ms' | 'KB'
  /** Gets the app as a fresh phone shows it, with the processor slowed four times. */
  measure(app: App): Promise<number>
}

export const figures: Record<string, Figure> = {
  /** From opening the app to the PIN screen, as on every day but the first. */
  start: {
    unit: 'ratio',
    async measure(app) {
      await app.openHome()
      return againstStill(app, () => timeToOpen(app.page))
    },
  },

  /** What that PIN screen needs of script, compressed, the database engine apart. */
  script: {
    unit: 'KB',
    async measure(app) {
      await app.openHome()
      const { page } = app
      // What the service worker hands out no longer tells its compressed size.
      await page.evaluate(async () => { await (await navigator.serviceWorker.ready).unregister() })
      await app.open()
      await page.waitForFunction(isUsable)
      const sizes = await page.evaluate(() => (performance.getEntriesByType('resource') as PerformanceResourceTiming[])
        .filter(({ name }) => name.endsWith('.js') && !name.includes('/database'))
        .map(({ encodedBodySize }) => encodedBodySize))
      return sizes.reduce((sum, size) => sum + size, 0) / 1000
    },
  },

  /** A first synchronisation of 5,000 coupons, 2,000 purchases and 1,500 stores, to a bare insert of the same rows. */
  sync: { unit: 'ratio', measure: syncAgainstInsert },
}
