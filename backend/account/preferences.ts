import { UserPreferencesRec } from '../../src/contracts/records/Velmora_Users_CS'
import type { Of } from '../../src/runtime/record'
import { accountPart } from '../runtime/accountPart'
import type { Account } from '../runtime/cardholder'

/** What the cardholder chose for the account, on whichever phone. */
export const preferencesOf = accountPart('preferences', () => UserPreferencesRec({ IsPinProtected: true }))

export function setPreference(account: Account, name: keyof Of<typeof UserPreferencesRec>, isOn: boolean) {
  preferencesOf(account)[name] = isOn
  settlePoints(account)
}

/** Electronic invoices and coupons by e-mail earn points while they are on. */
export function settlePoints(account: Account) {
  const { IsElectronicInvoiceOn, IsVouchersByEmail } = preferencesOf(account)
  const points = 100 * (Number(IsElectronicInvoiceOn) + Number(IsVouchersByEmail))
  // What was spent meanwhile is taken back from the next ones.
  const change = Math.max(points - account.PointsForLessPaper, -account.Points)
  account.Points += change
  account.PointsForLessPaper += change
}
