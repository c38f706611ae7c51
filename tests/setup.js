import { build } from '../scripts/build.js'
import { findChromium } from '../scripts/chromium.js'

export default async function ({ provide }) {
  try {
    const [browser] = await Promise.all([findChromium(), build()])
    provide('browser', browser)
  } catch (error) {
    provide('browser', { missing: error.message })
  }
}
