import type { FastifyReply, FastifyRequest } from 'fastify'
import { addMinutes, now, nullMoment } from '../../src/runtime/dates'
import type { ProofOf, WayIn } from '../../src/runtime/endpoint'
import { InvalidSession, NotAuthenticated, ProofNeeded } from '../../src/runtime/errors'
import type { Account } from './cardholder'
import { digest, newSecret } from './secrets'
import { state, type Session } from './state'

export type Words = [portuguese: string, english: string]
/** Gives a text in the language that the app speaks. */
export type Say = (...words: Words) => string

/** What the app sends along with some of its calls. */
export interface Variables {
  Locale?: string
  Theme?: string
}

/**
 * The title above the keypad, whatever is said below it. Somebody else may have begun it and handed them the phone. Where other phones
 * are signed out by it, it says that too.
 */
const purposes: Record<ProofOf, Words> = {
  security: ['Mudar a segurança da conta', 'Change your account’s security'],
  password: ['Mudar a palavra-passe', 'Change your password'],
  contacts: ['Mudar contactos e sair nos outros telemóveis', 'Change contact details, sign out elsewhere'],
  invoices: ['Mudar os dados das faturas', 'Change your invoice details'],
  paymentMethods: ['Mudar os meios de pagamento', 'Change how you pay'],
  payment: ['Pagar', 'Pay'],
  largePayment: ['Pagar', 'Pay'],
  subscription: ['Pagar uma subscrição', 'Pay for a subscription'],
  donation: ['Fazer uma doação', 'Make a donation'],
  stamps: ['Oferecer selos seus', 'Give away your stamps'],
  miles: ['Trocar saldo por milhas', 'Turn your balance into miles'],
}

/** For these the PIN is given anew, however fresh the last one is: a nephew who has the open phone can't make it his. */
const waysIn: Record<WayIn, true> = {
  largePayment: true,
  security: true,
  password: true,
  contacts: true,
  invoices: true,
  paymentMethods: true,
}

/** So many a cardholder can be signed in on. */
const mostPhones = 20

/** Who calls, as far as the session knows. */
export class Visitor {
  /** Where the call reached the back end. */
  readonly domain: string
  /** The app's page came from there. Before a proxy it may have been either. */
  readonly origins: string[]
  readonly say: Say
  /** What the cardholder has chosen for the app; empty where it follows the phone, whose theme may change at any time. */
  readonly theme: 'dark' | 'light' | ''
  readonly #reply: FastifyReply
  readonly #isSecure: boolean
  readonly #cookieName: string
  readonly #run: string
  #key: string

  constructor(request: FastifyRequest, reply: FastifyReply, { Locale, Theme }: Variables = {}) {
    const locale = Locale ?? request.headers['accept-language'] ?? ''
    this.domain = request.hostname
    this.origins = ['https', 'http'].map(way => `${way}://${request.host}`)
    this.#reply = reply
    // Behind a proxy the last stretch may be plain.
    this.#isSecure = request.protocol === 'https' || process.env.NODE_ENV === 'production'
    // By this name browsers take it from this very host alone: no sibling of it can put a session of its own on a phone.
    this.#cookieName = this.#isSecure ? '__Host-session' : 'session'
    this.say = (portuguese, english) => (/^(pt|$)/.test(locale) ? portuguese : english || portuguese)
    this.theme = Theme === 'dark' || Theme === 'light' ? Theme : ''
    const cookie = request.headers.cookie?.split('; ').find(cookie => cookie.startsWith(`${this.#cookieName}=`))
    this.#key = digest(cookie?.slice(this.#cookieName.length + 1) ?? '')
    // Who names none is a run of one call.
    this.#run = digest(String(request.headers['x-run'] ?? newSecret()))
    // At once, so that a refused call brings it too.
    if (this.session) reply.header('x-csrftoken', this.antiForgery)
  }

  get session(): Session | undefined {
    return state.sessions[this.#key]
  }

  get account(): Account | undefined {
    const { session } = this
    return session?.Removal ? undefined : state.accounts.find(({ CardNumber }) => CardNumber === session?.CardNumber)
  }

  /** The back office has ordered it. An open phone hears of that at its next start, and nothing more is done for it until then. */
  get isTakenOff() {
    const { UnassociateCard, RemoveAccount } = this.account?.Orders ?? {}
    return UnassociateCard === true || RemoveAccount === true
  }

  /** The session's mark: the back end's own pages are asked for with it, and PINs travel with it. */
  get antiForgery() {
    return digest(`page ${this.#key}`)
  }

  /** What the run that calls may do. Another page of the same browser has its cookie, and not its secret. */
  get #open() {
    const { Run } = this.session ?? {}
    return Run?.Key === this.#run && now() < Run.Until ? Run : undefined
  }

  /** Opens what lies behind the PIN for the run that calls, and ends that of any other. */
  letIn() {
    const { session } = this
    session!.Run = { ProvenUntil: nullMoment, ...this.#open, Key: this.#run, Until: addMinutes(now(), 24 * 60) }
    // Without one nobody has given a PIN.
    if (!session!.OpensWithoutPin) session!.PaidWithoutPin = 0
  }

  /** What lies behind the PIN is open for the run that calls. */
  get isIn() {
    return this.#open !== undefined && this.account !== undefined && !this.isTakenOff && !this.account.IsPinBlocked
  }

  demandPin() {
    if (!this.isIn) throw new NotAuthenticated()
  }

  #isProvenFor(purpose?: ProofOf) {
    const { ProvenUntil = nullMoment, ProvenFor } = this.#open ?? {}
    return ProvenUntil > now() && (!ProvenFor || ProvenFor === purpose || (purpose !== undefined && !(purpose in waysIn)))
  }

  /** The password or an e-mailed code was just given: that is proof for everything. */
  get isProven() {
    return this.#isProvenFor()
  }

  /** For five minutes. */
  prove(ProvenFor?: ProofOf | 'opening') {
    this.letIn()
    Object.assign(this.session!.Run!, { ProvenUntil: addMinutes(now(), 5), ProvenFor })
    this.session!.PaidWithoutPin = 0
  }

  /** The PIN was just given, for what it was asked for. Where nothing had asked, it proves no more than the one that opens the app. */
  confirm() {
    this.prove(this.#open?.AskedFor ?? 'opening')
  }

  /** The next step needs a proof of its own. */
  endProof() {
    if (this.#open) this.#open.ProvenUntil = nullMoment
  }

  /** The old PIN, or the finger in its place, opens and proves nothing once another one is ordered: the password has to. */
  refuseOldPin() {
    if (this.account?.Orders.ResetPin) throw new InvalidSession('The password has to be given again')
  }

  /**
   * For an answer that needs it only sometimes; the others are declared
   * `withFreshPin`. The app asks for the PIN and calls again. The cardholder reads the price too, where there is one.
   */
  demandProof(purpose: ProofOf, price?: number) {
    if (this.#isProvenFor(purpose)) return
    this.refuseOldPin()
    if (this.#open) this.#open.AskedFor = purpose
    const { say } = this
    const euros = price?.toLocaleString(say('pt-PT', 'en-GB'), { style: 'currency', currency: 'EUR' }) ?? ''
    throw new ProofNeeded(`${say(...purposes[purpose])} ${euros}`.trim())
  }

  /**
   * Begins a session in place of the caller's last one. Gives the token that restores it once. Where it goes on with one that was lost,
   * all that holds for the phone stays, but what the PIN had opened.
   */
  signIn({ CardNumber }: Account, lost?: Session): string {
    delete state.sessions[this.#key]
    // A phone that is gone for good never signs out.
    const phones = Object.keys(state.sessions).filter(key => state.sessions[key]!.CardNumber === CardNumber)
    for (const oldest of phones.slice(0, 1 - mostPhones)) delete state.sessions[oldest]
    const cookie = newSecret(),
      token = newSecret()
    this.#key = digest(cookie)
    state.sessions[this.#key] = { Phone: newSecret(), ...lost, CardNumber, Recovery: digest(token), Run: undefined }
    if (!lost) this.prove()
    this.#setCookie(cookie, 400 * 24 * 60 * 60)
    this.#reply.header('x-csrftoken', this.antiForgery)
    return token
  }

  /** Goes on with a session whose cookie is lost. Gives the next token. */
  restore(token: string): string {
    const [key, lost] = Object.entries(state.sessions).find(([, { Recovery }]) => Recovery === digest(token)) ?? []
    const account = state.accounts.find(({ CardNumber }) => CardNumber === lost?.CardNumber)
    if (!key || !lost || !account) throw new InvalidSession('The session is over')
    delete state.sessions[key]
    return this.signIn(account, lost)
  }

  signOut() {
    delete state.sessions[this.#key]
    this.#setCookie('', 0)
  }

  #setCookie(value: string, seconds: number) {
    this.#reply.header(
      'set-cookie',
      `${this.#cookieName}=${value}; Path=/; Max-Age=${seconds}; HttpOnly; SameSite=Strict${this.#isSecure ? '; Secure' : ''}`,
    )
  }
}

/** A visitor who is signed in. Card and account always come from here, never from the inputs. */
export type Caller = Visitor & { session: Session; account: Account }
