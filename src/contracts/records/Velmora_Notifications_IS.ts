// The whole contract with the back end, also what this app doesn't read.

import { boolean, dateTime, list, long, named, record, text, words } from '../../runtime/record'

/** A message to the cardholder. */
export const NotificationItem_ISRec = record({
  Id: named('id', text()),
  Notifications_center_id: named('notifications_center_id', text()),
  Title: named('title', words()),
  Body: named('body', words()),
  Timestamp: named('timestamp', dateTime()),
  Is_read: named('is_read', boolean()),
})

export const GetListNotificationsResponse_ISRec = record({ Notifications: named('notifications', list(NotificationItem_ISRec)) })

export const PostTokenNotificationCenterResponse_ISRec = record({
  Access_token: named('access_token', text()),
  Expires_in: named('expires_in', long()),
  Token_type: named('token_type', text()),
  Scope: named('scope', text()),
})
