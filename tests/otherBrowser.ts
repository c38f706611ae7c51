import { spawn } from 'node:child_process'
import { once } from 'node:events'
import { mkdtemp, readFile, rm, writeFile } from 'node:fs/promises'
import { connect, createServer, type AddressInfo } from 'node:net'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { setTimeout as pause } from 'node:timers/promises'

/** Where they were found. */
export interface Browsers {
  WebKit?: { driver: string; display: string; browser: string }
  Firefox?: string
}

/** What the standard for driving browsers has in common for all of them, as far as a walk needs it. */
export interface OtherBrowser {
  open(address: string): Promise<unknown>
  /** Runs a script whose last argument takes the result. */
  run(script: string, args: unknown[]): Promise<any>
  tap(element: string): Promise<unknown>
  /** The browser's own way back. */
  pressBack(): Promise<unknown>
  picture(): Promise<string>
  close(): Promise<void>
}

/** The browser's own process has ended, whatever the page was doing. */
export class BrowserCrash extends Error {}

/** Tries until it works, or time is up. */
export async function patiently<T>(work: () => Promise<T>, late = Date.now() + 40_000): Promise<T> {
  try {
    return await work()
  } catch (error) {
    if (error instanceof BrowserCrash || Date.now() > late) throw error
    await pause(50)
    return patiently(work, late)
  }
}

function start(command: string, args: string[], env = {}) {
  const program = spawn(command, args, {
    env: { ...process.env, TZ: 'Europe/Lisbon', ...env },
    stdio: ['ignore', 'ignore', 'ignore', 'pipe'],
  })
  const exited = once(program, 'exit')
  process.once('exit', () => program.kill())
  return {
    program,
    async stop() {
      program.kill()
      await exited
    },
  }
}

async function freePort() {
  const server = createServer().listen(0, '127.0.0.1')
  await once(server, 'listening')
  const { port } = server.address() as AddressInfo
  server.close()
  return port
}

/** The engine of every browser on an iPhone. It needs a display, which nobody sees. */
export async function openWebKit({ driver, display, browser }: NonNullable<Browsers['WebKit']>): Promise<OtherBrowser> {
  // It has the focus where its pointer lies, in the middle.
  const screen = start(display, ['-displayfd', '3', '-screen', '0', '447x844x24', '-nolisten', 'tcp'])
  const [number] = await once(screen.program.stdio[3]!, 'data')
  const port = await freePort()
  // Without a graphics card its newest way to the screen takes more work than the app.
  const env = { DISPLAY: `:${String(number).trim()}`, WEBKIT_DISABLE_DMABUF_RENDERER: '1' }
  const service = start(driver, [`--port=${port}`], env)
  async function send(method: string, path: string, body?: object) {
    const reply = await fetch(`http://127.0.0.1:${port}/session${path}`, { method, body: body && JSON.stringify(body) })
    const { value } = (await reply.json()) as { value: any }
    if (reply.ok) return value
    // A script gets half an answer then, and nothing else gets any.
    const isCrash = /parse script result|page crash|invalid session/.test(value.error + value.message)
    throw new (isCrash ? BrowserCrash : Error)(`${value.error}: ${value.message}`)
  }
  // With these an iPhone keeps files; a private window, as this one is, refuses them.
  const args = ['--automation', '--features=+StorageAPI,+FileSystem,+AccessHandle']
  const capabilities = { alwaysMatch: { 'webkitgtk:browserOptions': { binary: browser, args } } }
  const { sessionId } = await patiently(() => send('POST', '', { capabilities }))
  // It doesn't get narrower than 447.
  await send('POST', `/${sessionId}/window/rect`, { x: 0, y: 0, width: 390, height: 844 })
  const run = (script: string, args: unknown[]) => send('POST', `/${sessionId}/execute/async`, { script, args })
  return {
    open: url => send('POST', `/${sessionId}/url`, { url }),
    run,
    tap: element => send('POST', `/${sessionId}/element/${element}/click`, {}),
    pressBack: () => send('POST', `/${sessionId}/back`, {}),
    async picture() {
      // It takes the next one that is drawn: of a page that stands still there is none.
      await run('document.body.animate({ opacity: [1, 0.99] }, 2000); arguments[0]()', [])
      return send('GET', `/${sessionId}/screenshot`)
    },
    async close() {
      await send('DELETE', `/${sessionId}`).catch(() => {})
      await service.stop()
      await screen.stop()
    },
  }
}

/** Firefox takes the same commands over a socket. Each message begins with its length. */
export async function openFirefox(path: string): Promise<OtherBrowser> {
  const profile = await mkdtemp(join(tmpdir(), 'velmora-'))
  await writeFile(join(profile, 'user.js'), 'user_pref("marionette.port", 0);')
  const size = { MOZ_HEADLESS_WIDTH: '390', MOZ_HEADLESS_HEIGHT: '844' }
  const firefox = start(path, ['--headless', '--kiosk', '--marionette', '--no-remote', '--profile', profile], size)
  const port = await patiently(async () => {
    const port = Number(await readFile(join(profile, 'MarionetteActivePort'), 'utf8'))
    if (!port) throw new Error('The file is there before its number')
    return port
  })
  const socket = connect(port, '127.0.0.1')
  const answers = new Map<number, (answer: [error: { error: string; message: string } | null, result: any]) => void>()
  let received = Buffer.alloc(0)
  let commands = 0
  const greeted = new Promise(done => answers.set(0, done))
  socket.on('data', data => {
    received = Buffer.concat([received, data])
    for (;;) {
      const begin = received.indexOf(':') + 1
      const end = begin + Number(received.subarray(0, begin - 1))
      if (!begin || received.length < end) return
      const message = JSON.parse(String(received.subarray(begin, end)))
      received = received.subarray(end)
      const [, id, ...answer] = Array.isArray(message) ? message : [1, 0, null, null]
      answers.get(id)!(answer as never)
    }
  })
  await greeted
  async function send(command: string, inputs = {}) {
    const id = ++commands
    const message = JSON.stringify([0, id, command, inputs])
    socket.write(`${Buffer.byteLength(message)}:${message}`)
    const [error, result] = await new Promise<[any, any]>(done => answers.set(id, done))
    if (error) throw new Error(`${error.error}: ${error.message}`)
    return result?.value
  }
  await send('WebDriver:NewSession')
  return {
    open: url => send('WebDriver:Navigate', { url }),
    run: (script, args) => send('WebDriver:ExecuteAsyncScript', { script, args }),
    tap: id => send('WebDriver:ElementClick', { id }),
    pressBack: () => send('WebDriver:Back'),
    picture: () => send('WebDriver:TakeScreenshot', { full: false }),
    async close() {
      socket.destroy()
      await firefox.stop()
      await rm(profile, { recursive: true, force: true })
    },
  }
}
