import { randomUUID } from 'node:crypto'
import type { FastifyInstance } from 'fastify'
import { GetMessageHub, HubMessage } from '../../src/contracts/endpoints/logs'
import page from './hub.html?raw'

/** What the app is told of this hub. */
export const messageHub = GetMessageHub.outputs({
  Address: '/hub',
  Token: randomUUID(),
  MessageTypes: [
    { Kind: 'Navigation', MessageType: 'navigation', Topic: 'usage' },
    { Kind: 'TransactionRating', MessageType: 'transaction-rating', Topic: 'ratings' },
    { Kind: 'AppRating', MessageType: 'app-rating', Topic: 'ratings' },
    { Kind: 'SplashDuration', MessageType: 'splash-duration', Topic: 'health' },
    { Kind: 'Push', MessageType: 'push', Topic: 'health' },
    { Kind: 'Message', MessageType: 'message', Topic: 'health' },
  ],
})

const isKnown = (type: string) => messageHub.MessageTypes.some(({ MessageType }) => MessageType === type)

function readMessage(body: unknown) {
  try {
    const message = HubMessage.read(body)
    return message.Id && isKnown(message.MessageType) ? { ...message, Message: JSON.parse(message.Message) } : undefined
  } catch {
    return undefined
  }
}

/** Plays the message hub and keeps its newest messages. In development, /hub is a page that shows them as they come. */
export async function hub(server: FastifyInstance) {
  const messages = new Map<string, { number: number }>()
  // Counts on from the clock, so that a page which saw an earlier run shows this one too.
  let number = Date.now()

  server.post(messageHub.Address, async (request, reply) => {
    if (request.headers.authorization !== `Bearer ${messageHub.Token}`) return reply.code(401).send()
    const message = readMessage(request.body)
    if (!message) return reply.code(400).send()
    if (!messages.has(message.Id)) messages.set(message.Id, { ...message, number: ++number })
    if (messages.size > 1000) messages.delete(messages.keys().next().value!)
    return reply.code(204).send()
  })

  if (process.env.NODE_ENV === 'production') return

  server.get(messageHub.Address, (_, reply) => reply.type('text/html').send(page))
  server.get<{ Querystring: { after: string } }>(`${messageHub.Address}/messages`, async request =>
    [...messages.values()].filter(({ number }) => number > +request.query.after),
  )
}
