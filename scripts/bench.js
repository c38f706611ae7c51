// Prints one JSON line a figure. Words after `--` choose figures by name; with `beside=<commit>` each stands beside what it was then.
import { chromium } from 'playwright-core'
import { runnerImport } from 'vite'
import { build } from './build.js'
import { findChromium } from './chromium.js'
import { compare } from './beside.js'

const names = process.argv.slice(3)
const commit = names.find(name => name.startsWith('beside='))?.slice(7)
if (commit) {
  compare(
    commit,
    names.filter(name => !name.includes('=')),
  )
  process.exit()
}

const load = async file => (await runnerImport(file)).module
const [folder, place, { figures }, { openApp }] = await Promise.all([
  build(),
  findChromium(),
  load('./bench/figures.ts'),
  load('./tests/app.ts'),
])
for (const [name, { unit, measure }] of Object.entries(figures)) {
  if (names.length && !names.includes(name)) continue
  // With a profile on the disk the browser keeps compiled code between visits, as on a phone.
  const app = await openApp(folder, phone => chromium.launchPersistentContext('', { ...place, ...phone }))
  app.keepsCopy = true
  await app.open()
  await app.slowDown()
  console.log(JSON.stringify({ name, value: +(await measure(app)).toPrecision(3), unit }))
  await app.close()
}
process.exit()
