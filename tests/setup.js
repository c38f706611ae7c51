import { build } from '../scripts/build.js'
import { findChromium } from '../scripts/chromium.js'
import { findOtherBrowsers } from '../scripts/otherBrowsers.js'

/** A phone of the journeys lives for seconds: code that would be faster after minutes costs more than it brings. */
const quickly = '--js-flags=--no-opt --no-maglev --liftoff-only'

export default ({ provide }) =>
  Promise.all([build(), findChromium().then(async browser => [browser, await findOtherBrowsers()])]).then(
    ([build, [browser, others]]) => provide('journeys', { build, browser: { ...browser, args: [...browser.args, quickly] }, others }),
    ({ message }) => provide('journeys', { trouble: message }),
  )
