import { build } from '../scripts/build.js'
import { findChromium } from '../scripts/chromium.js'

export default ({ provide }) =>
  Promise.all([build(), findChromium()]).then(
    ([build, browser]) => provide('journeys', { build, browser }),
    ({ message }) => provide('journeys', { trouble: message }),
  )
