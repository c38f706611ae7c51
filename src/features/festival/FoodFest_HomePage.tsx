/*
 * Shows the festival's opening screen: when and where it is, what it costs, and three stalls that
 * lead to the chefs' dishes, the treasure hunt and the reserved tickets. A tap on a stall runs its
 * handler, which hands a log name and a navigation step to one shared method. The first two
 * destinations receive this screen's own inputs, the tickets screen gets none. Once the festival
 * is over, `Over` takes the place of the whole invitation.
 */
import { NavigationLog } from '../../logging/NavigationLog'
import { logOf } from '../../logging/usageLog'
import { type Of, say, screen, shortMoney } from '../../runtime'
import { Awning } from '../../ui/Awning'
import { NextIcon } from '../../ui/icons'
import { Days, FestivalScreen, FromLink, whenItIs } from './flow'
import css from './FoodFest_HomePage.module.css'
import { FestivalPage, Over } from './frame'

const Page = 'Food Fest Homepage'
const Log = logOf(Page)

class FoodFest_HomePage extends FestivalScreen<Of<typeof FromLink>> {
  OnClick_ChefsTickets() {
    return this.Enter('Chefs Tickets', () => this.go('FoodFest_Chefs', this.inputs))
  }
  OnClick_PeddyPaper() {
    return this.Enter('Peddy Paper', () => this.go('FoodFest_PeddyPapper', this.inputs))
  }
  OnClick_Tickets() {
    return this.Enter('My Tickets', () => this.go('FoodFest_TicketsDetail'))
  }

  /**
   * Logs before it navigates, so a tap is recorded even if opening the next screen then fails.
   */
  Enter(Action: string, open: () => Promise<void>) {
    return this.busy(async () => {
      Log({ Action })
      await open()
    })
  }
}

/**
 * Zero or a missing amount counts as free: 0 gives "free tastings.", any other amount its short
 * money form with "a dish.".
 */
const price = (amount: number) =>
  amount ? say(`${shortMoney(amount)} por prato.`, `${shortMoney(amount)} a dish.`) : say('provas grátis.', 'free tastings.')

interface StallProps {
  /** One of public/art/. */
  picture: string
  title: string
  /** Only the large one has room for it. */
  detail?: string
  colour?: string
  onClick(): unknown
}

/**
 * `detail` decides the shape: with it the stall is large and gets the small text and the arrow,
 * without it neither.
 */
const Stall = ({ picture, title, detail, colour, onClick }: StallProps) => (
  <button type="button" class={detail ? css.large : css.stall} data-theme="light" onClick={onClick}>
    <Awning class={css.awning} colour={colour} />
    <img src={`/art/${picture}.svg`} alt="" />
    <span class={css.counter}>
      <span>
        <b>{title}</b>
        {detail && <small>{detail}</small>}
      </span>
      {detail && (
        <span class={css.go}>
          <NextIcon />
        </span>
      )}
    </span>
  </button>
)

/**
 * Place and price hang on the date: while `whenItIs()` gives nothing, the paragraph stays empty. A
 * missing place drops just its own sentence.
 */
const invitation = (page: FoodFest_HomePage) => (
  <>
    <h2 class={css.call}>{say('Venha com fome', 'Come hungry')}</h2>
    <p class={css.when}>
      {whenItIs() && (
        <>
          <b>{whenItIs()}</b>
          <br />
          {Days.FoodFest.Place && `${say(Days.FoodFest.Place, Days.FoodFest.Place_EN)}. `}
          {say('Entrada livre, ', 'Free entry, ')}
          {price(Days.FoodFest.TicketPrice)}
        </>
      )}
    </p>
    <div class={css.stalls}>
      <Stall
        picture="festival/chefs"
        title={say('Bilhetes dos chefs', 'Chefs’ tickets')}
        detail={say('Escolha os pratos que quer provar', 'Choose the dishes you’d like to taste')}
        onClick={page.OnClick_ChefsTickets}
      />
      <Stall picture="menu/hunt" title={say('Caça ao tesouro', 'Treasure hunt')} colour="#0099B4" onClick={page.OnClick_PeddyPaper} />
      <Stall picture="festival/tickets" title={say('Os meus bilhetes', 'My tickets')} colour="#3F8F3A" onClick={page.OnClick_Tickets} />
    </div>
  </>
)

export default screen(FromLink, FoodFest_HomePage, page => (
  <FestivalPage title={say('Festival da Comida', 'Food festival')} OnBack={page.GoBack} hasLamps>
    <NavigationLog Page={Page} />
    {page.IsOver ? <Over /> : invitation(page)}
  </FestivalPage>
))
