import { forAnyone, givesWay, serverAction } from '../../runtime/endpoint'
import { boolean, dateTime, decimal, list, named, record, text } from '../../runtime/record'

export type LogActionTypes = 'click' | 'screenView'

/** A tap, or a screen or sheet that came into view. */
export const NavigationLogRec = record({
  IsLoggedInArea: boolean(true),
  Page: text(),
  Functionality: text(),
  ActionType: text('click'),
  Action: text(),
  Value: text(),
  LogId: named('MailingToken', text()),
})

export const TransactionRatingLogRec = record({
  TransactionId: text(),
  RatingScore: text(),
  RatingReasons: text(),
  RatingFeedback: text(),
  Store: text(),
  Campaign: text(),
  LogId: named('MailingToken', text()),
})

export const AppRatingLogRec = record({ RatingScore: text(), RatingReason: text(), RatingFeedback: text() })

/** How long the start took, in milliseconds. */
export const SplashDurationLogRec = record({ Duration: decimal() })

export const MessageLogRec = record({ Module: text(), Message: text(), VirtualCardNumber: named('user', text()) })

/** What became of a push. */
export const MKTCloud_LogRec = record({
  Action: named('action', text()),
  Success: named('success', boolean()),
  Data: named('data', text()),
  VitualCardNumber: named('user', text()),
})

/** What the message hub takes, one at a time. It answers 400 to one that it will never take, and keeps an `Id` once. */
export const HubMessage = record({
  Id: text(),
  MessageType: text(),
  Topic: text(),
  CreatedAt: dateTime(),
  /** The log record, as JSON. */
  Message: text(),
})

/** Where each kind of log record goes. A kind that isn't listed isn't wanted. */
export const GetMessageHub = forAnyone(givesWay(serverAction('Velmora_Logs', 'GetMessageHub', {}, {
  Address: text(),
  Token: text(),
  MessageTypes: list(record({ Kind: text(), MessageType: text(), Topic: text() })),
})))
