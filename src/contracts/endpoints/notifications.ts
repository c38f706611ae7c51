import { dataAction, serverAction, untilAnswered } from '../../runtime/endpoint'
import { boolean, rows, text } from '../../runtime/record'
import { NotificationItem_ISRec } from '../records/Velmora_Notifications_IS'

const screen = 'Velmora/UI_NotificationsCenter/NotificationsList'

/** The cardholder's messages, newest first. Each counts as read from then on. */
export const Get_NotificationList = dataAction(screen, 'Get_NotificationList', {},
  { IsSuccess: boolean(), NotificationList: rows(NotificationItem_ISRec) })

/** The session says whose message it is, so `Authorization` may stay empty. */
export const DeleteNotificationBy_Id = untilAnswered(serverAction(screen, 'DeleteNotificationBy_Id',
  { Authorization: text(), NotificationId: text() }, { Success: boolean(), ErrorMessage: text() }))
