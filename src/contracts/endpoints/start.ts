import { dataAction, forAnyone, onOneBar, untilAnswered } from '../../runtime/endpoint'
import { boolean, long, text } from '../../runtime/record'
import { OperationsFlagsBackOfficeRec, Sync_AppVersionRec } from '../records/Velmora_CS/orders'

/** Every start asks this first. A session that is gone is restored with `Token`, which works once. */
export const GetUserInformation = forAnyone(untilAnswered(dataAction('Velmora/Splash/Splash', 'GetUserInformation', {
  /** The session-recovery token kept on the phone. */
  Token: text(),
}, {
  AppVersion: Sync_AppVersionRec,
  /** A cardholder has signed in on this phone and chosen a PIN. */
  IsSignedIn: boolean(),
  VirtualCardNumber: long(),
  /** Names the cardholder in the usage log, and is good for nothing else. */
  LogId: text(),
  /** False where the cardholder wants the app to open without it. */
  IsPinNeeded: boolean(true),
  IsPinBlocked: boolean(),
  /** Takes the place of the kept token, unless it is empty. */
  RecoverSessionToken: text(),
}, onOneBar)))

export const GetVersionControl_OperationFlags = forAnyone(untilAnswered(dataAction('Velmora/Splash/Splash', 'GetVersionControl_OperationFlags', {}, {
  OperationsFlagsBackOffice: OperationsFlagsBackOfficeRec,
}, onOneBar)))
