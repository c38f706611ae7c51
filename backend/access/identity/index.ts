import type { FastifyInstance } from 'fastify'
import { record, text } from '../../../src/runtime/record'
import { endOtherSessions } from '../../runtime/accounts'
import type { Account } from '../../runtime/cardholder'
import { allows, discount, lineOf, takesTurn } from '../../runtime/limits'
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

/** The account, or the status with which the caller is refused. */
async function authenticate(phone: string, password: string, from: string): Promise<Account | 401 | 429> {
  // What is no number isn't counted, or kept.
  if (!/^\d{1,15}$/.test(phone)) return 401
  // Who is refused here learns nothing, not even from the right password. Many share an address, and nobody locks out a number from theirs.
  const line = `passwords from ${from}`
  const limits: [what: string, most: number, minutes: number][] = [
    [`${digest(password)} from ${from}`, 20, 60],
    [`a minute's passwords for ${phone} from ${from}`, 5, 1],
    [`an hour's passwords for ${phone} from ${from}`, 20, 60],
    [`passwords for ${phone}`, 100, 60],
  ]
  if (!limits.every(limit => allows(...limit)) || (!allows(line, 200, 60) && !(await takesTurn(from)))) return 429
  const account = state.accounts.find(({ PhoneNumber }) => PhoneNumber === phone)
  // An unknown number takes as long as a wrong password.
  const { PasswordHash } = account ?? state.accounts[0]!
  const isRight = await isHashOf(password, PasswordHash)
  // Two phones may change it at the same time.
  if (!isRight || account?.PasswordHash !== PasswordHash) return 401
  for (const [what] of [[line], ...limits]) discount(what!)
  return account
}

const SignInForm = record({ client_id: text(), phone: text(), password: text(), code_challenge: text() })
const EditForm = record({ token: text(), password: text(), new_password: text() })

/** The identity service in small: the widgets in which cardholders sign in and change their password, and what stands behind them. */
export async function identity(server: FastifyInstance) {
  server.get('/Velmora/scripts/Credentials_SDK.js', (_, reply) =>
    reply
      .type('text/javascript')
      .header('cache-control', 'no-cache')
      .send(kit.replace('{support}', import.meta.env.VITE_SUPPORT_NUMBER)),
  )

  server.post(`${identityService.BaseUrl}/sign-in`, async (request, reply) => {
    const { client_id, phone, password, code_challenge } = SignInForm.read(request.body)
    if (client_id !== identityService.ClientId || !code_challenge) return reply.code(400).send()
    const account = await authenticate(phone, password, lineOf(request.ip))
    if (typeof account === 'number') return reply.code(account).send()
    return { authorization_code: issue(signedIn, { account, PasswordHash: account.PasswordHash, challenge: code_challenge }, minute) }
  })

  server.post(`${identityService.BaseUrl}/password`, async (request, reply) => {
    const { token, password, new_password } = EditForm.read(request.body)
    const editor = editing.get(digest(token))
    if (!editor?.caller.account || new_password.length < 8) return reply.code(400).send()
    const change = digest(JSON.stringify([password, new_password]))
    const account = await authenticate(editor.caller.account.PhoneNumber, password, lineOf(request.ip))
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
