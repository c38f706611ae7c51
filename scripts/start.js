/*
 * Builds the app and runs its back end from the folder that build() returns; a failed build or a
 * coded error, such as a taken port, ends in one message.
 */
import { build } from './build.js'
import { stop } from './install.js'

const folder = await build().catch(({ message }) => stop(message))
try {
  await import(`../${folder}/backend/main.js`)
} catch (error) {
  if (error.code === 'EADDRINUSE') stop(`Port ${error.port} is in use. Another one: PORT=${error.port + 1} npm start`)
  if (error.code) stop(`Velmora could not start: ${error.message}`)
  throw error
}
