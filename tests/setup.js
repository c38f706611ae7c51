import { build } from '../scripts/build.js'
import { findChromium } from '../scripts/chromium.js'

export default async function ({ provide }) {
  const [browser] = await Promise.all([findChromium().catch(({ message }) => ({ missing: message })), build()])
  provide('browser', browser)
  provide('pictures', process.env.PICTURES ?? '')
}
