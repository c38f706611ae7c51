import type { FastifyInstance, FastifyReply, FastifyRequest } from 'fastify'
import { boolean, record, text, type Of } from '../../src/runtime/record'
import type { Account } from '../runtime/cardholder'
import { kindsOfContent } from './content'
import page from './switches.html?raw'
import { gamesOf } from '../games/games'
import { state } from '../runtime/state'
import wallet from './wallet.js?raw'

const Switches = record({
  IsVersionLocked: boolean(),
  IsCodeRefused: boolean(),
  IsAccountBlocked: boolean(),
  /** The coupon store gives nothing for points. */
  IsExchangeRefused: boolean(),
  IsPaymentCardExpired: boolean(),
  IsPaymentServiceDown: boolean(),
  IsPaymentRefused: boolean(),
  /** The show is on in every stadium for which somebody has a place. */
  IsMatchDay: boolean(),
  /** The Christmas mission is on, whatever the day. */
  IsChristmas: boolean(),
  /** Phones show support what they hold, and fetch it anew. */
  IsSupportLooking: boolean(),
  HasWallet: boolean(),
  /** The offer of everybody's next top-up, such as "TOP5EURO"; empty for each their own. */
  TopUpLevel: text(),
  /** Endpoints and data sets, with blanks between: "GetUserAppEvents Balance". */
  Slow: text(),
  Failing: text(),
  /** Kinds of content, with blanks between: "long photos". */
  Content: text(),
  Features: text('VL_APP_QEN VL_APP_Communications VL_APP_CarouselNewVersion VL_MenuMore_Show_BVTLabs VL_APP_RetailMedia'),
})

/** What developers and tests make happen at /development. It ends with the run. */
export const switches: Of<typeof Switches> = Switches()

const isIn = (names: string, name: string) => names.split(/\s+/).includes(name)

/** Whether an endpoint or data set shall fail now. It answers late where it shall be slow. */
export async function fails(name: string): Promise<boolean> {
  if (isIn(switches.Slow, name)) await new Promise(done => setTimeout(done, 5000))
  return isIn(switches.Failing, name)
}

export const isFeatureOn = (name: string) => isIn(switches.Features, name)

const isThisMachine = (host: string) => /^(localhost|127\.0\.0\.1|\[::1\])(:\d+)?$/.test(host)
const isFromHere = (address = '') => /^(::ffff:)?127\.|^::1$/.test(address)

/** Most proxies name whom they ask for. One that doesn't, such as nginx by itself, speaks the HTTP of before. */
const isByProxy = ({ headers, raw }: FastifyRequest) =>
  raw.httpVersion === '1.0' || ['forwarded', 'x-forwarded-for', 'via'].some(name => name in headers)

/**
 * Another page in the developer's browser gives no orders here and reads nothing, however it writes the address, and also where its
 * own name has come to mean this machine. Nor does another machine, by a proxy here either. Whoever calls without a browser names no origin.
 */
export async function refuseForeignPages(request: FastifyRequest, reply: FastifyReply) {
  const { routeOptions, headers, host, socket } = request
  const { origin } = headers
  const isForDevelopers = process.env.NODE_ENV !== 'production' && /^\/(development|hub\/)/.test(routeOptions.url ?? '')
  if (
    isForDevelopers &&
    (!isFromHere(socket.remoteAddress) ||
      isByProxy(request) ||
      !isThisMachine(host) ||
      (origin && origin !== `http://${host}` && origin !== `https://${host}`))
  )
    return reply.code(403).send({ message: 'Another page asked' })
}

export async function development(server: FastifyInstance) {
  if (process.env.NODE_ENV === 'production') return

  server.get('/development', (_, reply) => reply.type('text/html').send(page.replace('{kinds}', kindsOfContent.join(', '))))
  server.get('/development/wallet.js', (_, reply) => reply.type('text/javascript').header('cache-control', 'no-store').send(wallet))
  server.get('/development/switches', async () => switches)

  /** Takes some or all of the switches. */
  server.post<{ Body: Partial<typeof switches> }>('/development/switches', async request =>
    Object.assign(switches, Switches.read({ ...switches, ...request.body })),
  )

  /** An order of the back office, which the app meets at its next start. */
  server.post<{ Params: { order: keyof Account['Orders'] } }>('/development/orders/:order', async ({ params }) => {
    for (const { Orders } of state.accounts) if (params.order in Orders) Orders[params.order] = true
    return {}
  })

  /** Every game can be played again today. */
  server.post('/development/plays', async () => {
    for (const account of state.accounts) gamesOf(account).Played = {}
    return {}
  })

  server.post('/development/end-sessions', async () => {
    state.sessions = {}
    return {}
  })
}
