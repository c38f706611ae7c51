import { createHash, randomBytes } from 'node:crypto'
import fastify, { type FastifyReply, type FastifyRequest } from 'fastify'
import { AppError, InvalidSession, NotAuthenticated } from '../src/runtime/errors'
import { versionOf } from '../src/runtime/endpoint'
import { Misfit } from '../src/runtime/record'
import { answers, type Visitor } from './answer'
import { hub } from './hub'
import { save, saveSoon, state } from './state'

import.meta.glob('./answers/*.ts', { eager: true })

const digest = (secret: string) => createHash('sha256').update(secret).digest('base64url')

function visitor(request: FastifyRequest, reply: FastifyReply): Visitor {
  const cookie = /(?:^|; )session=([\w-]+)/.exec(request.headers.cookie ?? '')?.[1]
  const key = cookie && digest(cookie)
  const session = key ? state.sessions[key] : undefined
  const setCookie = (value: string, seconds: number) =>
    reply.header('set-cookie', `session=${value}; Path=/screenservices; Max-Age=${seconds}; HttpOnly; SameSite=Strict${request.protocol === 'https' ? '; Secure' : ''}`)

  return {
    session,
    account: session && state.accounts.find(({ CardNumber }) => CardNumber === session.CardNumber),
    signIn(account) {
      if (key) delete state.sessions[key]
      const secret = randomBytes(32).toString('base64url')
      setCookie(secret, 400 * 24 * 60 * 60)
      return state.sessions[digest(secret)] = { CardNumber: account.CardNumber, IsPinAccepted: false }
    },
    signOut() {
      if (key) delete state.sessions[key]
      setCookie('', 0)
    },
  }
}

interface Call {
  version?: string
  inputs?: unknown
}

/** The back end, ready to listen or to be called in this process. */
export function backEnd() {
  const server = fastify({ forceCloseConnections: true })

  server.post<{ Body: Call | null }>('/screenservices/*', async (request, reply) => {
    const found = answers.get(request.url)
    if (!found) return reply.code(404).send({ message: `Nobody answers ${request.url}` })
    const { endpoint, from } = found
    if (request.body?.version !== versionOf(endpoint)) return reply.code(409).send({ message: `The app and the back end were built from different declarations of ${request.url}` })
    const inputs = endpoint.inputs.read(request.body.inputs)

    const caller = visitor(request, reply)
    if (from !== 'anyone' && !caller.account) throw new InvalidSession('Nobody is signed in')
    if (from === 'PIN accepted' && !caller.session?.IsPinAccepted) throw new NotAuthenticated()
    const outputs = await found.reply(inputs, caller)
    saveSoon()
    return endpoint.outputs.write(endpoint.outputs(outputs))
  })

  server.setErrorHandler((error: Error & { statusCode?: number }, request, reply) => {
    if (error instanceof Misfit) return reply.code(400).send({ message: `${request.url}: ${error.message}` })
    if (error instanceof AppError) return reply.code(403).send({ kind: error.name, message: error.message })
    if (error.statusCode && error.statusCode < 500) return reply.code(error.statusCode).send({ message: error.message })
    console.error(request.url, error)
    return reply.code(500).send({ message: 'The back end failed' })
  })

  server.addHook('onClose', async () => save())
  void server.register(hub)
  return server
}

/** A phone of its own, with its own cookies, that calls the back end in this process: `transport.send = phone()`. */
export function phone(server = backEnd()) {
  let cookie = ''
  return async (address: string, { method, headers, body }: RequestInit) => {
    const reply = await server.inject({ method: method as 'POST', url: address, headers: { ...headers as Record<string, string>, cookie }, payload: body as string })
    for (const { name, value } of reply.cookies) cookie = value && `${name}=${value}`
    return new Response(reply.payload, { status: reply.statusCode })
  }
}
