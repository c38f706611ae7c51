/*
 * Counts, lists and deletes notifications directly in the account's own array, so each request
 * sees what earlier ones changed.
 */
import { GetUnreadNotifications } from '../../src/contracts/endpoints/home'
import { DeleteNotificationBy_Id, Get_NotificationList } from '../../src/contracts/endpoints/notifications'
import { NotificationItem_ISRec } from '../../src/contracts/records/Velmora_Notifications_IS'
import { answer } from '../runtime/answer'

answer(GetUnreadNotifications, (_, { account }) => ({ UnreadNotifications: account.Notifications.filter(({ IsRead }) => !IsRead).length }))

answer(Get_NotificationList, (_, { account, say }) => {
  // The rows are built before anything is marked as read, so the app still learns which ones were
  // new.
  const NotificationList = account.Notifications.map(({ Id, Title, Body, Timestamp, IsRead }) =>
    NotificationItem_ISRec({ Id, Title: say(...Title), Body: say(...Body), Timestamp, Is_read: IsRead }),
  )
  // Fetching the list is what marks it as read; the unread count is 0 afterwards.
  for (const notification of account.Notifications) notification.IsRead = true
  return { IsSuccess: true, NotificationList }
})

answer(DeleteNotificationBy_Id, ({ NotificationId }, { account, say }) => {
  const place = account.Notifications.findIndex(({ Id }) => Id === NotificationId)
  // Also the answer to deleting the same notification twice. Without it, splice at -1 would remove
  // the last one.
  if (place < 0) return { ErrorMessage: say('Esta notificação já não existe.', 'This notification no longer exists.') }
  account.Notifications.splice(place, 1)
  return { Success: true }
})
