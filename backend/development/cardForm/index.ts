import fastify, { type FastifyInstance } from 'fastify'
import { PaymentCardTypes, PaymentTypes } from '../../../src/contracts/records/CreditCardPlugin_CS'
import { today } from '../../../src/runtime/dates'
import { record, text } from '../../../src/runtime/record'
import { allows } from '../../runtime/limits'
import { addMethod, type PaymentMethod } from '../../payments/payments'
import { digest, newSecret } from '../../runtime/secrets'
import type { Caller } from '../../runtime/sessions'
import { saveSoon } from '../../runtime/state'
import page from './page.html?raw'

/** Card numbers with an outcome of their own, for whoever tries the form. Any other valid one is accepted. */
const refused = '4700000000001003',
  checked = '4700000000002001'
/** What the card's bank sends to its holder before it agrees. */
const bankCode = '4821'

interface Registration {
  caller: Caller
  isToPayWith: boolean
  /** The card that waits for its bank's code. */
  waiting?: Partial<PaymentMethod>
}
const open = new Map<string, Registration>()

let address: string | undefined

/** The page for one card of this cardholder; none while the form isn't running. */
export function formFor(caller: Caller, isToPayWith: boolean): string | undefined {
  if (!address) return
  const secret = newSecret()
  open.set(digest(secret), { caller, isToPayWith })
  setTimeout(() => open.delete(digest(secret)), 30 * 60_000).unref()
  return `${address}/?lang=${caller.say('pt', 'en')}#${secret}`
}

/** None where the app has been shut since then. */
function registrationOf(secret: string) {
  const registration = open.get(digest(secret))
  return registration?.caller.isIn ? registration : undefined
}

const isValid = (number: string) =>
  /^\d{13,19}$/.test(number) &&
  number
    .split('')
    .reverse()
    .reduce((sum, digit, at) => sum + (at % 2 ? Number(digit) * 2 - (Number(digit) > 4 ? 9 : 0) : Number(digit)), 0) %
    10 ===
    0

const Card = record({ secret: text(), number: text(), expiry: text(), code: text() })

/**
 * The payment provider's form in small, on an origin of its own: what is typed there reaches neither the app nor its back end.
 * A step answers with the status that the page reports to the app. It ends with the back end beside which it starts.
 */
export async function cardForm(backEnd: FastifyInstance) {
  if (process.env.NODE_ENV === 'production') return
  const server = fastify({ forceCloseConnections: true })
  // The card that is typed there pays for the account that asked: whoever is sent the form's address mustn't type theirs.
  server.get('/', ({ headers }, reply) => {
    if (headers['sec-fetch-dest'] === 'document') return reply.code(403).send('Open it in the app')
    return reply
      .type('text/html')
      .headers({
        'cache-control': 'no-store',
        'referrer-policy': 'no-referrer',
        'cross-origin-resource-policy': 'same-origin',
        'content-security-policy':
          "default-src 'none'; img-src data:; style-src 'unsafe-inline'; script-src 'unsafe-inline'; connect-src 'self'; base-uri 'none'; form-action 'none'; frame-ancestors http://localhost:* http://127.0.0.1:*",
      })
      .send(page)
  })

  const finish = (secret: string, { caller: { account }, isToPayWith }: Registration, method: Partial<PaymentMethod>) => {
    open.delete(digest(secret))
    addMethod(account, method, isToPayWith)
    saveSoon()
    return { status: 201 }
  }

  server.post('/card', request => {
    const { secret, number, expiry, code } = Card.read(request.body)
    const registration = registrationOf(secret)
    const [, month = '', year = ''] = /^(0[1-9]|1[0-2])\/(\d\d)$/.exec(expiry) ?? []
    if (!registration || number === refused) return { status: 402 }
    if (!isValid(number) || !/^\d{3,4}$/.test(code) || `20${year}-${month}` < today().slice(0, 7)) return { status: 422 }
    const method = {
      Type: PaymentTypes.Bank,
      CardType: number.startsWith('4') ? PaymentCardTypes.Visa : PaymentCardTypes.MC,
      CardNumber: number.slice(-4),
      CardValidity: `${month}-20${year}`,
    }
    if (number !== checked) return finish(secret, registration, method)
    registration.waiting = method
    return { status: 202 }
  })

  server.post('/code', request => {
    const { secret, code } = Card.read(request.body)
    const registration = registrationOf(secret)
    // Nobody finds out the code for somebody else's card by trying, however many forms they open.
    if (!registration?.waiting || !allows(`bank codes of ${registration.caller.account.CardNumber}`, 10, 60)) return { status: 402 }
    return code === bankCode ? finish(secret, registration, registration.waiting) : { status: 422 }
  })

  address = (await server.listen({ host: 'localhost', port: 0 })).replace(/(127\.0\.0\.1|\[::1\])/, 'localhost')
  backEnd.addHook('onClose', () => server.close())
}
