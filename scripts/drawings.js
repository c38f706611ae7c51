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
function styleOf(drawing, isRound, night) {
  const [, ground] = /^<svg[^>]*><path d="M-?\d+(?:[ -]-?\d+)?[hH]\d+[vV]\d+[hH]-?\d+Z" fill="(#\w{6})"/.exec(drawing) ?? []
  if (!isRound && !night && (!ground || !isLight(ground))) return ''
  const [, disc] = /<circle [^>]*fill="(#\w{6})"/.exec(drawing) ?? []
  const colours = {}
  if (!disc || !isLight(disc)) colours[ground] = inTheDark(ground, 0.34)
  else {
    if (!isRound) colours[ground] = inTheDark(disc, 0.16)
    colours[disc] = inTheDark(disc, 0.34)
  }
  const rules = scope =>
    Object.entries({ ...colours, ...night }).flatMap(([light, dark]) =>
      ['fill', 'stroke']
        .filter(part => drawing.includes(`${part}="${light}"`))
        .map(part => `${scope}[${part}="${light}"]{${part}:${dark}}`),
    )
  return `<style>@media(prefers-color-scheme:dark){${rules('').join('')}}${rules(':target ').join('')}</style>`
}

/** On the treasure map it is always day. */
const days = ['festival/map.svg']
/** The colours at night of scenes, which have more than a ground and a disc: hills, roads, tables. Named by how their files begin. */
const meadow = { '#C3E3ED': '#27434d', '#8CCB7E': '#2f5f52', '#5FB06A': '#244b42', '#DDF0E4': '#4d7a68', '#FDE3DF': '#7d5654' }
const nights = {
  'games/tree-finish': meadow,
  'games/tree-tour': meadow,
  'health/card': { '#8FC9D5': '#3f5b62', '#DDF1F5': '#4f6f77' },
  letter: { '#51AAAF': '#2a4547', '#6BBCC0': '#3a6063' },
  'parking/': { '#8FA3B8': '#465160' },
  'subscriptions/newspaper': { '#DCCBB2': '#57524a' },
}
/** These have a disc and no ground. */
const round = ['games/habit.svg', 'games/habit-invoice.svg', 'games/habit-mail.svg', 'help/archive.svg', 'purchases/search.svg']

for (const file of readdirSync(folder, { recursive: true }).filter(file => file.endsWith('.svg'))) {
  const drawing = readFileSync(`${folder}/${file}`, 'utf8')
  const plain = drawing.replace(/^(<svg[^>]*?)(?: id="dark")?><style>.*?<\/style>/s, '$1>')
  const [, night] = Object.entries(nights).find(([start]) => file.startsWith(start)) ?? []
  const style = days.includes(file) ? '' : styleOf(plain, round.includes(file), night)
  const written = style ? plain.replace(/^(<svg[^>]*)>/, `$1 id="dark">${style}`) : plain
  if (written !== drawing) writeFileSync(`${folder}/${file}`, written)
}
