/*
 * Lists the cardholder's messages as the server gives them and lets each be opened or deleted. One
 * source holds the answer: it feeds the markup, is caught up when the page resumes, and is changed
 * by Delete once the server has replied. The badge on the app's icon is cleared on the way in and
 * on the way out.
 */
import { MenuIconBack } from '../../app/frames/headerIcons'
import { Layout } from '../../app/frames/layouts'
import { DeleteNotificationBy_Id, Get_NotificationList } from '../../contracts/endpoints/notifications'
import { NotificationItem_ISRec } from '../../contracts/records/Velmora_Notifications_IS'
import { NavigationLog } from '../../logging/NavigationLog'
import { clearAppBadge } from '../../platform/phone'
import { dayOf, GetFriendlyFormatByDate, type Of, record, say, Screen, screen, Source, today } from '../../runtime'
import { SnackBar } from '../../services/messages'
import { Button } from '../../ui/Button'
import { EasyPlaceholder } from '../../ui/EasyPlaceholder'
import { Header } from '../../ui/Header'
import { NextIcon } from '../../ui/icons'
import { EmptyState, LoadingFailed, whenRead } from '../../ui/states'
import css from './NotificationsList.module.css'

type Item = Of<typeof NotificationItem_ISRec>

class NotificationsList extends Screen {
  override get flow() {
    return 'UI_NotificationsCenter'
  }

  /**
   * It begins with the endpoint's own empty output, so answer has its usual shape before the first
   * reply.
   */
  Get_NotificationList = new Source(this, Get_NotificationList.outputs(), () => Get_NotificationList())

  /**
   * The phone's back key is given the same handler as the arrow in the header, so both clear the
   * badge. Clearing it isn't awaited and holds up nothing.
   */
  OnInitialize() {
    void clearAppBadge()
    this.onBack(this.BackOnClick)
  }

  async BackOnClick() {
    // Cleared once more, since a message may have come in while the list was open.
    void clearAppBadge()
    await this.back()
  }

  Delete({ Id }: Item) {
    return this.busy(async () => {
      const { Success, ErrorMessage } = await DeleteNotificationBy_Id({ NotificationId: Id })
      // Taken after the server's reply and not before it: the list may have been caught up in the
      // meantime, and an older copy would undo that.
      const { answer } = this.Get_NotificationList
      if (Success)
        this.Get_NotificationList.answer = { ...answer, NotificationList: answer.NotificationList.filter(item => item.Id !== Id) }
      // Deleted already perhaps, on another phone or by a step whose answer got lost.
      else await this.Get_NotificationList.refresh()
      // What counts is whether the message is still listed, not what the server said. If it was
      // gone already, the refresh drops it and nobody is troubled with an error; if it is still
      // there, the server's text is shown. After a success the filter has removed it, so this
      // stays silent.
      if (this.Get_NotificationList.answer.NotificationList.some(item => item.Id === Id)) SnackBar(ErrorMessage)
    })
  }
}

/** Closed it shows how the message begins; open, all of it, with a code to copy perhaps, and what can be done. */
const Notification = ({ item, day, onDelete }: { item: Item; day: string; onDelete?(): unknown }) => (
  <details name="notification" class={css.item} data-new={!item.Is_read || undefined}>
    <summary>
      <b>{item.Title || item.Body}</b>
      <small>
        {!item.Is_read && <span class="spoken">{say('Nova, ', 'New, ')}</span>}
        {GetFriendlyFormatByDate(dayOf(item.Timestamp), day)}
        <NextIcon size={14} />
      </small>
      {item.Title && <p>{item.Body}</p>}
    </summary>
    {item.Title && <p>{item.Body}</p>}
    <Button look="plain" onClick={onDelete}>
      {say('Apagar', 'Delete')}
    </Button>
  </details>
)

/**
 * Gives the placeholder the shape of a real message. It has a title, so the text below it takes up
 * room too, and it is marked as read, so it doesn't look new.
 */
const example = NotificationItem_ISRec({ Title: 'Cupões novos, só na app', Body: 'Chegaram agora e duram poucos dias.', Is_read: true })

/**
 * The day is taken once for each drawing, so all the messages are dated against the same one.
 * IsSuccess is looked at before the length, otherwise a failed answer with an empty list would
 * read as having no messages. The messages share one name on their details elements, so opening
 * one closes the other.
 */
export default screen(record({}), NotificationsList, page => {
  const day = today()
  return (
    <Layout
      OnResume={page.Get_NotificationList.catchUp}
      header={<Header title={say('Notificações', 'Notifications')} start={<MenuIconBack BackEvent={page.BackOnClick} />} />}>
      <NavigationLog Page="NotificationsList" />
      {whenRead(
        page.Get_NotificationList,
        <EasyPlaceholder count={4}>
          <Notification item={example} day={day} />
        </EasyPlaceholder>,
        ({ IsSuccess, NotificationList }) =>
          !IsSuccess ? (
            <LoadingFailed
              of={page.Get_NotificationList}
              text={say(
                'Não foi possível carregar as suas notificações, por favor tente novamente mais tarde',
                'Your notifications could not be loaded, please try again later',
              )}
            />
          ) : NotificationList.length ? (
            NotificationList.map(item => <Notification key={item.Id} item={item} day={day} onDelete={() => page.Delete(item)} />)
          ) : (
            <EmptyState
              picture="/art/help/bell.svg"
              title={say('De momento não existem notificações disponíveis.', 'There are no notifications at the moment.')}
              text={say('Avisos sobre cupões e saldo aparecem aqui.', 'News about coupons and balance will show up here.')}
            />
          ),
      )}
    </Layout>
  )
})
