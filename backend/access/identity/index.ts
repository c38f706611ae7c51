import rateLimit, { normalizeIP } from '@fastify/rate-limit'
import type { FastifyInstance, FastifyRequest } from 'fastify'
import { record, text } from '../../../src/runtime/record'
import { endOtherSessions } from '../../runtime/accounts'
import type { Account } from '../../runtime/cardholder'
import { digest, hash, isHashOf, newSecret } from '../../runtime/secrets'
import type { Caller } from '../../runtime/sessions'
import { saveSoon, state } from '../../runtime/state'
import kit from './kit.js?raw'

/** Where the identity service stands, and as whom the app speaks to it. */
export const identityService = { BaseUrl: '/identity', ClientId: 'velmora-app' }

const minute = 60_000

const signedIn = new Map<string, { account: Account; PasswordHash: string; challenge: string }>()
/** `changed` is what the last change was asked with. */
const editing = new Map<string, { caller: Caller; changed?: string }>()

/** Keeps a value under a new secret for a while. */
function issue<T>(secrets: Map<string, T>, value: T, life: number) {
  const secret = newSecret()
  secrets.set(digest(secret), value)
  setTimeout(() => secrets.delete(digest(secret)), life).unref()
  return secret
}

/** Who signed in, if code and verifier belong together. A code works once, and no longer than its password. */
export function exchange(code: string, verifier: string): Account | undefined {
  const found = signedIn.get(digest(code))
  signedIn.delete(digest(code))
  return found?.challenge === digest(verifier) && found.PasswordHash === found.account.PasswordHash ? found.account : undefined
}

/** Lets the credential-edit widget work for this cardholder. */
export const issueEditToken = (caller: Caller) => issue(editing, { caller }, 15 * minute)

const SignInForm = record({ client_id: text(), phone: text(), password: text(), code_challenge: text() })
const EditForm = record({ token: text(), password: text(), new_password: text() })

/** The identity service in small: the widgets in which cardholders sign in and change their password, and what stands behind them. */
export async function identity(server: FastifyInstance) {
  await server.register(rateLimit, { global: false })
  /** Whose password each request tries. */
  const phones = new WeakMap<FastifyRequest, string>()
  // Nobody locks out a number from another line than theirs. A home has billions of the longer addresses, which begin alike.
  const keyGenerator = (request: FastifyRequest) => `${phones.get(request)} from ${normalizeIP(request.ip, 56)}`
  const limits = [
    { max: 5, timeWindow: '1 minute' },
    { max: 20, timeWindow: '1 hour' },
  ].map(limit => server.createRateLimit({ ...limit, keyGenerator }))

  /** The account, or the status with which the caller is refused. Only wrong passwords count in the end. */
  async function authenticate(request: FastifyRequest, phone: string, password: string): Promise<Account | 401 | 429> {
    // What is no number isn't counted, or kept.
    if (!/^\d{1,15}$/.test(phone)) return 401
    phones.set(request, phone)
    const counts = await Promise.all(limits.map(count => count(request)))
    if (counts.some(count => !count.isAllowed && count.isExceeded)) return 429
    const account = state.accounts.find(({ PhoneNumber }) => PhoneNumber === phone)
    // An unknown number takes as long as a wrong password.
    const { PasswordHash } = account ?? state.accounts[0]!
    const isRight = await isHashOf(password, PasswordHash)
    // Two phones may change it at the same time.
    if (!isRight || account?.PasswordHash !== PasswordHash) return 401
    await Promise.all(limits.map(count => count(request, { refund: true })))
    return account
  }

  server.get('/Velmora/scripts/Credentials_SDK.js', (_, reply) =>
    reply
      .type('text/javascript')
      .header('cache-control', 'no-cache')
      .send(kit.replace('{support}', import.meta.env.VITE_SUPPORT_NUMBER)),
  )

  server.post(`${identityService.BaseUrl}/sign-in`, async (request, reply) => {
    const { client_id, phone, password, code_challenge } = SignInForm.read(request.body)
    if (client_id !== identityService.ClientId || !code_challenge) return reply.code(400).send()
    const account = await authenticate(request, phone, password)
    if (typeof account === 'number') return reply.code(account).send()
    return { authorization_code: issue(signedIn, { account, PasswordHash: account.PasswordHash, challenge: code_challenge }, minute) }
  })

  server.post(`${identityService.BaseUrl}/password`, async (request, reply) => {
    const { token, password, new_password } = EditForm.read(request.body)
    const editor = editing.get(digest(token))
    if (!editor?.caller.account || new_password.length < 8) return reply.code(400).send()
    const change = digest(JSON.stringify([password, new_password]))
    const account = await authenticate(request, editor.caller.account.PhoneNumber, password)
    // The same again has lost its answer: what was the password then is none any more.
    if (account === 401 && editor.changed === change) return {}
    if (typeof account === 'number') return reply.code(account).send()
    account.PasswordHash = hash(new_password)
    account.HasNewCredentials = true
    endOtherSessions(account, editor.caller.session)
    editor.changed = change
    saveSoon()
    return {}
  })
}
