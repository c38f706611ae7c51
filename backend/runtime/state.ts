import { existsSync, mkdirSync, readFileSync, renameSync, writeFileSync } from 'node:fs'
import { dirname } from 'node:path'
import type { ContactPreferencesGet_ChannelRec } from '../../src/contracts/records/Velmora_Loyalty_IS'
import type { Moment } from '../../src/runtime/dates'
import type { ProofOf } from '../../src/runtime/endpoint'
import type { Of } from '../../src/runtime/record'
import { newAccount } from './cardholder'
import { cardholders } from '../programme/cardholders'
import { beginning } from '../programme/dates'

/** A phone on which a cardholder has signed in. */
export interface Session {
  CardNumber: number
  /** Stays the same when the session is restored: what is counted for a phone goes on. */
  Phone: string
  /** The digest of the token that restores the session. */
  Recovery: string
  /** What the PIN or a sign-in has opened, for this run of the app alone. */
  Run?: {
    /** The digest of its secret. */
    Key: string
    /** A phone that never closes the app begins anew each day, too. */
    Until: Moment
    /** The cardholder has just proved who they are: for so long PIN, addresses and payment rights may change. */
    ProvenUntil: Moment
    /** What the PIN was given for, or the phone's owner recognised; nothing where the password or an e-mailed code proves everything. */
    ProvenFor?: ProofOf | 'opening'
    /** What it was last demanded for. */
    AskedFor?: ProofOf
  }
  /** Its cardholder wants no PIN when the app opens on it. */
  OpensWithoutPin?: boolean
  /** The codes that it shows and the till takes, each until it is used or over. */
  Checkouts?: { CheckoutCode: string; Until: Moment; CouponIds: string[] }[]
  /** Wrong PINs, card numbers and e-mailed codes in a row from this phone, until the cardholder proves who they are. */
  Misses?: { Pin?: number; CardNumber?: number; EmailCode?: number }
  /** The code that was e-mailed for this phone last, and the process that it belongs to: no other phone gets in its way. */
  EmailCode?: { Nonce: string; Code: string; Until: Moment; IsUsed?: boolean }
  /** The phone has to clear the cardholder's data, and ends the session when that is done. Until then it lets nobody in. */
  Removal?: 'UnassociateCard' | 'RemoveAccount'
  /** What it has paid to others since its cardholder last gave the PIN, in euros. */
  PaidWithoutPin?: number
  /** With this the phone signs in place of the PIN once it has recognised its owner. */
  OwnerKey?: { Id: string; PublicKey: string; Counter: number }
  /** The card that this phone was last told to be the paying one: its owner confirms payments with it in view. */
  ShownCard?: string
  /** The consents that it was last shown: where it sends another one, its cardholder has changed that. */
  ShownConsents?: Of<typeof ContactPreferencesGet_ChannelRec>
  /** What it was last asked to sign. */
  Challenge?: string
}

const newState = () => ({
  beginning,
  accounts: cardholders.map(person => newAccount(person)),
  /** By the digest of their cookie. */
  sessions: {} as Record<string, Session>,
  /** PINs travel encrypted for these. */
  pinKeys: undefined as { publicKey: string; privateKey: string } | undefined,
})

/** All that the programme remembers. Answers read and change it in place; what they change is kept by itself. */
export let state = newState()

let file: string | undefined
let kept = ''

/** Goes on with the programme of the last run, and keeps this one. */
export function keepState(inFile: string, isFresh: boolean) {
  file = inFile
  if (!isFresh && existsSync(file)) {
    try {
      // What the programme has learned to remember since then begins as new.
      const last = JSON.parse(readFileSync(file, 'utf8')) as typeof state
      const fresh = newState()
      const accounts = fresh.accounts.map(account => ({
        ...account,
        ...last.accounts.find(({ CardNumber }) => CardNumber === account.CardNumber),
      }))
      Object.assign(beginning, last.beginning)
      state = { ...fresh, ...last, accounts, beginning }
    } catch {
      const aside = `${file}.${Date.now()}`
      renameSync(file, aside)
      console.error(`${file} is no state of this programme, which begins anew. What stood there is now in ${aside}.`)
    }
  }
  // At once, so that a missing right shows at the start.
  save()
}

let timer: NodeJS.Timeout | undefined

/** At most once a second. */
export function saveSoon() {
  if (!file) return
  timer ??= setTimeout(() => {
    try {
      save()
    } catch (error) {
      console.error(`What the programme remembers can't be kept: ${(error as Error).message}`)
    }
  }, 1000).unref()
}

export function save() {
  clearTimeout(timer)
  timer = undefined
  const json = JSON.stringify(state)
  if (!file || json === kept) return
  mkdirSync(dirname(file), { recursive: true })
  writeFileSync(`${file}.new`, json, { mode: 0o600 })
  renameSync(`${file}.new`, file)
  kept = json
}
