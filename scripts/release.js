// Builds what goes live: the folder that it prints, and beside that the headers to serve it with.
import { writeFileSync } from 'node:fs'
import { build } from './build.js'
import { stop } from './install.js'

process.env.NODE_ENV = 'production'
const folder = await build().catch(({ message }) => stop(message))
const { appHeaders } = await import(`../${folder}/backend/headers.js`)
try {
  writeFileSync(`${folder}/headers.json`, JSON.stringify(appHeaders(`${folder}/app`), undefined, 2))
} catch (error) {
  stop(`The app can't go live: ${error.message}`)
}
console.log(`${folder}/app`)
