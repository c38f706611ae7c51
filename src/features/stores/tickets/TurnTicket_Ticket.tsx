/*
 * Shows one ticket with the number being served now, and follows the queue while the page is open.
 * The ticket is read from the phone first, and the store's queue is then asked for with the store
 * id found on it. A timer and the return to the app both refresh the ticket, which brings the
 * queue along. A failed queue read leaves the ticket on the page and adds a note that the number
 * may be old.
 */
import { originOf } from '../../../app/destinations'
import { MenuIconBack } from '../../../app/frames/headerIcons'
import { Layout } from '../../../app/frames/layouts'
import { BrandSign } from '../../../blocks/BrandSign'
import { GetServicesFromStore as endpoints } from '../../../contracts/endpoints/queues'
import { NavigationLog } from '../../../logging/NavigationLog'
import { boolean, formatDate, formatHour, long, now, type Of, record, say, screen, Source } from '../../../runtime'
import { Button } from '../../../ui/Button'
import { EasyPlaceholder } from '../../../ui/EasyPlaceholder'
import { Header } from '../../../ui/Header'
import { EmptyState, whenRead } from '../../../ui/states'
import { TurnTicketScreen } from '../flow'
import { pictureOf } from './pictures'
import { GetLocalTurnTickets, type OwnTicket } from './queries'
import css from './TurnTicket_Ticket.module.css'
import { numberOf, serviceOf, tolerance, turnOf } from './turns'

const Inputs = record({
  /** Without it, the newest ticket. */
  TicketId: long(),
  IsFromHomepage: boolean(),
})

/**
 * The source in the class has the same name: with this in front it is the source, without it the
 * endpoint, which also supplies the empty answer through outputs.
 */
const GetServicesFromStore = endpoints.TurnTicket_Ticket

class TurnTicket_Ticket extends TurnTicketScreen<Of<typeof Inputs>> {
  /**
   * With tickets 7 and 5 stored in that order, a TicketId of 5 keeps just that one, while 0 keeps
   * both and Own takes 7. An id that isn't found gives an empty list, and the page says that there
   * is no ticket.
   */
  GetLocalTurnTicket = new Source<OwnTicket[]>(this, [], async () => {
    const { TicketId } = this.inputs
    return (await GetLocalTurnTickets(now())).filter(({ LocalTurnTicket }) => !TicketId || LocalTurnTicket.Id === TicketId)
  })
  /** The ticket holds without a network too: only the queue stands still then. */
  GetServicesFromStore = new Source(
    this,
    GetServicesFromStore.outputs(),
    async () =>
      this.Own ? GetServicesFromStore({ RetailStoreId: this.Own.LocalTurnTicket.RetailStoreId }) : GetServicesFromStore.outputs(),
    {
      after: this.GetLocalTurnTicket,
      failsQuietly: true,
      // Runs after a failed read too, which is how the flag can be raised at all.
      then: (): void => {
        // Changes only when a read has ended. After a failure the note stays through the next
        // attempt and goes once that one succeeds.
        this.IsQueueOld = this.GetServicesFromStore.status === 'failed'
      },
    },
  )
  /** It is said until an answer comes, also while the queue is read again. */
  IsQueueOld = false

  get Own(): OwnTicket | undefined {
    return this.GetLocalTurnTicket.answer[0]
  }
  /**
   * The ticket's own store id is passed as the store to compare with, so the match depends on the
   * service. Undefined without a ticket, and until the queue has answered.
   */
  get Service() {
    return (
      this.Own &&
      serviceOf(this.Own.LocalTurnTicket, this.Own.LocalTurnTicket.RetailStoreId, this.GetServicesFromStore.answer.StoreServices.Services)
    )
  }

  OnReady() {
    this.onBack(this.GoBack)
    // Three reads a minute at most from this timer; Follow skips those that fall while the page is
    // hidden.
    this.every(20_000, this.Follow)
  }

  /** The queue is read again behind the ticket. */
  async Follow() {
    // Refreshing the ticket is enough, since the queue's source is set to run after it. Nothing is
    // asked while hidden, and OnResume catches up when the cardholder returns.
    if (!document.hidden) await this.GetLocalTurnTicket.refresh()
  }

  GoBack() {
    return this.backTo(originOf(this.inputs))
  }
}

/**
 * Everything that comes from the phone is drawn in any case. Without a Service the heading is a
 * general one, the number being served is an ellipsis and the turn is left out.
 */
function ticket(page: TurnTicket_Ticket, { LocalTurnTicket: own, LocalStore, LocalInsignia }: OwnTicket) {
  const { Service } = page
  const { InsigniaCode, ServiceCode, Series, IssuedNumber, IssuedOn } = own
  const turn = Service && turnOf(own, Service.Number)
  return (
    <div class={css.page}>
      <div class={css.store}>
        <BrandSign brand={LocalInsignia} />
        <h2>{LocalStore.Name}</h2>
      </div>
      <div class={css.machine} />
      <div class={css.paper}>
        <article class={css.ticket} data-turn={turn?.state === 'turn'} style={{ '--brand': LocalInsignia.Color || 'var(--Red-Color)' }}>
          <img src={pictureOf(InsigniaCode, ServiceCode)} alt="" />
          <h3>{Service ? Service.Name : say('A sua senha', 'Your ticket')}</h3>
          <strong>{numberOf(Series, IssuedNumber)}</strong>
          <div role="status">
            {turn && <p class={css.left}>{turn.text}</p>}
            {turn?.state === 'turn' && <p>{say('Dirija-se ao balcão', 'Go to the counter')}</p>}
            {page.IsQueueOld && <p>{say('Sem resposta: a fila pode já ter avançado.', 'No answer: the queue may have moved on.')}</p>}
          </div>
          <p class={css.taken}>
            {say('Tirada a', 'Taken on')} {formatDate(IssuedOn)}, {say('às', 'at')} {formatHour(IssuedOn)}
          </p>
          <dl>
            <div>
              <dt>{say('A atender', 'Serving')}</dt>
              <dd>{Service ? numberOf(Service.Series, Service.Number) : '…'}</dd>
            </div>
            <div>
              <dt>{say('Tolerância', 'Tolerance')}</dt>
              <dd>
                {tolerance} {say('senhas', 'tickets')}
              </dd>
            </div>
          </dl>
        </article>
      </div>
    </div>
  )
}

/**
 * A constant and not a function, as nothing in it depends on the page or the language.
 */
const skeleton = (
  <EasyPlaceholder>
    <div class={css.page}>
      <div class={css.store}>
        <BrandSign />
        <h2>Brevanta Solum</h2>
      </div>
      <div class={css.machine} />
    </div>
  </EasyPlaceholder>
)

/**
 * Reached once the tickets are read and none fits, either because there are none or because the
 * requested id is gone.
 */
const none = (page: TurnTicket_Ticket) => (
  <EmptyState
    picture="/art/queues/ticket.svg"
    title={say('Não tem nenhuma senha', 'You have no ticket')}
    text={say('Tire uma e siga aqui a sua vez.', 'Take one and follow the queue here.')}>
    <Button onClick={() => page.backTo('TurnTicket_List')}>{say('Tirar senha', 'Take a ticket')}</Button>
  </EmptyState>
)

/**
 * Waits for the ticket alone and not for the queue, so a slow or missing network doesn't hold the
 * ticket back.
 */
export default screen(Inputs, TurnTicket_Ticket, page => (
  <Layout
    IsGroundSoft
    OnResume={page.Follow}
    header={<Header title={say('A sua senha', 'Your ticket')} start={<MenuIconBack BackEvent={page.GoBack} />} />}>
    <NavigationLog Page="TurnTicket_Ticket" />
    {whenRead(page.GetLocalTurnTicket, skeleton, ([own]) => (own ? ticket(page, own) : none(page)))}
  </Layout>
))
