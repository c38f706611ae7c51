import {
  AppRatingLogRec,
  MKTCloud_LogRec,
  NavigationLogRec,
  SplashDurationLogRec,
  TransactionRatingLogRec,
  type LogActionTypes,
} from '../contracts/endpoints/logs'
import type { Of } from '../runtime'
import { keepLog } from './sender'

export type Navigation = Partial<Of<typeof NavigationLogRec>> & { Page: string; ActionType?: LogActionTypes }

/** Logs a tap, or what came into view. Nobody waits for it: the record is safe on the phone at once, offline too, and it never throws. */
export const SendNavigationLog = (log: Navigation) => keepLog('Navigation', NavigationLogRec, log)

/** The same for one page: `const Log = logOf(Page)`, and then `Log({ Action: 'close' })`. */
export const logOf =
  (Page: string) =>
  (log: Partial<Navigation> = {}) =>
    SendNavigationLog({ Page, ...log })

export const SendTransactionRatingLog = (log: Partial<Of<typeof TransactionRatingLogRec>>) =>
  keepLog('TransactionRating', TransactionRatingLogRec, log)

export const SendAppRatingLog = (log: Partial<Of<typeof AppRatingLogRec>>) => keepLog('AppRating', AppRatingLogRec, log)

/** How long the start took, in milliseconds. */
export const SendSplashDurationLog = (Duration: number) => keepLog('SplashDuration', SplashDurationLogRec, { Duration })

/** Tells of a push what happened and the names of its values, never the values: they may open a wallet or an account. */
export const SendPushLog = (Action: string, push: object, Success = true) =>
  keepLog('Push', MKTCloud_LogRec, { Action, Success, Data: Object.keys(push).join() })
