/*
 * Shows the current event as a story with picture, date, title and text, or says that there is
 * none. A single source feeds it all, and its state decides between placeholder, failure and
 * content.
 */
import { Layout } from '../../app/frames/layouts'
import { Story, StoryTitle } from '../../app/frames/Story'
import { GetUserAppEvents } from '../../contracts/endpoints/home'
import { NavigationLog } from '../../logging/NavigationLog'
import { formatDate, record, say, Screen, screen, Source } from '../../runtime'
import { EasyPlaceholder } from '../../ui/EasyPlaceholder'
import { SafeHtml } from '../../ui/SafeHtml'
import { EmptyState, whenRead } from '../../ui/states'

/** What the programme invites the cardholder to now. Home, a push or a link leads here. */
class EventScreen extends Screen {
  override get flow() {
    return 'UI_AppEvents'
  }

  /**
   * Inside the arrow the bare name means the imported endpoint, not this field, which would need
   * “this”.
   */
  GetUserAppEvents = new Source(this, GetUserAppEvents.outputs(), () => GetUserAppEvents())

  Back() {
    return this.backTo()
  }
}

export default screen(record({}), EventScreen, ({ GetUserAppEvents, Back }) => {
  // Read before anything has arrived: the source starts from the endpoint's blank outputs, so the
  // nested record can be taken apart at the first render.
  const {
    IsNoEvent,
    ApplicationEvent: { ApplicationEventDetailsList: event },
  } = GetUserAppEvents.answer
  // The picture counts as coming only while the source is neither ready nor failed; without the
  // second test it would seem to load for ever after a failure.
  return (
    <Layout>
      <NavigationLog Page="EventScreen" />
      <Story picture={event.ImagePath} isComing={!GetUserAppEvents.isReady && GetUserAppEvents.status !== 'failed'} BackEvent={Back}>
        {whenRead(
          GetUserAppEvents,
          <EasyPlaceholder>
            <StoryTitle label="10-01-2027" title="Uma loja nova" lead="Venha conhecer a loja" />
          </EasyPlaceholder>,
          () =>
            IsNoEvent ? (
              <EmptyState
                picture="/art/help/store.svg"
                title={say('Por agora, nada de novo', 'Nothing new for now')}
                text={say('Avisamos quando houver alguma coisa perto de si.', 'We’ll tell you when there is something near you.')}
              />
            ) : (
              <StoryTitle label={formatDate(event.Date)} title={event.Title} lead={<SafeHtml HtmlText={event.Description} />} />
            ),
        )}
      </Story>
    </Layout>
  )
})
