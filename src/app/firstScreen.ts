import type { OperationsFlagsBackOfficeRec, Sync_AppVersionRec } from '../contracts/records/Velmora_CS'
import type { Of, ScreenName } from '../runtime'

/** What the start has learned when it chooses the first screen. */
export interface Start {
  AppVersion: Of<typeof Sync_AppVersionRec>
  IsSignedIn: boolean
  /** Somebody was, and nothing on the phone restores that. */
  IsSessionOver: boolean
  IsPinNeeded: boolean
  IsPinBlocked: boolean
  Orders: Of<typeof OperationsFlagsBackOfficeRec>
}

/** The version lock stops everybody; then come the back office's orders; a known cardholder meets the PIN, or is at home at once. */
export function firstScreen({
  AppVersion,
  IsSignedIn,
  IsSessionOver,
  IsPinNeeded,
  IsPinBlocked,
  Orders,
}: Start): [ScreenName, Record<string, unknown>] {
  if (AppVersion.Locked) return ['Locked', AppVersion]
  if (Orders.RemoveAccount || Orders.UnassociateCard) return ['Step1_2_TermsAndConditions', {}]
  if (!IsSignedIn) return IsSessionOver ? ['IncidentScreen', { IsInvalidSession: true }] : ['Step1_2_TermsAndConditions', {}]
  if (Orders.ResetPin) return ['Step2_1_1_PinRecovery', {}]
  if (!IsPinNeeded) return ['HomePage', {}]
  return ['PinValidationEntryApp', { IsPinBlocked: IsPinBlocked && !Orders.UnblockNumber }]
}
