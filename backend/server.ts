import compress from '@fastify/compress'
import fastify, { type FastifyReply, type FastifyRequest, type RouteHandler } from 'fastify'
import { ApplicationInfo_Create } from '../src/contracts/endpoints/support'
import { AppError, InvalidSession, NotAuthenticated, OutdatedApp, ProofNeeded } from '../src/runtime/errors'
import { thisRun, versionOf, type Declaration } from '../src/runtime/endpoint'
import { nullMoment } from '../src/runtime/dates'
import { Misfit } from '../src/runtime/record'
import { adService } from './development/adService'
import { withContent } from './development/content'
import { answers } from './runtime/answer'
import type { Account } from './runtime/cardholder'
import { catchUp } from './runtime/due'
import { development, fails, refuseForeignPages, switches } from './development/switches'
import { festivalStalls } from './development/stalls'
import { hub } from './development/hub'
import { identity } from './access/identity'
import { answering, once } from './runtime/once'
import { publicPages } from './development/pages/public'
import { allows } from './runtime/limits'
import { merchantTill } from './payments/sales'
import { shopTill } from './development/till'
import { digest, newSecret } from './runtime/secrets'
import { type Variables, Visitor } from './runtime/sessions'
import { save, saveSoon, state } from './runtime/state'

import.meta.glob('./*/*.answers.ts', { eager: true })

interface Call {
  version?: string
  inputs?: unknown
  clientVariables?: Variables
  reference?: string
  asks?: boolean
}

/** In bytes. Only for support a phone sends more: all that it holds. Whose it is, is asked before any of it is read. */
const mostSent = 64 * 1024,
  mostHeld = 16 * 1024 * 1024
async function maySendSoMuch(request: FastifyRequest, reply: FastifyReply) {
  const visitor = new Visitor(request, reply)
  visitor.demandPin()
  if (!allows(`storage of ${visitor.account!.CardNumber}`, 10, 60)) return reply.code(429).send({ message: 'Support has seen enough' })
}

const nameOf = ({ address }: Declaration) => address.replace(/.*\/(ServiceAPI|DataAction|ScreenDataSet|Action)/, '')

/** What answers a call, if the app that makes it was built from the same declaration. */
function answerTo({ url, body }: FastifyRequest<{ Body: Call | null }>) {
  const found = answers.get(url)
  if (!found) throw new OutdatedApp(`Nobody answers ${url}`)
  if (body?.version !== versionOf(found.endpoint))
    throw new OutdatedApp(`The app and the back end were built from different declarations of ${url}`)
  return found
}

/** The back end, ready to listen or to be called in this process. */
export function backEnd() {
  const server = fastify({
    forceCloseConnections: true,
    bodyLimit: mostSent,
    // Nobody else's word about who calls counts.
    trustProxy: process.env.PROXY,
    // Whoever sends half a request and waits doesn't keep the others out.
    requestTimeout: 30_000,
    http: { headersTimeout: 15_000, connectionsCheckingInterval: 5000 },
  })
  server.addHook('onRequest', refuseForeignPages)

  const take: RouteHandler<{ Body: Call | null }> = async (request, reply) => {
    const { endpoint, reply: answer } = answerTo(request)
    const { inputs, clientVariables, reference, asks } = request.body!
    const given = endpoint.inputs.read(inputs)
    const caller = new Visitor(request, reply, clientVariables ?? undefined)
    if (endpoint.isFor !== 'anyone' && !caller.account) throw new InvalidSession('Nobody is signed in')
    if (!endpoint.isFor) caller.demandPin()
    if (await fails(nameOf(endpoint))) return reply.code(500).send({ message: 'This endpoint fails because a developer wants it to' })
    if (caller.account) catchUp(caller.account)

    const work = async () => {
      // Who has no PIN yet has just come in with the password.
      if (endpoint.needsFreshPin && caller.account?.PinHash) caller.demandProof(endpoint.needsFreshPin)
      return endpoint.outputs.write(endpoint.outputs(await answer(given, caller))) as object
    }
    const workOnce = () => {
      if (!/^[\da-f-]{36}$/.test(reference ?? '')) throw new Misfit('step with a reference')
      const begin = () => {
        // Its card was reported as lost, perhaps, and the phone hasn't heard of it.
        if (switches.IsAccountBlocked) throw new NotAuthenticated()
        return work()
      }
      // Whoever only asks what became of a step needs no PIN.
      return once(caller.account!, `${endpoint.address} ${reference}`, asks ? undefined : begin)
    }
    const outputs = await answering.run(endpoint, endpoint.isOnce ? workOnce : work)
    saveSoon()
    return reply.send(withContent(switches.Content, outputs))
  }
  // On a poor network every byte of an answer is waited for. In one piece: a phone that is closed meanwhile is no failure.
  void server.register(compress, { globalDecompression: false, syncThreshold: Infinity }).after(() => {
    server.post('/screenservices/*', take)
    server.post<{ Body: Call | null }>(ApplicationInfo_Create.address, { bodyLimit: mostHeld, onRequest: maySendSoMuch }, take)
  })

  server.setErrorHandler((error: Error & { statusCode?: number }, request, reply) => {
    if (error instanceof Misfit || error instanceof SyntaxError)
      return reply.code(400).send({ message: `${request.url}: ${error.message}` })
    // The app asks for the PIN and calls again: that is no failure.
    if (error instanceof ProofNeeded) return reply.code(428).send({ kind: error.name, message: error.message })
    if (error instanceof AppError)
      return reply.code(error instanceof OutdatedApp ? 409 : 403).send({ kind: error.name, message: error.message })
    if (error.statusCode && error.statusCode < 500) return reply.code(error.statusCode).send({ message: error.message })
    console.error(request.url, error)
    return reply.code(500).send({ message: 'The back end failed' })
  })

  server.addHook('onClose', async () => save())
  void server.register(hub)
  void server.register(identity)
  void server.register(development)
  void server.register(adService)
  void server.register(merchantTill)
  void server.register(shopTill)
  void server.register(festivalStalls)
  void server.register(publicPages)
  return server
}

/** A phone of its own, with its own cookies, that calls the back end in this process: `transport.send = phone()`. */
export function phone(server = backEnd(), cookie = '') {
  return async (address: string, { method, headers, body }: RequestInit) => {
    const reply = await server.inject({
      method: method as 'POST',
      url: address,
      headers: { ...(headers as Record<string, string>), cookie },
      payload: body as string,
    })
    for (const { name, value } of reply.cookies) cookie = value && `${name}=${value}`
    const answer = new Response(reply.payload, { status: reply.statusCode, headers: reply.headers as HeadersInit })
    // They share one clock, which a test may move.
    answer.headers.delete('date')
    return answer
  }
}

/** A phone that has let this cardholder in already. */
export function phoneOf({ CardNumber }: Account, server = backEnd()) {
  const cookie = newSecret()
  const Run = { Key: digest(thisRun.secret), ProvenUntil: nullMoment, Until: '9999-12-31T00:00:00Z' }
  state.sessions[digest(cookie)] = { CardNumber, Phone: cookie, Recovery: '', Run }
  return phone(server, `session=${cookie}`)
}
