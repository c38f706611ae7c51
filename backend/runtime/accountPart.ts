import type { Account } from './cardholder'
import { personOf, type Cardholder } from '../programme/cardholders'

/**
 * What one area remembers of each cardholder, declared beside its answers:
 * `const parkingOf = accountPart('parking', () => ({ Plates: [] as string[] }))`, then `parkingOf(account).Plates`.
 */
export function accountPart<T extends object>(name: string, begin: (person: Cardholder) => T): (account: Account) => T {
  const known = new WeakMap<Account, T>()
  return account => {
    let part = known.get(account)
    if (!part) {
      // What the area has learned to remember since the last run begins as new.
      part = account.Parts[name] = { ...begin(personOf(account)), ...account.Parts[name] }
      known.set(account, part as T)
    }
    return part as T
  }
}
