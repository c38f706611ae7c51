import type { ScreenName } from '../../runtime'
import { chosenName } from '../../services/app'

/** Where the way in goes on after the password: who has a PIN has been through the rest, and gives it or chooses another. */
export function stepAfterSignIn(HasPin: boolean, name: string, IsNewPinNeeded: boolean): [ScreenName, Record<string, unknown>] {
  if (HasPin) return ['RecoveryAndValidationPin', { IsPinConfiguration: IsNewPinNeeded, IsFromPinRecovery: IsNewPinNeeded }]
  return [chosenName(name) ? 'FirstPinConfiguration' : 'Step1_UserName_V2', {}]
}

/** What support finds in the log when somebody has chosen another PIN. The number with which they sign in isn't for the log. */
export const pinFlowMessage = (IsFromPinRecovery: boolean) =>
  `Reconfiguration PIN - Confirmation Pin${IsFromPinRecovery ? '  from Pin recovery' : ''}`
