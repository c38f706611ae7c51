/*
 * Shows the cardholder's reserved dishes as cards, each with a QR code for the stall. The cards
 * are drawn from the shared `Tickets`, not from the answer of `Get_ChefDishes`, which carries
 * none. The state of that source matters just while there are no cards: it then decides between
 * placeholder, retry and the empty notice.
 */
import { Chef_DishesRec } from '../../contracts/records/VL_FoodFest'
import { NavigationLog } from '../../logging/NavigationLog'
import { keepScreenOn } from '../../platform/screenLight'
import { type Of, record, say, screen, Source } from '../../runtime'
import { failureText, GetMessage } from '../../services/messages'
import { Awning } from '../../ui/Awning'
import { Button } from '../../ui/Button'
import { EasyPlaceholder } from '../../ui/EasyPlaceholder'
import { Ticket } from '../../ui/Paper'
import { QrCode } from '../../ui/QrCode'
import { SwipedCards } from '../../ui/SwipedCards'
import { Words } from '../../ui/Words'
import { Days, FestivalScreen, readTickets, Tickets, ticketsOf, whenItIs } from './flow'
import css from './FoodFest_TicketsDetail.module.css'
import { FestivalPage, Over, Rest } from './frame'

class FoodFest_TicketsDetail extends FestivalScreen {
  /** The phone shows what it has, also without a network. */
  Get_ChefDishes = new Source<void>(this, undefined, readTickets, { failsQuietly: true })

  /**
   * Dishes with a count of 0 stay in `Tickets` but get no card.
   */
  get Own() {
    return Tickets.Chef_Dishes.filter(({ NumberTicketsSelected }) => NumberTicketsSelected > 0)
  }

  /**
   * What `keepScreenOn` returns goes to `untilLeft`, which ties it to the stay on this screen.
   */
  OnReady() {
    this.untilLeft(keepScreenOn())
  }
}

const colours = ['#EB0203', '#0099B4', '#3F8F3A', '#7B5EA7']

/**
 * `at` picks the awning's colour and wraps round: the fifth card, at 4, gets 4 % 4 = 0, the first
 * colour again. The QR text joins the ticket code and the dish's id with a dot, so cards of one
 * cardholder differ in the part after it.
 */
const ticket = (
  { ExternalId, ChefDish, ChefDish_EN, ChefName, ChefPhoto, NumberTicketsSelected }: Of<typeof Chef_DishesRec>,
  at: number,
) => (
  <Ticket key={ExternalId} class={css.ticket}>
    <div class={css.dish}>
      <Awning class={css.awning} colour={colours[at % colours.length]} />
      <img src={ChefPhoto} alt="" />
      <h2>
        <Words pt={ChefDish} en={ChefDish_EN} />
      </h2>
      <p>{ChefName}</p>
      {whenItIs() && (
        <p>
          {whenItIs()}
          <br />
          {say(Days.FoodFest.Place, Days.FoodFest.Place_EN)}
        </p>
      )}
    </div>
    <div class={css.code}>
      <div>
        <QrCode text={`${Tickets.TicketCode}.${ExternalId}`} label={say('Código para mostrar na banca', 'Code to show at the stall')} />
      </div>
      <strong>{ticketsOf(NumberTicketsSelected)}</strong>
    </div>
  </Ticket>
)

/**
 * Sends a made-up dish through the real `ticket`, so the placeholder follows changes to the card's
 * layout.
 */
const skeleton = () => (
  <div class={css.tickets} data-theme="light">
    <EasyPlaceholder>{ticket(Chef_DishesRec({ ChefName: 'Leonor Vilar', ChefDish: 'Caldeirada da avó' }), 0)}</EasyPlaceholder>
  </div>
)

function tickets({ Own, Get_ChefDishes, backTo }: FoodFest_TicketsDetail) {
  // `map` passes the index as second argument, which `ticket` takes as `at`. Cards win over the
  // source's state, so a failed read doesn't hide tickets already held.
  const cards = Own.map(ticket)
  if (cards.length)
    return (
      <div class={css.tickets} data-theme="light">
        {cards.length > 1 ? <SwipedCards label={say('Bilhetes do festival', 'Festival tickets')} cards={cards} /> : cards}
      </div>
    )
  // Whether there are any, nobody knows yet.
  if (!Tickets.TicketCode && Get_ChefDishes.status !== 'fetched')
    return Get_ChefDishes.status === 'failed' ? (
      <Rest picture="festival/tickets" title={say('Não foi possível mostrar isto', 'This couldn’t be loaded')} text={failureText()}>
        <Button look="white" onClick={() => Get_ChefDishes.refresh()}>
          {GetMessage('TryAgainText')}
        </Button>
      </Rest>
    ) : (
      skeleton()
    )
  // Reached after a finished read, or with a ticket code already held: either way the empty list
  // is taken as the answer.
  return (
    <Rest
      picture="festival/tickets"
      title={say('Ainda não tem bilhetes', 'No tickets yet')}
      text={say('Os bilhetes que reservar ficam aqui.', 'Tickets that you reserve are kept here.')}>
      <Button look="white" onClick={() => backTo('FoodFest_Chefs')}>
        {say('Escolher pratos', 'Choose dishes')}
      </Button>
    </Rest>
  )
}

/**
 * Reserved tickets outlast the festival: `Over` shows just when there are none.
 */
export default screen(record({}), FoodFest_TicketsDetail, page => (
  <FestivalPage title={say('Os meus bilhetes', 'My tickets')} OnBack={page.GoBack}>
    <NavigationLog Page="Food Fest Tickets" />
    {page.IsOver && !page.Own.length ? <Over /> : tickets(page)}
  </FestivalPage>
))
