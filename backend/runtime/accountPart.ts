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

/** The same for what comes again, such as a festival: nothing that somebody had for the last one is good for the next. `round` counts them, from 0. */
export function roundPart<T extends object>(
  name: string,
  round: () => number,
  begin: (person: Cardholder, round: number) => T,
): (account: Account) => T {
  const partOf = accountPart(name, person => ({ Round: round(), ...begin(person, round()) }))
  return account => {
    const part = partOf(account)
    return part.Round === round() ? part : Object.assign(part, begin(personOf(account), round()), { Round: round() })
  }
}
