import { existsSync, mkdirSync, readFileSync, renameSync, writeFileSync } from 'node:fs'
import { dirname } from 'node:path'

/** A cardholder. */
const newAccount = () => ({
  CardNumber: 0,
  VirtualCardNumber: 0,
  PhoneCountryCode: '00351',
  PhoneNumber: '',
  Name: '',
  Email: '',
})
export type Account = ReturnType<typeof newAccount>

export interface Session {
  CardNumber: number
  /** The PIN was given since the app's last start. */
  IsPinAccepted: boolean
}

const newState = () => ({
  accounts: [{ ...newAccount(), CardNumber: 2610000482910, VirtualCardNumber: 5200001734, PhoneNumber: '912345678', Name: 'Marta', Email: 'marta@example.pt' }] as Account[],
  /** By the digest of their cookie. */
  sessions: {} as Record<string, Session>,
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
      const last = JSON.parse(readFileSync(file, 'utf8')) as typeof state
      state = { ...newState(), ...last, accounts: last.accounts.map(account => ({ ...newAccount(), ...account })) }
    } catch {
      console.error(`${file} is no state of this programme, which begins anew.`)
    }
  }
  // At once, so that a missing right shows at the start.
  save()
}

let timer: NodeJS.Timeout | undefined

/** Soon, and at most once a second. */
export function saveSoon() {
  if (file) timer ??= setTimeout(save, 1000).unref()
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
