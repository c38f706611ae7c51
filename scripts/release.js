// Builds what goes live: the folder that it prints, and beside that the headers to serve it with.
import { writeFileSync } from 'node:fs'
import { build } from './build.js'
import { stop } from './install.js'

process.env.NODE_ENV = 'production'
const headersOf = backEnd => import(`../${backEnd}/headers.js`)
try {
  const folder = await build(async backEnd => (await headersOf(backEnd)).checkSettings())
  const { appHeaders } = await headersOf(`${folder}/backend`)
  writeFileSync(`${folder}/headers.json`, JSON.stringify(appHeaders(`${folder}/app`), undefined, 2))
  console.log(`${folder}/app`)
} catch ({ message }) {
  stop(`The app can't go live: ${message}`)
}
