// Gives the drawings their look in the dark. To run after a change: npm run pictures
import { readdirSync, readFileSync, writeFileSync } from 'node:fs'

const folder = 'public/art'

const partsOf = colour => colour.match(/\w\w/g).map(part => parseInt(part, 16))
const isLight = colour => partsOf(colour).reduce((sum, part, at) => sum + part * [0.21, 0.72, 0.07][at], 0) > 178

/** This share of a colour on the night's own. */
const inTheDark = (colour, share) =>
  `#${partsOf(colour)
    .map((part, at) => Math.round(share * part + (1 - share) * [31, 32, 32][at]))
    .map(part => part.toString(16).padStart(2, '0'))
    .join('')}`

/**
 * Things keep their colours; the light ground that they stand on and the disc behind them go dark. A picture follows the
 * colour scheme of the element that shows it, and where a browser knows none there, the address says it: `fish.svg#dark`.
 */
function styleOf(drawing, isRound) {
  const [, ground] = /^<svg[^>]*><path d="M-?\d+(?:[ -]-?\d+)?h\d+[vV]\d+[hH]-?\d+Z" fill="(#\w{6})"/.exec(drawing) ?? []
  if (!isRound && (!ground || !isLight(ground))) return ''
  const [, disc] = /<circle [^>]*fill="(#\w{6})"/.exec(drawing) ?? []
  const colours = []
  if (!disc || !isLight(disc)) colours.push([ground, inTheDark(ground, 0.34)])
  else {
    if (!isRound) colours.push([ground, inTheDark(disc, 0.16)])
    colours.push([disc, inTheDark(disc, 0.34)])
  }
  const rules = scope =>
    colours.flatMap(([light, dark]) =>
      ['fill', 'stroke']
        .filter(part => drawing.includes(`${part}="${light}"`))
        .map(part => `${scope}[${part}="${light}"]{${part}:${dark}}`),
    )
  return `<style>@media(prefers-color-scheme:dark){${rules('').join('')}}${rules(':target ').join('')}</style>`
}

/** What lies below these is no ground, but a meadow. */
const scenes = ['festival/map.svg']
/** These have a disc and no ground. */
const round = ['games/habit-invoice.svg', 'games/habit-mail.svg', 'help/archive.svg', 'purchases/search.svg']

for (const file of readdirSync(folder, { recursive: true }).filter(file => file.endsWith('.svg'))) {
  const drawing = readFileSync(`${folder}/${file}`, 'utf8')
  const plain = drawing.replace(/^(<svg[^>]*?)(?: id="dark")?><style>.*?<\/style>/s, '$1>')
  const style = scenes.includes(file) ? '' : styleOf(plain, round.includes(file))
  const written = style ? plain.replace(/^(<svg[^>]*)>/, `$1 id="dark">${style}`) : plain
  if (written !== drawing) writeFileSync(`${folder}/${file}`, written)
}
