import { build } from '../scripts/build.js'
import { findChromium } from '../scripts/chromium.js'
import { findOtherBrowsers } from '../scripts/otherBrowsers.js'

export default ({ provide }) =>
  Promise.all([build(), findChromium()]).then(
    ([build, browser]) => provide('journeys', { build, browser, others: findOtherBrowsers() }),
    ({ message }) => provide('journeys', { trouble: message }),
  )
