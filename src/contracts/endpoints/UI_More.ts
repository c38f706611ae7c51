/*
 * Declares `GetBiometric_Types` for the `SetPin` path; `biometricTypes` supplies the remaining
 * arguments.
 */
import { serverAction } from '../../runtime/endpoint'
import { biometricTypes } from './UI_PinCode'

export const GetBiometric_Types = serverAction('Velmora/UI_More/SetPin', 'GetBiometric_Types', ...biometricTypes)
