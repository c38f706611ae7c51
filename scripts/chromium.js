import { spawn } from 'node:child_process'
import { once } from 'node:events'
import { existsSync } from 'node:fs'
import { delimiter, join } from 'node:path'
import { chromium } from 'playwright-core'

/** The first one has no windows of its own, which nobody would see: a phone takes a third less work with it. */
const names = [
  'chromium-headless-shell',
  'chromium',
  'chromium-browser',
  'google-chrome',
  'google-chrome-stable',
  'chrome',
  'microsoft-edge',
  'microsoft-edge-stable',
]
export const onPath = name =>
  (process.env.PATH ?? '')
    .split(delimiter)
    .map(folder => join(folder, name))
    .filter(existsSync)

/** Starts a browser of the Chromium family that is there, or gives nothing. */
async function start() {
  const { CHROMIUM } = process.env
  // The test tool itself knows the usual places of Chrome and Edge, and of its own download.
  const places = CHROMIUM
    ? [{ executablePath: CHROMIUM }]
    : [...names.flatMap(onPath).map(executablePath => ({ executablePath })), { channel: 'chrome' }, { channel: 'msedge' }, {}]
  for (const place of places) {
    const browser = await chromium.launchServer({ ...place, timeout: 20_000 }).catch(() => undefined)
    if (browser) return { browser, place }
  }
}

/**
 * The address bar, which nobody sees, would open two pages of its own for each phone: twice the work of the app.
 * A process in reserve is never needed either. What is off already stays off.
 */
function withoutExtras(browser) {
  const off = browser.process().spawnargs.findLast(argument => argument.startsWith('--disable-features='))
  return [`${off ?? '--disable-features='},WebUIOmniboxPopup,WebUIOmniboxAimPopup,SpareRendererForSitePerProcess`]
}

async function run(command, ...given) {
  const program = spawn(command, given, { stdio: 'ignore', env: { ...process.env, DEBIAN_FRONTEND: 'noninteractive' } })
  const [status] = await once(program, 'close')
  return status === 0
}

/** Debian's packages need its own tool, and the right to use it. */
export const canInstall = process.getuid?.() === 0 && onPath('apt-get').length > 0
export async function installPackages(...names) {
  await run('apt-get', 'update')
  await run('apt-get', 'install', '-y', '--no-install-recommends', '-o', 'DPkg::Lock::Timeout=120', ...names)
}

/** How to launch a browser for the journeys. Where none is there, one gets installed. */
export async function findChromium() {
  let found = await start()
  if (!found && !process.env.CHROMIUM) {
    console.error('Installing a Chromium for the journeys ...')
    if (canInstall) await installPackages('chromium-headless-shell')
    found = await start()
    if (!found && (await run(process.execPath, 'node_modules/playwright-core/cli.js', 'install', 'chromium'))) found = await start()
  }
  if (!found) throw new Error('A browser is missing. Install Chromium, Chrome or Edge, or name yours: CHROMIUM=/path/to/chromium npm test')
  const { browser, place } = found
  await browser.close()
  return { ...place, args: withoutExtras(browser) }
}
