// Describes every call that the app makes, for whoever writes a back end in another language.
import { writeFileSync } from 'node:fs'
import { createServer } from 'vite'

const vite = await createServer({ server: { middlewareMode: true }, appType: 'custom', logLevel: 'error' })
const { openApi } = await vite.ssrLoadModule('/backend/runtime/openApi.ts')
writeFileSync('openapi.json', JSON.stringify(openApi(), undefined, 1))
console.log('openapi.json')
await vite.close()
