import { build } from './build.js'
import { stop } from './install.js'

try {
  await import(`../${await build()}/backend/main.js`)
} catch (error) {
  if (!error.code) throw error
  const port = error.port ?? ''
  stop(error.code === 'EADDRINUSE' ? `Port ${port} is in use. Another one: PORT=${port + 1} npm start` : `Velmora could not start: ${error.message}`)
}
