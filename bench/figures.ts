import { demo } from '../backend/runtime/cardholder'
import { latency, type App } from '../tests/app'
import { examples } from '../tests/screens'
import { screens } from '../src/app/screens'
import type { Examples } from '../src/runtime/router'
import {
  againstStill,
  forgetAll,
  lateFrames,
  median,
  openBare,
  sizeToOpen,
  timeOfBare,
  timeOfScreen,
  timeOfTap,
  timeToCode,
  timeToOpen,
  watchOpening,
} from './measure'
import { slowestQuery } from './query'
import { syncAgainstInsert } from './sync'

/** In the page: how many coupons were chosen before a tap. */
declare global {
  var chosen: number
}

interface Figure {
  unit: 'ratio' | 'ms' | 'KB'
  /** Gets the app as a fresh phone shows it, with the processor slowed four times. */
  measure(app: App): Promise<number>
}

/** The home page with all that it shows, and the app's copy on the phone. */
async function atHome(app: App) {
  await app.openHome()
  await app.sees('Escolhidos para si')
  await app.page.evaluate(() => navigator.serviceWorker.ready.then(() => {}))
  return app.page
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

  /** What each phone does only once: from the tap that signs in on a new one to the next screen, to a tap on a bare page. */
  signIn: {
    unit: 'ratio',
    async measure(app) {
      const { page } = app
      const bare = await openBare(app)
      const times: number[] = [],
        bareTimes: number[] = []
      for (let round = 0; round < 5; round++) {
        for (let tap = 0; tap < 5; tap++) bareTimes.push(await timeOfBare(bare))
        await forgetAll(page)
        await app.open()
        await app.tap('Aceitar e continuar')
        await app.fill('Telemóvel', demo.PhoneNumber)
        await app.fill('Palavra-passe', demo.Password)
        // Nobody types that faster.
        await page.waitForTimeout(4000)
        times.push(
          await timeOfTap(
            page,
            () => app.tap('Entrar'),
            () => location.pathname.endsWith('/Step1_UserName_V2'),
          ),
        )
      }
      if (process.env.ALL) console.error(times, median(bareTimes))
      return median(times) / median(bareTimes)
    },
  },

  /** What that PIN screen needs of script and styles, compressed, the database engine apart. */
  script: {
    unit: 'KB',
    async measure(app) {
      await app.openHome()
      // What the service worker hands out no longer tells its compressed size.
      await app.page.evaluate(async () => {
        await (await navigator.serviceWorker.ready).unregister()
      })
      return sizeToOpen(app.page)
    },
  },

  /** From the last digit of the PIN to the home page. */
  home: {
    unit: 'ratio',
    async measure(app) {
      await app.openHome()
      return againstStill(app, async () => {
        await app.open()
        for (const digit of '258') await app.tap(digit)
        return timeOfTap(
          app.page,
          () => app.tap('0'),
          () => location.pathname.endsWith('/HomePage'),
        )
      })
    },
  },

  /**
   * The slowest tap between home and the code at the till, until the next picture stands, to one on a bare page. What the back end has to
   * answer comes later.
   */
  tap: {
    unit: 'ratio',
    async measure(app) {
      const page = await atHome(app)
      const useCard = page.getByRole('button', { name: 'Usar cartão' })
      const sheet = page.locator('dialog[open]')
      const choice = {
        button: sheet.getByText('em pizzas frescas'),
        isThere: () => document.querySelectorAll('dialog[open] [aria-pressed=true]').length !== chosen,
      }
      const taps = [
        { button: useCard, isThere: () => document.querySelector('dialog[open]') !== null },
        choice,
        // Taken back: each round begins alike.
        choice,
        { button: sheet.getByRole('button', { name: 'Usar cartão' }), isThere: () => location.pathname.endsWith('/UseCardCode') },
      ]
      const bare = await openBare(app)
      const times = taps.map((): number[] => []),
        bareTimes: number[] = []
      for (let round = 0; round < 7; round++) {
        for (let tap = 0; tap < 5; tap++) bareTimes.push(await timeOfBare(bare))
        for (const [at, { button, isThere }] of taps.entries()) {
          await page.waitForTimeout(500)
          await page.evaluate(() => {
            chosen = document.querySelectorAll('dialog[open] [aria-pressed=true]').length
          })
          const { x, y, width, height } = (await button.boundingBox())!
          // A bare touch: what the test tool checks in the page at its own taps would count too.
          times[at]!.push(await timeOfTap(page, () => page.touchscreen.tap(x + width / 2, y + height / 2), isThere))
        }
        await app.sees('Válido por')
        await app.pressBack()
        await useCard.waitFor()
      }
      if (process.env.ALL) console.error(times.map(median), median(bareTimes))
      return Math.max(...times.map(median)) / median(bareTimes)
    },
  },

  /** In the basement of a shop, with a queue behind: from opening the app to the code at the till, in round trips of the network there. */
  queue: {
    unit: 'ratio',
    async measure(app) {
      const page = await atHome(app)
      await page.addInitScript(watchOpening)
      await app.slowDown(4, true)
      const times: number[] = []
      for (let round = 0; round < 7; round++) {
        times.push(await timeToCode(app))
        // What this time still asks for doesn't fill the line of the next one.
        await page.waitForTimeout(3000)
      }
      return median(times) / latency
    },
  },

  /** The slowest of all screens, from a tap to its first picture, to a tap on a bare page. */
  open: {
    unit: 'ratio',
    async measure(app) {
      const page = await atHome(app)
      const bare = await openBare(app)
      let slowest = { name: '', time: 0 }
      const bareTimes: number[] = []
      for (const [at, [name, load]] of Object.entries(screens).entries()) {
        const inputs = examples[name as keyof Examples] ?? {}
        // Some lead on by themselves.
        if (!load || examples[name as keyof Examples] === null) continue
        const times: number[] = []
        for (let round = 0; round < 3; round++) times.push(await timeOfScreen(page, name, inputs))
        const time = median(times)
        if (process.env.ALL) console.error(name, Math.round(time))
        if (time > slowest.time) slowest = { name, time }
        // The machine's speed changes within minutes.
        if (at % 10 === 0) bareTimes.push(await timeOfBare(bare))
      }
      console.error(`The slowest screen: ${slowest.name}`)
      return slowest.time / median(bareTimes)
    },
  },

  /** The share of late pictures while a game moves; of all games the worst. */
  frames: {
    unit: 'ratio',
    async measure(app) {
      const page = await atHome(app)
      const spin =
        (play: string, isForAdults = false) =>
        async () => {
          if (isForAdults) await app.tap('Sim, já fiz')
          const button = page.getByRole('button', { name: play, exact: true, disabled: false })
          await button.waitFor()
          await page.waitForTimeout(1000)
          await button.tap()
          return lateFrames(page)
        }
      const scratch = async () => {
        const card = page.getByRole('button', { name: 'Raspar o cartão', disabled: false })
        await card.waitFor()
        await page.waitForTimeout(1000)
        const { x, y, width, height } = (await card.boundingBox())!
        await page.mouse.move(x + 20, y + 20)
        await page.mouse.down()
        const share = lateFrames(page, 1500)
        for (let at = 1; at < 8; at++) await page.mouse.move(x + (at % 2 ? width - 20 : 20), y + (height * at) / 9, { steps: 20 })
        await page.mouse.up()
        return share
      }
      /** It goes straight on, over the edge and back. */
      const slither = async () => {
        await app.tap('Começar')
        await page.waitForTimeout(3500)
        return lateFrames(page, 4000)
      }
      const games = {
        Roulette: spin('Rodar'),
        SpinDaBottle: spin('Girar', true),
        SlotMachine_Play: spin('Jogar'),
        ScratchCard_GamePlay: scratch,
        Snake_Arena: slither,
      }
      let worst = 0
      for (const [name, play] of Object.entries(games)) {
        const shares: number[] = []
        for (let round = 0; round < 3; round++) {
          await app.arrange('plays')
          await page.evaluate(name => (globalThis as any).go(name, {}, 'None'), name)
          shares.push(await play())
        }
        if (process.env.ALL) console.error(name, shares)
        worst = Math.max(worst, median(shares))
      }
      return worst
    },
  },

  /** A first synchronisation of 5,000 coupons, 2,000 purchases and 1,500 stores, to a bare insert of the same rows. */
  sync: { unit: 'ratio', measure: syncAgainstInsert },

  /** The slowest of all queries that screens ask the phone, with the same rows. */
  query: { unit: 'ms', measure: slowestQuery },
}
