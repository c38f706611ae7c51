import { existsSync } from 'node:fs'
import { canInstall, installPackages, onPath } from './chromium.js'

const library = `/usr/lib/${process.arch === 'arm64' ? 'aarch64' : 'x86_64'}-linux-gnu`

const look = () => {
  const [driver] = onPath('WebKitWebDriver')
  const [display] = onPath('Xvfb')
  const browser = ['webkit2gtk-4.1', 'webkitgtk-6.0'].map(version => `${library}/${version}/MiniBrowser`).find(existsSync)
  return {
    WebKit: driver && display && browser ? { driver, display, browser } : undefined,
    Firefox: ['firefox-esr', 'firefox'].flatMap(onPath)[0],
  }
}

/** What iPhones run, and Firefox. Where one is missing it gets installed; where that can't be done, the journeys leave it out. */
export async function findOtherBrowsers() {
  let found = look()
  const missing = () => Object.keys(found).filter(name => !found[name])
  if (missing().length && canInstall) {
    console.error(`Installing ${missing().join(' and ')} for the journeys ...`)
    await installPackages('webkit2gtk-driver', 'xvfb', 'firefox-esr')
    found = look()
  }
  if (missing().length) console.error(`Left out, since they aren’t installed: the journeys in ${missing().join(' and ')}.`)
  return found
}
