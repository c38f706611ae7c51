import { serverAction, untilAnswered } from '../../runtime/endpoint'
import { boolean, list, text } from '../../runtime/record'
import { UserProfileRec } from '../records/Velmora_CS/identity'
import { SavingsRec } from '../records/Velmora_Users_CS'

/** What the programme saved the customer, by store brand and month. */
export const Get_Savings_LM = serverAction('Velmora_MCS', 'Get_Savings_LM', {}, { Success: boolean(true), Savings: list(SavingsRec) })

/** The account joins or leaves the beta programme; `Message` is the reason. */
export const ActivateBetaStatus = untilAnswered(serverAction('Velmora_MCS', 'ActivateBetaStatus', { Message: text() },
  { IsSuccess: boolean() }))
export const InactivateBetaStatus = untilAnswered(serverAction('Velmora_MCS', 'InactivateBetaStatus', { Message: text() },
  { IsSuccess: boolean() }))

/** What a beta tester has to say. */
export const InsertBetaFeedback = serverAction('Velmora_MCS', 'InsertBetaFeedback', { FeedBack: text() }, { IsSuccess: boolean() })

/** Keeps what the cardholder changed in the profile; with `UpdateMDMProfile`, also in the customer's master data. */
export const UpdateUserProfile = untilAnswered(serverAction('Velmora_MCS', 'UpdateUserProfile',
  { UserProfile: UserProfileRec, UpdateMDMProfile: boolean() },
  { Success: boolean(), ErrorMessage: text() }))

/** How the cardholder opens the app: "FaceID", "Fingerprint" or "No BiometricType". */
export const SetProfileBiometric = serverAction('Velmora_MCS', 'SetProfileBiometric', {
  UseBiometric: boolean(),
  BiometricType: text(),
  /** The phone's answer to the challenge for a new key, which opens the app in place of the PIN. */
  NewKey: text(),
}, { IsSuccess: boolean() })
