// Pictures of every screen, light and dark. Words after `--` choose screens
// by name; `large` among them adds the smallest phone with doubled text, and
// others in small letters, such as `long photos`, are the content that /development names.
import { mkdirSync } from 'node:fs'
import { startVitest } from 'vitest/node'

const folder = (process.env.PICTURES = `${process.cwd()}/.velmora/pictures`)
const words = process.argv.slice(3)
const names = words.filter(word => /^[A-Z]/.test(word))
process.env.CONTENT = words.filter(word => !names.includes(word) && word !== 'large').join(' ')
if (words.includes('large')) process.env.LARGE = 'yes'
if (names.length) process.env.SCREENS = names.join(' ')
mkdirSync(folder, { recursive: true })
await startVitest('test', names.length ? ['tests/screens'] : [], { watch: false, project: ['journeys'], reporters: ['minimal'] })
console.log(`Pictures: ${folder}`)
process.exit()
