import { voucherValues } from '../../../contracts/endpoints/charity'

/** One to three letters find nothing worth a call. */
export const isSearched = (name: string) => name.length === 0 || name.length >= 4

/** A district has its capital's name, which is said once. */
export const regionOf = ({ Municipality, District }: { Municipality: string; District: string }) =>
  Municipality === District ? District : `${Municipality}, ${District}`

export const totalOf = ([first, second]: readonly [number, number]) => first * voucherValues[0] + second * voucherValues[1]

interface Means {
  /** As the phone knows it; what the last synchronisation didn't confirm pays nothing. */
  balance: { Value: number; LastSyncSuccess: boolean }
  /** The cardholder chose the bank card, or the vouchers once came to more than the balance. */
  wantsCard: boolean
  /** The pay service can charge one. */
  hasCard: boolean
}

export const canBalancePay = (total: number, { Value, LastSyncSuccess }: Means['balance']) => LastSyncSuccess && Value >= total

/** What pays is what the screen shows and what is sent: one answer for both. */
export const payerOf = (total: number, { balance, wantsCard, hasCard }: Means): 'balance' | 'card' | undefined =>
  !wantsCard && canBalancePay(total, balance) ? 'balance' : hasCard ? 'card' : undefined
