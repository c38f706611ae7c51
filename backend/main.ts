/*
 * Starts the back end: it sets the time zone, adds the development pages and the app to the
 * server, listens, and only then takes up the stored state. At the end it prints where to sign in
 * and with which cards, and it closes the server on a signal to stop.
 */
import { networkInterfaces } from 'node:os'
import { join } from 'node:path'
import { fileURLToPath } from 'node:url'
import { serveApp } from './runtime/app'
import { cardForm } from './development/cardForm'
import { pages } from './development/pages'
import { cardholders } from './programme/cardholders'
import { backEnd } from './server'
import { keepState } from './runtime/state'

// The programme's days begin and its games are played by the clock of its country, wherever this machine stands.
process.env.TZ ??= 'Europe/Lisbon'
const { PORT, VELMORA_HOST = 'localhost', VELMORA_FOLDER = '.velmora' } = process.env

const server = backEnd()
const app = fileURLToPath(new URL('../app', import.meta.url))
await cardForm(server)
await pages(server, app)
serveApp(server, app)
/**
 * The port is read back from the address in use, so PORT=0, which lets the system choose one,
 * still prints a port that works.
 */
const { port } = new URL(await server.listen({ host: VELMORA_HOST, port: Number(PORT || 8080) }))
// Only now: where the port is taken, that programme still runs.
keepState(join(VELMORA_FOLDER, 'state.json'), process.argv.includes('--fresh'))

const inNetwork = Object.values(networkInterfaces()).flatMap(places =>
  places!.filter(({ internal, family }) => !internal && family === 'IPv4'),
)
const hosts = VELMORA_HOST === '0.0.0.0' ? ['localhost', ...inNetwork.map(({ address }) => address)] : [VELMORA_HOST]
const [demo, newcomer] = cardholders.map(
  ({ PhoneNumber, Password, CardNumber }) => `mobile number ${PhoneNumber}, password ${Password} (card number ${CardNumber})`,
)
console.log(`
Velmora stands at ${hosts.map(host => `http://${host}:${port}`).join(' and ')}
Sign in with the demo card: ${demo}
Or with a card that is almost new: ${newcomer}
What the app logs: /hub. What the back end does: /development. On your own phone: docs/going-live.md
`)

for (const signal of ['SIGINT', 'SIGTERM'] as const) process.once(signal, () => void server.close())
