// The whole contract with the back end, also what this app doesn't read.

import { boolean, long, record, text, words } from '../../../runtime/record'

/**
 * The back office's orders for an account. Each stands until it is done: another PIN until it is chosen, a removal until the phone ends its
 * session, the end of a block until it was told. Whoever signs in afterwards hears of none.
 */
export const OperationsFlagsBackOfficeRec = record({
  ResetPin: boolean(),
  UnassociateCard: boolean(),
  RemoveAccount: boolean(),
  UnblockNumber: boolean(),
})

/** The same as the back office keeps them for a phone number. */
export const BackOfficeOperationsRec = record({ Id: long(), PhoneNumber: text(), ...OperationsFlagsBackOfficeRec.shape,
  PhoneCountryCode: text('00351') })

/** Stops an app version that the back end no longer accepts. */
export const Sync_AppVersionRec = record({
  Locked: boolean(),
  LokedMessage: words(),
  GoToStore: boolean(),
  GoToUrl: text(),
  LockedTitle: words(),
  IsShowButton: boolean(),
})

/** What support cases can be about. */
export const CaseTypificationDetailRec = record({ Code: text(), Value: text() })
