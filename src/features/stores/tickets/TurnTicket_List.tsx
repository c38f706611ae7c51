/*
 * Shows the queues of one store beside the cardholder's own tickets, and lets them take a ticket,
 * open one or change store. OnInitialize settles the store first, because the sources that read
 * the store and its services ask for whatever RetailStoreId holds when they run. Each answer about
 * the services then goes through DeleteExceeded, which drops tickets whose turn has passed, and
 * the getters work out from the answers what the page draws. TurnTicket extends the class for a
 * single queue: it overrides how the services are read and which are offered, and draws itself
 * with the same queuesPage.
 */
import type { ComponentChildren } from 'preact'
import { originOf } from '../../../app/destinations'
import { MenuIconBack } from '../../../app/frames/headerIcons'
import { Layout } from '../../../app/frames/layouts'
import { follow, once } from '../../../app/steps/once'
import { BrandSign } from '../../../blocks/BrandSign'
import { UserAvatar } from '../../../blocks/cards'
import { GetStoreServices } from '../../../contracts/endpoints/queues'
import { StoreServicesRec } from '../../../contracts/records/Velmora_Quevo_IS'
import { GetLocalUserInfo } from '../../../localdb/settings'
import { NavigationLog } from '../../../logging/NavigationLog'
import { logOf } from '../../../logging/usageLog'
import { boolean, type Long, now, type Of, preload, record, say, screen, Source, text } from '../../../runtime'
import { chosenName } from '../../../services/app'
import { GetDeviceInfoStructure } from '../../../services/device'
import { SnackBar } from '../../../services/messages'
import { Button } from '../../../ui/Button'
import { ConfirmSheet } from '../../../ui/ConfirmSheet'
import { EasyPlaceholder } from '../../../ui/EasyPlaceholder'
import { Header } from '../../../ui/Header'
import { TicketIcon } from '../../../ui/icons'
import { ListItem } from '../../../ui/ListItem'
import { Ticket } from '../../../ui/Paper'
import { RoundPicture } from '../../../ui/RoundPicture'
import { EmptyState, whenRead } from '../../../ui/states'
import { Sentence } from '../../../ui/Words'
import { GetLocalInsignias } from '../finder/queries'
import { TurnTicketScreen } from '../flow'
import { BottomSheet_TurnTicket } from './BottomSheet_TurnTicket'
import { pictureOf } from './pictures'
import { GetLocalStoresByID, GetLocalTurnTickets, type OwnTicket } from './queries'
import { TakeTicket } from './steps'
import css from './TurnTicket_List.module.css'
import { DeleteExpiredTurnTickets, numberOf, serviceOf, turnOf, TurnTicket_DeleteExceededTolerance, type Service } from './turns'

/**
 * TurnTicket is drawn by the same queuesPage, so both screens are logged under this page name.
 */
const Page = 'TurnTicket'
const Log = logOf(Page)

/**
 * A plain object and not yet a record, so that TurnTicket can spread the same fields into its own
 * inputs next to Queue.
 */
export const queuesInputs = {
  /** The chosen brand's `Code_Upper` and the store's `RentalStoreID`. Without them it is the store of the newest ticket. */
  SelectedInsigniaCode: text(),
  SelectedRetailStoreId: text(),
  IsFromHomepage: boolean(),
}
const Inputs = record(queuesInputs)

/** The queues of a store, and the cardholder's own tickets. */
export class TurnTicket_List<I extends Of<typeof Inputs> = Of<typeof Inputs>> extends TurnTicketScreen<I> {
  /**
   * These two start from the inputs, but OnInitialize and the store's row may fill them later.
   * Code that needs the current store reads the fields; the inputs tell only what the page was
   * opened with.
   */
  InsigniaCode = this.inputs.SelectedInsigniaCode
  RetailStoreId = this.inputs.SelectedRetailStoreId

  GetLocalInsignias = new Source(this, [], GetLocalInsignias)
  /**
   * The brand code is filled from the store's row only while it is still empty. A page opened with
   * a store but no brand gets its code here, while one given by the inputs or by the newest ticket
   * stays. Without a row it remains empty.
   */
  GetLocalStoresByID = new Source(this, [], () => GetLocalStoresByID(this.RetailStoreId), {
    then: ([store]) => {
      this.InsigniaCode ||= store?.LocalInsignia.Code_Upper ?? ''
    },
  })
  /**
   * The time is taken anew at each read, so a refresh asks for the tickets as of that moment and
   * not as of when the page was opened.
   */
  GetLocalTurnTickets = new Source<OwnTicket[]>(this, [], () => GetLocalTurnTickets(now()))
  GetLocalUserInfo = new Source(this, [], GetLocalUserInfo)
  /**
   * ReadServices is called through the instance, so a subclass's override is the one that runs.
   * The tickets are checked after the answer is in, because DeleteExceeded compares them with the
   * new numbers in Services.
   */
  GetStoreServices = new Source<Of<typeof StoreServicesRec>>(this, StoreServicesRec(), () => this.ReadServices(), {
    then: () => this.DeleteExceeded(),
  })

  BottomSheet_SelectStore_IsOpen = false
  BottomSheet_TakeTicket_IsOpen = false
  /**
   * The code is kept and not the service itself: the service is replaced with each answer, and
   * Chosen looks up the current one.
   */
  ChosenCode = ''
  /** How often the cardholder has asked how it stands. */
  Updates = 0

  get UserName() {
    return chosenName(this.GetLocalUserInfo.answer[0]?.LocalUserInfo.UserProfile_UserName)
  }
  get Store() {
    return this.GetLocalStoresByID.answer[0]
  }
  /**
   * TurnTicket overrides this with another endpoint. An override has to return the same record,
   * since Services and DeleteExceeded read from it.
   */
  async ReadServices() {
    return (await GetStoreServices({ SelectedRetailStoreId: this.RetailStoreId })).StoreServices
  }

  get Services() {
    return this.GetStoreServices.answer.Services
  }
  /** The service that the sheet asks about, as its queue stands now. */
  get Chosen() {
    // Undefined when nothing was chosen or when the latest answer no longer has that code. The
    // page then leaves out the confirming sheet, and with it the button that calls TakeTicket.
    return this.Services.find(({ Code }) => Code === this.ChosenCode)
  }
  get Tickets() {
    return this.GetLocalTurnTickets.answer
  }

  /** What the page is about. */
  get Offered() {
    return this.Services
  }

  /** Where there is a ticket for it already, the ticket stands for the service. */
  get FreeServices() {
    // Each service is handed to serviceOf as a list of one, so a ticket matches just that service
    // at this store. With services A and B offered and a ticket for B here, A is left; a ticket
    // for B at another store removes nothing.
    return this.Offered.filter(
      service => !this.Tickets.some(({ LocalTurnTicket }) => serviceOf(LocalTurnTicket, this.RetailStoreId, [service])),
    )
  }

  /** The page is about one queue, and the cardholder doesn't wait there yet. */
  get Only() {
    // The count is taken from Offered and not from FreeServices. Two offered services with a
    // ticket for one leave one free, yet the page still shows a list. One offered service with a
    // ticket for it leaves FreeServices empty, so this is undefined as well.
    return this.Offered.length === 1 ? this.FreeServices[0] : undefined
  }

  /**
   * Settles the store before the page is ready. A store from the inputs wins, then the newest
   * ticket's; with neither, the cardholder is sent to the menu. TurnTicket sets RetailStoreId from
   * the cardholder's own ticket before calling this, and so takes the early return.
   */
  async OnInitialize() {
    // Goes before the newest ticket is looked up, so that an expired one can't decide which store
    // is shown.
    await DeleteExpiredTurnTickets()
    if (this.RetailStoreId) return
    const { LocalTurnTicket: newest } = await GetLocalTurnTickets.first(now())
    // Who waits nowhere yet begins in the menu: it finds the stores nearby.
    if (!newest.RetailStoreId) return this.go('More', { OpenTurnTicket: true, IsFromHomepage: this.inputs.IsFromHomepage })
    // Brand and store come from the same ticket and are set together, because pictures and new
    // tickets use them as a pair.
    Object.assign(this, { InsigniaCode: newest.InsigniaCode, RetailStoreId: newest.RetailStoreId })
  }

  OnReady() {
    this.onBack(this.OnBackClickAndroid)
    follow(this, [TakeTicket], () => this.GetLocalTurnTickets.refresh())
  }

  /**
   * Tells the cardholder when a ticket's turn has passed, and brings the list up to date. It reads
   * the tickets itself instead of using the Tickets getter, as the services may answer before that
   * source has.
   */
  async DeleteExceeded() {
    const tickets = (await GetLocalTurnTickets(now())).map(({ LocalTurnTicket }) => LocalTurnTicket)
    const { NotExpiredTurnTickets } = await TurnTicket_DeleteExceededTolerance(tickets, this.RetailStoreId, this.Services)
    // The comparison is by object identity, so the returned list has to hold the very objects
    // passed in, not copies. When several tickets are over, the message names just the first.
    const over = tickets.find(ticket => !NotExpiredTurnTickets.includes(ticket))
    if (!over) return
    SnackBar(
      say(
        `A vez da senha ${numberOf(over.Series, over.IssuedNumber)} já passou.`,
        `Ticket ${numberOf(over.Series, over.IssuedNumber)} has already been called.`,
      ),
    )
    // The answer on the page was read before the check, so without this the passed ticket would
    // stay in the list.
    await this.GetLocalTurnTickets.refresh()
  }

  /**
   * The count goes up after both reads are done, so the spoken text is renewed with the new
   * numbers. If a read rejects, the count stays and nothing is announced.
   */
  UpdateOnClick() {
    return this.busy(async () => {
      await this.Update()
      this.Updates++
    })
  }
  /**
   * Also runs when the app is resumed. It leaves Updates alone, so returning to the page doesn't
   * count as the cardholder asking.
   */
  Update() {
    return Promise.all([this.GetStoreServices.refresh(), this.GetLocalTurnTickets.refresh()])
  }

  SelectService(service: Service) {
    this.ChosenCode = service.Code
    this.BottomSheet_TakeTicket_IsOpen = true
    // Where the network goes after the answer, the ticket is seen all the same.
    void preload('TurnTicket_Ticket')
  }

  /**
   * Chosen can't be missing here: the sheet holding the button is drawn only while there is one.
   */
  TakeTicket() {
    const { Code: ServiceCode, Name: Service } = this.Chosen!
    // Taken before the request starts, so a refresh in the meantime can't change which store and
    // brand the ticket is for.
    const { InsigniaCode, RetailStoreId } = this
    return this.busy(async () => {
      const { DeviceId } = GetDeviceInfoStructure()
      // The callback closes the sheet and explains that the queue gives no more tickets. The
      // ticket page is opened only when there is an outcome.
      const outcome = await once(TakeTicket, { ServiceCode, RetailStoreId, DeviceId, InsigniaCode, Service }, () => {
        this.BottomSheet_TakeTicket_IsOpen = false
        SnackBar(
          say('Este serviço já não dá senhas hoje. Fale com a loja.', 'This counter has no more tickets today. Please ask at the store.'),
          5000,
        )
      })
      // The newest one.
      if (outcome) await this.ShowTicket(0)
    })
  }

  /**
   * An id of 0 stands for no particular ticket: the ticket page then keeps them all and shows the
   * first. The rows of the list pass a real id.
   */
  ShowTicket(TicketId: Long) {
    this.BottomSheet_TakeTicket_IsOpen = false
    return this.go('TurnTicket_Ticket', { TicketId })
  }

  /**
   * The page is opened again with the new store as its input, so the store, services and brand all
   * start afresh instead of being mixed with the old ones. The picker calls the id
   * SelectedRentalStoreId, the inputs SelectedRetailStoreId.
   */
  ChangeStore({ SelectedRentalStoreId, SelectedInsigniaCode }: { SelectedRentalStoreId: string; SelectedInsigniaCode: string }) {
    this.BottomSheet_SelectStore_IsOpen = false
    return this.backTo('TurnTicket_List', { ...this.inputs, SelectedInsigniaCode, SelectedRetailStoreId: SelectedRentalStoreId }, 'None')
  }

  /** The cardholder closed a sheet without choosing anything. */
  BottomSheet_CloseAll() {
    // Both sheets share this handler, so both flags are cleared whichever was open. ChosenCode
    // stays, which keeps the confirming sheet's content in place while it closes.
    this.BottomSheet_TakeTicket_IsOpen = this.BottomSheet_SelectStore_IsOpen = false
    Log({
      Functionality: 'ConfirmTicketBottomSheet',
      Action: 'cancel',
      Value: `${this.InsigniaCode} ${this.ChosenCode} ${this.RetailStoreId}`,
    })
  }

  OnBackClickAndroid() {
    return this.backTo(originOf(this.inputs) ?? 'More')
  }
}

/**
 * A ticket for another store, or one whose services aren't read yet, has no service here. Its row
 * then shows the store's name and an icon in place of the service's name and the number being
 * served.
 */
const own = (page: TurnTicket_List, { LocalTurnTicket: ticket, LocalStore, LocalInsignia }: OwnTicket) => {
  const service = serviceOf(ticket, page.RetailStoreId, page.Services)
  const turn = service && turnOf(ticket, service.Number)
  return (
    <li key={ticket.Id}>
      <button
        type="button"
        class={css.own}
        data-turn={turn?.state === 'turn'}
        style={{ '--brand': LocalInsignia.Color || 'var(--Red-Color)' }}
        onClick={() => page.ShowTicket(ticket.Id)}>
        <Ticket isRow class={css.ticket}>
          <span>
            <small>{service ? service.Name : LocalStore.Name}</small>
            <strong>{numberOf(ticket.Series, ticket.IssuedNumber)}</strong>
            {turn && <small>{turn.text}</small>}
          </span>
          <span class={css.served}>
            {service ? (
              <>
                <small>{say('A atender', 'Serving')}</small>
                <b>{numberOf(service.Series, service.Number)}</b>
              </>
            ) : (
              <TicketIcon size={32} />
            )}
          </span>
        </Ticket>
      </button>
    </li>
  )
}

/**
 * A closed service stays in the list but has no click handler, so the sheet can't be opened for it
 * from here.
 */
const free = (page: TurnTicket_List, service: Service) => {
  const isClosed = service.Status === 'closed'
  return (
    <li key={service.Code} class={isClosed ? css.closed : undefined}>
      <ListItem
        start={<img class={css.picture} src={pictureOf(page.InsigniaCode, service.Code)} alt="" />}
        title={service.Name}
        detail={isClosed ? say('Fechado por agora', 'Closed for now') : say('Tirar senha', 'Take a ticket')}
        end={
          !isClosed && (
            <span class={css.now}>
              <small>{say('A atender', 'Serving')}</small>
              <b>{numberOf(service.Series, service.Number)}</b>
            </span>
          )
        }
        onClick={isClosed ? undefined : () => page.SelectService(service)}
      />
    </li>
  )
}

/** The only queue that the page is about. */
const single = (page: TurnTicket_List, service: Service) => (
  <Ticket class={css.single}>
    <>
      <RoundPicture src={pictureOf(page.InsigniaCode, service.Code)} size={128} />
      <h3>{service.Name}</h3>
      {service.Status === 'closed' ? (
        <p>{say('Fechado por agora', 'Closed for now')}</p>
      ) : (
        <>
          <p>{say('A atender', 'Serving')}</p>
          <strong>{numberOf(service.Series, service.Number)}</strong>
        </>
      )}
    </>
    {service.Status !== 'closed' && (
      <Button onClick={() => page.SelectService(service)}>
        <TicketIcon />
        {say('Tirar senha', 'Take a ticket')}
      </Button>
    )}
  </Ticket>
)

/** What a screen reader says after each update, also where nobody has been served since. */
const turns = (page: TurnTicket_List) =>
  page.Tickets.flatMap(({ LocalTurnTicket: ticket }) => {
    // Tickets without a service at this store give an empty list, which flatMap drops. Two tickets
    // of which one is for another store are thus read out as one sentence, without a stray
    // separator.
    const service = serviceOf(ticket, page.RetailStoreId, page.Services)
    return service ? `${service.Name}: ${turnOf(ticket, service.Number).text}` : []
  }).join('. ')

/**
 * The key changes with each update, so the text is put in as a new element even when the words are
 * the same; otherwise an unchanged queue would give a screen reader nothing to announce. At 0
 * updates nothing is said.
 */
const hint = (page: TurnTicket_List) =>
  page.Tickets.length ? (
    <p class={css.hint}>
      {say('Clique em atualizar para acompanhar o estado da lista de serviços. ', 'Tap update to follow the queues. ')}
      <button type="button" onClick={page.UpdateOnClick}>
        {say('Atualizar', 'Update')}
      </button>
      <span class="spoken" role="status">
        <span key={page.Updates}>{page.Updates > 0 && turns(page)}</span>
      </span>
    </p>
  ) : (
    <p class={css.hint}>
      {say('Para tirar uma senha, escolha o serviço onde pretende ser atendido.', 'To take a ticket, choose where you want to be served.')}
    </p>
  )

const noServices = () => (
  <EmptyState
    picture="/art/queues/ticket.svg"
    title={say('Aqui não precisa de senha', 'You don’t need a ticket here')}
    text={say('Esta loja não tem filas com senha.', 'This store has no ticketed queues.')}
  />
)

/**
 * Draws the hint itself, since the page shows its own only once there are services.
 */
const skeleton = (page: TurnTicket_List) => (
  <>
    {hint(page)}
    <div class={css.services}>
      <EasyPlaceholder count={5}>
        <ListItem start={<svg class={css.picture} />} title="Padaria e pastelaria" detail="Tirar senha" end="D 64" />
      </EasyPlaceholder>
    </div>
  </>
)

/**
 * The service comes from Chosen, so the number in the question moves on if the queue is read again
 * while the sheet is open.
 */
const take = (page: TurnTicket_List, service: Service) => (
  <ConfirmSheet
    isOpen={page.BottomSheet_TakeTicket_IsOpen}
    OnClose={page.BottomSheet_CloseAll}
    title={service.Name}
    picture={pictureOf(page.InsigniaCode, service.Code)}
    text={
      <Sentence>
        {say('Está a ser atendida a senha', 'Ticket')} <b>{numberOf(service.Series, service.Number)}</b>
        {say('. Quer tirar a sua?', ' is being served. Do you want yours?')}
      </Sentence>
    }
    footer={
      <>
        <Button data-at-once onClick={page.TakeTicket}>
          <TicketIcon />
          {say('Tirar senha', 'Take a ticket')}
        </Button>
        <Button data-at-once look="plain" onClick={page.BottomSheet_CloseAll}>
          {say('Agora não', 'Not now')}
        </Button>
      </>
    }
  />
)

/**
 * Draws both queue screens. Once the services are read there are three cases, tested in this
 * order: a single queue without a ticket, a list of free services, or a store without queues. The
 * hint is left out for a single queue while there are no tickets at all, as that queue brings its
 * own button. What is passed as more also appears after a failed read, so TurnTicket still offers
 * the way to the full list.
 */
export const queuesPage = (page: TurnTicket_List, more?: ComponentChildren) => (
  <Layout
    OnResume={page.Update}
    header={
      <Header
        title={say('Senhas', 'Queue tickets')}
        start={<MenuIconBack BackEvent={page.OnBackClickAndroid} />}
        end={page.UserName && <UserAvatar name={page.UserName} />}
      />
    }>
    <NavigationLog Page={Page} />
    <div class={css.page}>
      {page.Store && (
        <div class={css.store}>
          <BrandSign brand={page.Store.LocalInsignia} />
          <h2>{page.Store.LocalStore.Name}</h2>
          <Button
            look="plain"
            onClick={() => {
              // The picker reads its stores only while it is open, so this also starts that read.
              page.BottomSheet_SelectStore_IsOpen = true
            }}>
            {say('Mudar de loja', 'Change store')}
          </Button>
        </div>
      )}
      {page.Services.length > 0 && !(page.Only && !page.Tickets.length) && hint(page)}
      {page.Tickets.length > 0 && (
        <ul class={css.mine} aria-label={say('As suas senhas', 'Your tickets')}>
          {page.Tickets.map(ticket => own(page, ticket))}
        </ul>
      )}
      {whenRead(page.GetStoreServices, skeleton(page), ({ Services }) =>
        page.Only ? (
          single(page, page.Only)
        ) : Services.length ? (
          <ul class={css.services} aria-label={say('Serviços', 'Counters')}>
            {page.FreeServices.map(service => free(page, service))}
          </ul>
        ) : (
          noServices()
        ),
      )}
      {(page.GetStoreServices.isReady || page.GetStoreServices.status === 'failed') && more}
    </div>
    {page.Chosen && take(page, page.Chosen)}
    <BottomSheet_TurnTicket
      isOpen={page.BottomSheet_SelectStore_IsOpen}
      LocalInsignias={page.GetLocalInsignias.answer}
      SelectedInsigniaId={page.Store?.LocalInsignia.Id ?? 0}
      ShowInsigniaList={!page.inputs.SelectedRetailStoreId}
      OnNext={page.ChangeStore}
      OnClose={page.BottomSheet_CloseAll}
    />
  </Layout>
)

export default screen(Inputs, TurnTicket_List, page => queuesPage(page))
