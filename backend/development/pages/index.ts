import fastify, { type FastifyInstance, type FastifyReply } from 'fastify'
import sirv from 'sirv'
import { Misfit, type Of, record, text } from '../../../src/runtime/record'
import type { Caller, Visitor } from '../../runtime/sessions'
import { digest, newSecret } from '../../runtime/secrets'
import contact from './contact.html?raw'
import mine from './mine.html?raw'
import styleIn, { themeOf } from './style'
import { challenges, year } from './mine'
import shop from './shop.html?raw'

let origin: string | undefined

/** The page of another service, in the caller's language and theme; none while they aren't running. */
export const pageOf = (place: string, { say, theme }: Pick<Visitor, 'say' | 'theme'>) =>
  origin && `${origin}/${place}?lang=${say('pt', 'en')}&theme=${theme}`

const open = new Map<string, Caller>()

/** The same for a page about one cardholder: whoever has its address sees it, for half an hour and no longer than the app is open. */
export function ownPageOf(place: 'desafios' | 'o-seu-ano', caller: Caller) {
  const secret = newSecret()
  open.set(digest(secret), caller)
  setTimeout(() => open.delete(digest(secret)), 30 * 60_000).unref()
  return origin && `${pageOf(place, caller)}&secret=${secret}`
}

const Writer = record({ nome: text(), email: text(), telemovel: text(), infoDiag: text() })
type Writer = Of<typeof Writer>

const writers = new Map<string, Writer>()

/** For the contact service alone: the app only carries there what stands for each value, and each is good in its own place only. */
export function sealWriter(writer: Writer): Writer {
  const secret = newSecret()
  writers.set(digest(secret), writer)
  return Writer(Object.fromEntries(Object.keys(writer).map(name => [name, `${name}.${secret}`])))
}

/** Who writes, out of the message that the app gives the form. */
export function readWriter(message: string) {
  const sealed = Writer.read(JSON.parse(Buffer.from(message, 'base64').toString('latin1')))
  const [, secret = ''] = sealed.infoDiag.split('.')
  const writer = writers.get(digest(secret))
  if (!writer || Object.entries(sealed).some(([name, value]) => value !== `${name}.${secret}`)) throw new Misfit('writer of this back end')
  return writer
}

const Message = record({ reference: text(), who: text(), subject: text(), text: text() })
const Mine = record({ secret: text(), lang: text() })

/**
 * The online shop, the contact form and the pages about one cardholder, in small and on an origin of their own.
 * They end with the back end beside which they start. `pictures` is the folder of the built app.
 */
export async function pages(backEnd: FastifyInstance, pictures: string) {
  if (process.env.NODE_ENV === 'production') return
  const server = fastify({ forceCloseConnections: true })
  const serve = sirv(pictures)
  server.get('/art/*', (request, reply) => {
    reply.hijack()
    serve(request.raw, reply.raw, () => {
      reply.raw.writeHead(404).end()
    })
  })
  server.get('/pages.css', (request, reply) => reply.type('text/css').send(styleIn(themeOf(request))))

  const send = (reply: FastifyReply, page: string) =>
    reply
      .type('text/html')
      .headers({
        'cache-control': 'no-store',
        'referrer-policy': 'no-referrer',
        'content-security-policy':
          "default-src 'none'; font-src data:; img-src 'self' data:; style-src 'self' 'unsafe-inline'; script-src 'unsafe-inline'; connect-src 'self'; base-uri 'none'; form-action 'none'",
      })
      .send(page.replace('/pages.css', `/pages.css?theme=${themeOf(reply.request)}`))

  for (const place of ['/loja/', '/loja/:aisle']) server.get(place, (_, reply) => send(reply, shop))
  server.get('/contacto', (_, reply) => send(reply, contact))
  for (const [place, draw] of Object.entries({ desafios: challenges, 'o-seu-ano': year }))
    server.get(`/${place}`, (request, reply) => {
      const { secret, lang } = Mine.read(request.query)
      const say = (portuguese: string, english: string) => (lang === 'en' ? english : portuguese)
      const caller = open.get(digest(secret))
      const content = caller?.isIn
        ? draw(caller.account, say)
        : `<p>${say('Esta página já não está aberta. Volte a abri-la na app.', 'This page is no longer open. Open it in the app again.')}</p>`
      return send(
        reply,
        mine.replace('pt-PT', say('pt-PT', 'en')).replace('<!-- content -->', () => content),
      )
    })

  server.post('/contacto/quem', async request => {
    const { nome, email, telemovel } = readWriter(Message.read(request.body).who)
    return { nome, email, telemovel }
  })
  let number = 1000
  const numbers = new Map<string, number>()
  server.post('/contacto', async (request, reply) => {
    const { reference, who, subject } = Message.read(request.body)
    // Nobody may be told who writes; a writer whom somebody has put together is refused.
    if (who) readWriter(who)
    if (!/^[a-z]{1,20}$/.test(subject)) return reply.code(400).send()
    const known = reference && numbers.get(reference)
    if (known) return { number: known }
    numbers.set(reference, ++number)
    // What somebody writes is for the service alone.
    console.log(`Message ${number} to the contact service, about: ${subject}`)
    return { number }
  })

  origin = (await server.listen({ host: 'localhost', port: 0 })).replace(/(127\.0\.0\.1|\[::1\])/, 'localhost')
  backEnd.addHook('onClose', () => server.close())
}
