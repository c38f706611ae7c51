import { chromium, type Browser, type LaunchOptions } from 'playwright-core'
import { inject, test } from 'vitest'
import { openApp } from './app'
import { BrowserCrash, type Browsers } from './otherBrowser'
import type { Phone } from './phone'

interface Journeys {
  /** The folder of the built app. */
  build: string
  /** How to launch the Chromium that was found. */
  browser: LaunchOptions
  others: Browsers
}

declare module 'vitest' {
  interface ProvidedContext {
    journeys: Journeys | { trouble: string }
  }
}

/** Walks through the built app on a fresh phone. It fails on any error that the page reports, too. */
async function take<P extends Phone>(name: string, takePhone: (journeys: Journeys) => Promise<P>, walk: (phone: P) => Promise<unknown>) {
  const journeys = inject('journeys')
  if ('trouble' in journeys) throw new Error(journeys.trouble)
  const phone = await takePhone(journeys)
  try {
    await walk(phone)
    // The browser reports a rejection that nobody handled only when its turn is over.
    await phone.run(() => new Promise<void>(done => setTimeout(done)), undefined)
    if (phone.faults.length) throw new Error('The page reported errors.')
  } catch (error) {
    const picture = `.velmora/journeys/${name}.png`
    // A page that can't be drawn any more doesn't hide what went wrong.
    await phone.picture(picture).catch(() => {})
    if (error instanceof Error) error.message = [error.message, ...phone.faults, `The screen then: ${picture}`].join('\n')
    throw error
  } finally {
    await phone.close()
  }
}

/** What hangs ends by the patience of a single step; the whole may take long where a dozen phones share a slow machine. */
export const journeyOn =
  <P extends Phone>(takePhone: (journeys: Journeys) => Promise<P>) =>
  (name: string, walk: (phone: P) => Promise<unknown>, seconds = 240) =>
    test(
      name,
      () =>
        take(name, takePhone, walk).catch(error => {
          if (!(error instanceof BrowserCrash)) throw error
          // WebKit’s interpreter does so now and then. Where the page is the cause, it does it again.
          console.warn(`The browser crashed, and the walk begins anew: ${name}`)
          return take(name, takePhone, walk)
        }),
      seconds * 1000,
    )

/** One for all files that this process runs. It ends with it. */
let running: Promise<Browser> | undefined

/** On a phone that shows no movement: drawing it would be a third of the work. The till, home and the other browsers have it. */
export const journey = journeyOn(({ build, browser }) =>
  openApp(build, async phone => (await (running ??= chromium.launch(browser))).newContext({ ...phone, reducedMotion: 'reduce' })),
)
