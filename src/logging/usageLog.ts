import {
  AppRatingLogRec,
  MKTCloud_LogRec,
  NavigationLogRec,
  SplashDurationLogRec,
  TransactionRatingLogRec,
  type LogActionTypes,
} from '../contracts/endpoints/Velmora_Logs'
import type { Of } from '../runtime'
import { keepLog } from './sender'

export type Navigation = Partial<Of<typeof NavigationLogRec>> & { Page: string; ActionType?: LogActionTypes }

/** Logs a tap, or what came into view. Settles once the record is safe on the phone, offline too, and never rejects. */
export const SendNavigationLog = async (log: Navigation) => keepLog('Navigation', NavigationLogRec, log)

/** The same for a step that goes on at once. */
export const SendNavigationLog_Async = (log: Navigation) => void SendNavigationLog(log)

export const SendTransactionRatingLog = async (log: Partial<Of<typeof TransactionRatingLogRec>>) =>
  keepLog('TransactionRating', TransactionRatingLogRec, log)

export const SendAppRatingLog = async (log: Partial<Of<typeof AppRatingLogRec>>) => keepLog('AppRating', AppRatingLogRec, log)

/** How long the start took, in milliseconds. */
export const SendSplashDurationLog = async (Duration: number) => keepLog('SplashDuration', SplashDurationLogRec, { Duration })

/** Tells of a push what happened and the names of its values, never the values: they may open a wallet or an account. */
export const SendPushLog = async (Action: string, push: object, Success = true) =>
  keepLog('Push', MKTCloud_LogRec, { Action, Success, Data: Object.keys(push).join() })
