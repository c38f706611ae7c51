import { beforeEach, expect, test } from 'vitest'
import { encryptPin } from '../src/contracts/encryptPin'
import { ApplicationInfo_Create } from '../src/contracts/endpoints/support'
import { GetRecoveryVouchers } from '../src/contracts/endpoints/purchases'
import { IsAccountBlocked } from '../src/contracts/endpoints/validation'
import { CheckPin } from '../src/contracts/endpoints/app'
import { transport, versionOf } from '../src/runtime/endpoint'
import { letIn } from '../tests/area'
import { hash } from './runtime/secrets'
import type { Account } from './runtime/cardholder'
import { backEnd, phoneOf } from './server'

let account: Account
const server = backEnd(),
  pin = hash('2580')

beforeEach(() => {
  ;[account] = letIn()
  account.PinHash = pin
})

/** Every refusal counts, whatever its words. */
const refused = (call: Promise<unknown>) =>
  call.then(
    () => false,
    () => true,
  )

/** The answer first brings the session's mark, as the app's start does. */
async function tryPin(send: typeof transport.send, pin: string) {
  transport.send = send
  await IsAccountBlocked()
  return (await CheckPin({ PinEncrypted: await encryptPin(pin) })).CanProceed
}

async function signIn(phone: string, password: string, remoteAddress: string) {
  const payload = { client_id: 'velmora-app', phone, password, code_challenge: 'x' }
  return (await server.inject({ method: 'POST', url: '/identity/sign-in', payload, remoteAddress })).statusCode
}

const ask = async (url: string, headers: Record<string, string>, method: 'GET' | 'POST' = 'GET', payload?: string) =>
  (await server.inject({ method, url, headers, payload })).statusCode

test.each<[who: string, what: string, attempt: () => Promise<unknown>, outcome: unknown]>([
  [
    'a stranger',
    'learns nothing from one password on every number, not even where it is right',
    async () => {
      const address = '203.0.113.1'
      await Promise.all(Array.from({ length: 200 }, (_, at) => signIn(String(930_000_000 + at), 'saldo-em-dia', address)))
      return [await signIn(account.PhoneNumber, 'saldo-em-dia', address), await signIn(account.PhoneNumber, 'saldo-em-dia', '203.0.113.2')]
    },
    [429, 200],
  ],
  [
    'a stranger',
    'locks nobody out of signing in',
    async () => {
      for (let tries = 0; tries < 30; tries++) await signIn(account.PhoneNumber, 'guess', '203.0.113.3')
      return signIn(account.PhoneNumber, 'saldo-em-dia', '203.0.113.4')
    },
    200,
  ],
  [
    'a stranger',
    'is stopped before a large body is read',
    () => ask(ApplicationInfo_Create.address, { 'content-type': 'application/json' }, 'POST', '['.repeat(2 ** 20)),
    403,
  ],
  [
    'a stranger’s page',
    'reads nothing and gives no orders under a name that means this machine',
    () => Promise.all(['/development/switches', '/hub/messages?after=0'].map(url => ask(url, { host: 'evil.example:8080' }))),
    [403, 403],
  ],
  [
    'a stranger',
    'gets no stack for a date that isn’t one',
    async () => {
      const body = { version: versionOf(GetRecoveryVouchers), inputs: { TransactionDate: '0000-00-00', Brand: 'BREVANTA' } }
      const reply = await transport.send(GetRecoveryVouchers.address, {
        headers: { 'content-type': 'application/json' },
        method: 'POST',
        body: JSON.stringify(body),
      })
      return reply.status
    },
    400,
  ],
  [
    'a lost phone',
    'gets no new tries when the owner gives the right PIN elsewhere',
    async () => {
      const lost = phoneOf(account),
        own = phoneOf(account)
      const tries = []
      for (const pin of ['0001', '0002', '0003']) tries.push(await tryPin(lost, pin), await tryPin(own, '2580'))
      return [tries, await tryPin(lost, '2580'), (await IsAccountBlocked()).IsBlocked]
    },
    [[false, true, false, true, false, false], false, true],
  ],
  [
    'whoever caught a PIN on its way',
    'opens nothing with it on another phone',
    async () => {
      await tryPin(phoneOf(account), '2580')
      const PinEncrypted = await encryptPin('2580')
      transport.send = phoneOf(account)
      return refused(CheckPin({ PinEncrypted }))
    },
    true,
  ],
])('%s %s', async (_, __, attempt, outcome) => expect(await attempt()).toEqual(outcome), 20_000)
