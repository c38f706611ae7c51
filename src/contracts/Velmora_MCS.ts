import { serverAction } from '../runtime/endpoint'
import { boolean, record, text } from '../runtime/record'

/** One option of a drop-down list, which travels as a list of `OptionsRec`. */
export const SelectRec = record({ Code: text(), Value: text() })
export const OptionsRec = record({ X_COMBO: SelectRec })

/** What checking a field of a form gave. */
export const InputValidationsRec = record({ Valid: boolean(true), ValidMessage: text() })

/** An error whose code is a text. */
export const TextTextRecord = record({ ErrorCode: text(), ErrorMessage: text() })

/** The account joins or leaves the beta programme; `Message` is the reason. */
export const ActivateBetaStatus = serverAction('Velmora_MCS', 'ActivateBetaStatus', { Message: text() }, { IsSuccess: boolean() })
export const InactivateBetaStatus = serverAction('Velmora_MCS', 'InactivateBetaStatus', { Message: text() }, { IsSuccess: boolean() })

/** How the cardholder opens the app: "FaceID", "Fingerprint" or "No BiometricType". */
export const SetProfileBiometric = serverAction('Velmora_MCS', 'SetProfileBiometric', { UseBiometric: boolean(), BiometricType: text() }, {})
