import { pointsForLessPaper } from '../../src/contracts/endpoints/account'
import { today } from '../../src/runtime/dates'
import { UserPreferencesRec } from '../../src/contracts/records/Velmora_Users_CS'
import type { Of } from '../../src/runtime/record'
import { accountPart } from '../runtime/accountPart'
import type { Account } from '../runtime/cardholder'
import { onItsDay } from '../runtime/due'
import type { Caller } from '../runtime/sessions'
import { nextMonth } from '../programme/dates'

/** What the cardholder chose for the account, on whichever phone. */
export const preferencesOf = accountPart('preferences', () => UserPreferencesRec())

/** The same as a phone shows it: whether the app asks for the PIN concerns that phone alone. */
export const preferencesOn = ({ account, session }: Pick<Caller, 'account' | 'session'>) => ({
  ...preferencesOf(account),
  IsPinProtected: !session.OpensWithoutPin,
})

export function setPreference(account: Account, name: keyof Of<typeof UserPreferencesRec>, isOn: boolean) {
  preferencesOf(account)[name] = isOn
  settlePoints(account)
}

/** Electronic invoices and coupons by e-mail earn points while they are on. */
export function settlePoints(account: Account) {
  const { IsElectronicInvoiceOn, IsVouchersByEmail } = preferencesOf(account)
  const points = pointsForLessPaper * (Number(IsElectronicInvoiceOn) + Number(IsVouchersByEmail))
  // What was spent meanwhile is taken back from the next ones.
  const change = Math.max(points - account.PointsForLessPaper, -account.Points)
  account.Points += change
  account.PointsForLessPaper += change
}

const pointsOf = accountPart('points', () => ({ EndOn: nextMonth(today()) }))

/** Points are good until the month ends. What earns some while it is on earns them anew. */
onItsDay(account => {
  const points = pointsOf(account)
  if (points.EndOn > today()) return
  Object.assign(account, { Points: 0, PointsForLessPaper: 0 })
  settlePoints(account)
  points.EndOn = nextMonth(today())
})
