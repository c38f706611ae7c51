import { spawn } from 'node:child_process'
import { createPublicKey, publicEncrypt } from 'node:crypto'
import { once } from 'node:events'
import { mkdtemp, rm } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import axe from 'axe-core'
import type { BrowserContext, BrowserContextOptions, CDPSession, Locator, Page } from 'playwright-core'
import { demo } from '../backend/runtime/cardholder'
import { digest, newSecret } from '../backend/runtime/secrets'
import { SignIn } from '../src/contracts/endpoints/credentials'
import { GetPinKey, UpdatePin_ } from '../src/contracts/endpoints/app'
import { transport, type Endpoint } from '../src/runtime/endpoint'
import { misfits, stand } from './misfits'
import { hand, inReach, type Phone, typePin } from './phone'

/** The built back end on a free port, with a fresh programme. It serves the built app too. */
export async function startBackEnd(build: string) {
  const folder = await mkdtemp(join(tmpdir(), 'velmora-'))
  const server = spawn(process.execPath, [`${build}/backend/main.js`], { env: { ...process.env, PORT: '0', VELMORA_FOLDER: folder } })
  const exited = once(server, 'exit')
  const backEnd = {
    address: '',
    /** What the programme remembers stands there. */
    folder,
    /** What it printed, the codes of its e-mails among it. */
    printed: '',
    async stop() {
      server.kill()
      await exited
      await rm(folder, { recursive: true })
    },
  }
  server.stderr.pipe(process.stderr)
  await new Promise<void>((done, fail) => {
    server.on('exit', () => fail(new Error('The back end did not start.')))
    server.stdout.setEncoding('utf8').on('data', lines => {
      backEnd.printed += lines
      backEnd.address ||= /http:\S+/.exec(lines)?.[0] ?? ''
      if (backEnd.address) done()
    })
  })
  return backEnd
}

/** The app on a fresh phone, which `takePhone` makes of a browser. */
export async function openApp(build: string, takePhone: (phone: BrowserContextOptions) => Promise<BrowserContext>) {
  const backEnd = await startBackEnd(build)
  const phone = await takePhone({
    baseURL: backEnd.address,
    viewport: { width: 390, height: 844 },
    deviceScaleFactor: 2,
    hasTouch: true,
    isMobile: true,
    locale: 'pt-PT',
    timezoneId: 'Europe/Lisbon',
  })
  // A dozen phones may walk at once, each with a back end of its own: on a slow machine the first synchronisation takes half a minute.
  phone.setDefaultTimeout(40_000)
  return new App(await phone.newPage(), backEnd)
}

/** What a poor network takes from question to answer, in milliseconds. */
export const latency = 400

export class App implements Phone {
  /** What the page reported as an error. */
  readonly faults: string[] = []
  #isOffline = false

  constructor(
    readonly page: Page,
    readonly backEnd: Awaited<ReturnType<typeof startBackEnd>>,
  ) {
    page.on('pageerror', error => this.faults.push(error.stack ?? error.message))
    page.on('console', message => {
      if (message.type() !== 'error') return
      // The browser itself reports every call that failed; what the app makes of it is for the journey to see.
      const isCall =
        message.text().startsWith('Failed to load resource') &&
        (this.#isOffline || /ERR_INTERNET_DISCONNECTED/.test(message.text()) || message.location().url.includes('/screenservices/'))
      // The copy for offline use may have been on its way when the network went: the next page goes on with it.
      const isCopy = this.#isOffline && message.text() === 'An unknown error occurred when fetching the script.'
      if (!isCall && !isCopy) this.faults.push(`${message.text()} (${message.location().url})`)
    })
  }

  async close() {
    await this.page.context().close()
    await this.backEnd.stop()
  }

  /** Makes something happen at the back end, as its page /development can: `arrange('switches', { Failing: 'Balance' })`. */
  async arrange(what: string, data = {}) {
    const reply = await this.page.request.post(`/development/${what}`, { data })
    if (!reply.ok()) throw new Error(`${what}: ${await reply.text()}`)
    return reply.json()
  }

  /** Opens the app, as the next day would when it was open before. */
  async open() {
    await this.page.goto('/')
  }

  /** The phone gets the copy for offline use. Most walks do without: it is more work than a start. */
  keepsCopy = false

  /** Opens the app on a phone that has known the cardholder for a while, and gives the PIN 2580. */
  async openHome(person = demo) {
    if (!this.keepsCopy) await this.page.addInitScript(() => void Reflect.deleteProperty(Navigator.prototype, 'serviceWorker'))
    await this.page.goto('about:blank')
    await this.signIn(person)
    await this.open()
    await this.givePin()
  }

  /** The session is this cardholder's from now on, with the PIN 2580; the app doesn't know of it yet. */
  async signIn(person: typeof demo) {
    let mark: string | undefined
    const post = async (address: string, { headers, body }: RequestInit) => {
      const reply = await this.page.request.post(address, { headers: headers as Record<string, string>, data: body })
      mark = reply.headers()['x-csrftoken']
      return new Response(await reply.text(), { status: reply.status() })
    }
    // Several phones may sign in side by side.
    const call = <I, O>(endpoint: Endpoint<I, O>, inputs?: Partial<I>) => {
      transport.send = post
      return endpoint(inputs)
    }
    const CodeVerifier = newSecret()
    const form = { client_id: 'velmora-app', phone: person.PhoneNumber, password: person.Password, code_challenge: digest(CodeVerifier) }
    const identity = await post('/identity/sign-in', { headers: { 'content-type': 'application/json' }, body: JSON.stringify(form) })
    const { authorization_code: AuthorizationCode } = await identity.json()
    await call(SignIn, { AuthorizationCode, CodeVerifier })
    const { PinKey } = await call(GetPinKey)
    const key = createPublicKey({ key: Buffer.from(PinKey, 'base64'), format: 'der', type: 'spki' })
    const NewPinEncrypted = publicEncrypt({ key, oaepHash: 'sha256' }, Buffer.from(`${mark} 2580`)).toString('base64')
    await call(UpdatePin_, { NewPinEncrypted })
  }

  async givePin(question = 'Introduza o seu PIN') {
    await this.sees(question)
    await typePin(this)
  }

  readonly #hand = hand()

  /** Taps what is given, or the button, link or field of this name. */
  async tap(target: string | RegExp | Locator) {
    await this.#touch(target, control => control.tap())
  }

  /** A double tap. */
  async tapTwice(target: string | RegExp | Locator) {
    await this.#touch(target, control => control.dblclick())
  }

  #touch(target: string | RegExp | Locator, how: (control: Locator) => Promise<void>) {
    const control = typeof target === 'string' || target instanceof RegExp ? this.#named(target) : target
    return this.#hand(target, () => how(control.and(this.page.locator(inReach))))
  }

  /** A finger scrolls so many pixels down, or up if they are negative, as slowly as one reads. It begins on what is given. */
  async scroll(pixels: number, from?: Locator) {
    const times = Math.ceil(Math.abs(pixels) / 400)
    for (let time = 0; time < times; time++) await this.#push(pixels / times, from, 30, 100)
  }

  /** The finger lifts while it moves, and the browser scrolls on by itself. Nobody waits here until that ends. */
  flick(pixels = 400, from?: Locator) {
    return this.#push(pixels, from, 6)
  }

  #finger?: Promise<CDPSession>

  /** Reports a finger 60 times a second, as a phone does, whether the page keeps up or not. */
  async #push(pixels: number, from: Locator | undefined, steps: number, rest = 0) {
    const finger = await (this.#finger ??= this.page.context().newCDPSession(this.page))
    const { width, height } = this.page.viewportSize()!
    const touched = (await from?.boundingBox()) ?? { x: 0, y: height * (pixels > 0 ? 0.25 : -0.25), width, height }
    const x = touched.x + touched.width / 2,
      y = touched.y + touched.height / 2
    const start = Date.now()
    const sent: Promise<unknown>[] = []
    const report = async (type: string, time: number, ...touchPoints: object[]) => {
      await this.page.waitForTimeout(Math.max(0, start + time - Date.now()))
      sent.push(finger.send('Input.dispatchTouchEvent', { type, touchPoints, timestamp: (start + time) / 1000 } as never))
    }
    await report('touchStart', 0, { x, y })
    for (let step = 1; step <= steps; step++) await report('touchMove', (step * 1000) / 60, { x, y: y - (pixels * step) / steps })
    await report('touchEnd', (steps * 1000) / 60 + rest)
    await Promise.all(sent)
  }

  #named(name: string | RegExp) {
    const others = (['link', 'tab', 'checkbox', 'radio', 'switch', 'menuitem', 'textbox'] as const).map(role =>
      this.page.getByRole(role, { name }),
    )
    return others.reduce((either, other) => either.or(other), this.page.getByRole('button', { name }))
  }

  /** Waits until this text stands on the screen. One that is just being left doesn't count. */
  async sees(text: string | RegExp) {
    const there = this.page.locator(':not(#app > [aria-hidden="true"] *)')
    await this.page.getByText(text).and(there).filter({ visible: true }).first().waitFor()
  }

  /** The code at the till, which has sixteen digits. */
  async tillCode() {
    await this.sees('Mostre este código na caixa')
    const code = await this.page.getByRole('img', { name: /^\d( \d){15}$/ }).getAttribute('aria-label')
    return code!.replaceAll(' ', '')
  }

  fill(name: string, text: string) {
    return this.page.getByLabel(name).fill(text)
  }

  go(name: string, inputs = {}) {
    return this.run(([name, inputs]) => (globalThis as any).go(name, inputs, 'None'), [name, inputs] as const)
  }

  run<I, O>(work: (inputs: I) => O | Promise<O>, inputs: I) {
    return this.page.evaluate(work as (inputs: unknown) => O, inputs)
  }

  picture(path: string) {
    return this.page.screenshot({ path })
  }

  async pressBack() {
    await this.page.evaluate(() => history.back())
  }

  async goOffline(isOffline = true) {
    this.#isOffline = isOffline
    await this.page.context().setOffline(isOffline)
  }

  /** A slow processor; `network` adds a poor connection. */
  async slowDown(times = 4, network = false) {
    const tools = await this.page.context().newCDPSession(this.page)
    await tools.send('Emulation.setCPUThrottlingRate', { rate: times })
    if (network)
      await tools.send('Network.emulateNetworkConditions', {
        offline: false,
        latency,
        downloadThroughput: 50_000,
        uploadThroughput: 20_000,
      })
  }

  #stands() {
    return this.page.evaluate(stand).catch(() => {})
  }

  /** From now on this is the smallest phone, with text twice as large, and in English: in narrow places its words are the longer ones. */
  async enlarge() {
    await this.go('LanguagePicker')
    await this.tap('English')
    await this.page.setViewportSize({ width: 320, height: 640 })
    await this.page.evaluate(() => {
      document.documentElement.style.fontSize = '200%'
    })
  }

  /** On this screen nothing is cut, covered or wider than its place. */
  async fits(name: string) {
    await this.#stands()
    if (process.env.PICTURES) await this.page.screenshot({ path: join(process.env.PICTURES, `${name}-large.png`) })
    const found = await this.page.evaluate(misfits)
    if (found.length) throw new Error(`320 points, text at 200 %:\n${found.map(text => `  ${text}`).join('\n')}`)
  }

  /** Nobody is shut out of this screen, light or dark. `npm run look` keeps its pictures. */
  async look(name: string) {
    const { page } = this
    for (const theme of ['light', 'dark'] as const) {
      await page.emulateMedia({ colorScheme: theme })
      await page.waitForFunction(theme => document.documentElement.dataset.theme === theme, theme)
      await this.#stands()
      if (process.env.PICTURES) await page.screenshot({ path: join(process.env.PICTURES, `${name}-${theme}.png`) })
      if (!(await page.evaluate('window.axe !== undefined'))) await page.evaluate(axe.source)
      // The dark look changes colours only.
      const check = async () =>
        (
          (await page.evaluate(
            `axe.run({ resultTypes: ['violations']${theme === 'dark' ? `, runOnly: ['color-contrast']` : ''} })`,
          )) as axe.AxeResults
        ).violations
      let violations = await check()
      if (violations.length) {
        // An answer may have come in the middle: what it changed is looked at once it stands.
        await page.waitForTimeout(500)
        await this.#stands()
        violations = await check()
      }
      if (violations.length)
        throw new Error(
          violations.map(({ help, nodes }) => `${name}, ${theme}: ${help}\n${nodes.map(({ html }) => `  ${html}`).join('\n')}`).join('\n'),
        )
    }
    await page.emulateMedia({ colorScheme: null })
  }
}
