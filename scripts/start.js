import { build } from './build.js'
import { stop } from './install.js'

try {
  await build()
  await import('../dist/backend/main.js')
} catch (error) {
  if (!error.syscall) throw error
  const port = error.port ?? ''
  stop(error.code === 'EADDRINUSE' ? `Port ${port} is in use. Another one: PORT=${port + 1} npm start` : `Velmora could not start: ${error.message}`)
}
