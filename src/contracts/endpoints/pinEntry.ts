/*
 * Declares the server calls made at PIN entry, and keeps the biometric label's input and output
 * shapes in one pair that `more.ts` reuses for its own address.
 */
import { forAnyone, serverAction, withoutPin } from '../../runtime/endpoint'
import { integer, text } from '../../runtime/record'
import { startUnblock } from './validation'

const entry = 'Velmora/UI_PinCode/PinValidationEntryApp'

export const StartUnblockFlow = withoutPin(serverAction(entry, 'StartUnblockFlow', ...startUnblock))

/** What the phone's way to recognise its owner is called. */
export const biometricTypes = [{ CheckBiometricType_BiometricType: integer() },
  { Out_GetBiometricType_Record_BiometricType_Label: text() }] as const
/**
 * The spread passes input, then output; `as const` keeps the pair a tuple, without which it
 * wouldn't type-check as two separate arguments.
 */
export const GetBiometric_Types = forAnyone(serverAction(entry, 'GetBiometric_Types', ...biometricTypes))
