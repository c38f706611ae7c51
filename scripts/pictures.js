// Draws the app's picture in the sizes that phones ask for. To run after a change: npm run pictures
import { readFileSync } from 'node:fs'
import { chromium } from 'playwright-core'
import { findChromium } from './chromium.js'
import './drawings.js'
import './outline.js'

const rounded = readFileSync('public/art/velmora.svg', 'utf8')
// The phone cuts these into its own shape: colour up to the edge, the mark well inside.
const full = rounded
  .replace('viewBox="0 0 64 64"', 'viewBox="-6 -6 76 76"')
  .replace('<rect width="64" height="64" rx="20"', '<rect x="-7" y="-7" width="78" height="78"')

const browser = await chromium.launch(await findChromium())
for (const [file, size, picture] of [
  ['velmora-192', 192, rounded],
  ['velmora-512', 512, rounded],
  ['velmora-512-full', 512, full],
  ['velmora-180', 180, full],
  ['velmora-48', 48, rounded],
]) {
  const page = await browser.newPage({ viewport: { width: size, height: size } })
  await page.setContent(`<style>body { margin: 0 } svg { display: block }</style>${picture}`)
  await page.screenshot({ path: `public/art/${file}.png`, omitBackground: true })
}
await browser.close()
