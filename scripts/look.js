// Pictures of every screen that the journeys look at, light and dark. Words after `--` choose journeys by file name.
import { mkdirSync } from 'node:fs'
import { startVitest } from 'vitest/node'

const folder = process.env.PICTURES = `${process.cwd()}/.velmora/pictures`
mkdirSync(folder, { recursive: true })
await startVitest('test', process.argv.slice(3), { watch: false, project: ['journeys'], reporters: ['minimal'] })
console.log(`Pictures: ${folder}`)
process.exit()
