import { dataAction, forAnyone, serverAction, untilAnswered, withoutPin } from '../../runtime/endpoint'
import { boolean, integer, long, text } from '../../runtime/record'
import { Sync_InformationDetailRec } from '../records/Velmora_CS/information'

/** For a phone on which nobody has signed in yet; the others have them from the synchronisation. */
export const GetTermsAndConditions = forAnyone(dataAction('Velmora/UI_Validations/Step1_2_TermsAndConditions', 'GetTermsAndConditions', {},
  { Information: Sync_InformationDetailRec }))

const newPin = 'Velmora/UI_Validations/RecoveryAndValidationPin'

export const IsAccountBlocked = withoutPin(serverAction(newPin, 'IsAccountBlocked',
  { PhoneNumber: long(), PhoneCountryCode: text() }, { IsBlocked: boolean() }))

/** Replaces a forgotten PIN and lifts a block, for a cardholder who has proved who they are. */
export const ResetPin = withoutPin(untilAnswered(serverAction(newPin, 'ResetPin', { NewPinEncrypted: text(), IsPortal: boolean() },
  { IsSuccess: boolean(), InvalidIDMAccessToken: boolean() })))

/** The e-mail with a code, where the account has an address and hasn't had too many. */
const sentCode = { IsEmailUnblockFlow: boolean(), EmailAddressMasked: text(), ProcessNonce: text() }

/** The number stands on the card, so it only says who it is. Where no password was just given, an e-mailed code then proves it. */
export const RecoverPinByCardNumber = withoutPin(serverAction('Velmora/UI_Validations/Step2_1_1_PinRecovery',
  'RecoverPinByCardNumber', { CardNumber: long() },
  { Success: boolean(), IsProven: boolean(), RemainingAttempts: integer(), ...sentCode }))

const unblock = 'Velmora/UI_Validations/UnblockAccountEmail'

export const startUnblock = [{ IsPortal: boolean(), PhoneCountryCode: text(), PhoneNumber: text() }, sentCode] as const
export const StartUnblockFlow = withoutPin(serverAction(unblock, 'StartUnblockFlow', ...startUnblock))

/** The right code lifts the block and allows a new PIN. */
export const RecoveryCode_ValidateFromEmail_IM = withoutPin(serverAction(unblock, 'RecoveryCode_ValidateFromEmail_IM',
  { IsPortal: boolean(), Code: text(), Nonce: text() },
  { Success: boolean(), IsWrongCode: boolean(), ValidationToken: text(), DimId: text() }))
