import { dataAction, forAnyone, onOneBar, untilAnswered } from '../../runtime/endpoint'
import { boolean, long, text } from '../../runtime/record'
import { OperationsFlagsBackOfficeRec, Sync_AppVersionRec } from '../records/Velmora_CS/orders'

const askWhoIsHere = () => forAnyone(dataAction('Velmora/Splash/Splash', 'GetUserInformation', {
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
}, onOneBar))

/** Every start asks this first. */
export const GetUserInformation = untilAnswered(askWhoIsHere())

/** Asks the same with `Token`, which restores a session that is gone. It works once, so this isn't sent again. */
export const RestoreSession = askWhoIsHere()

export const GetVersionControl_OperationFlags = forAnyone(untilAnswered(dataAction('Velmora/Splash/Splash', 'GetVersionControl_OperationFlags', {}, {
  OperationsFlagsBackOffice: OperationsFlagsBackOfficeRec,
}, onOneBar)))
