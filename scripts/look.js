// Pictures of every screen, light and dark. Words after `--` choose screens
// by name; `large` among them adds the smallest phone with doubled text.
import { mkdirSync } from 'node:fs'
import { startVitest } from 'vitest/node'

const folder = (process.env.PICTURES = `${process.cwd()}/.velmora/pictures`)
const names = process.argv.slice(3).filter(word => word !== 'large')
if (process.argv.includes('large')) process.env.LARGE = 'yes'
if (names.length) process.env.SCREENS = names.join(' ')
mkdirSync(folder, { recursive: true })
await startVitest('test', names.length ? ['tests/screens'] : [], { watch: false, project: ['journeys'], reporters: ['minimal'] })
console.log(`Pictures: ${folder}`)
process.exit()
