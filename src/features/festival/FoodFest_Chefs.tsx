/*
 * Lets the cardholder set the number of tickets for each dish and reserves all changes in one
 * step. The answer of Get_ChefDishes says what is held already; Chosen lies over it with the
 * numbers changed here, and NumberOf joins the two for the cards, the total and the list of
 * changes. Reserve sends only the changed dishes, after which BeginAnew drops Chosen and reads the
 * dishes afresh.
 */
import { follow, once } from '../../app/steps/once'
import { Get_ChefDishes } from '../../contracts/endpoints/festival'
import { Chef_DishesRec } from '../../contracts/records/VL_FoodFest'
import { NavigationLog } from '../../logging/NavigationLog'
import { type Of, say, screen, shortMoney, Source, sum } from '../../runtime'
import { SnackBar } from '../../services/messages'
import { Button } from '../../ui/Button'
import { EasyPlaceholder } from '../../ui/EasyPlaceholder'
import { Foot } from '../../ui/Foot'
import { Panel } from '../../ui/Panel'
import { QuantityInput } from '../../ui/QuantityInput'
import { EmptyState, whenRead } from '../../ui/states'
import { Words } from '../../ui/Words'
import { Days, FestivalScreen, FromLink, Tickets, ticketsOf, whenItIs } from './flow'
import css from './FoodFest_Chefs.module.css'
import { FestivalPage, Over } from './frame'
import { ReserveTickets } from './steps'

type Dish = Of<typeof Chef_DishesRec>

class FoodFest_Chefs extends FestivalScreen<Of<typeof FromLink>> {
  /**
   * Starts from empty outputs, so the counts below can be worked out before the first answer. Each
   * answer is also copied into the shared Tickets object, which is changed in place and not
   * replaced.
   */
  Get_ChefDishes = new Source(this, Get_ChefDishes.outputs(), () => Get_ChefDishes(), {
    then: answer => {
      Object.assign(Tickets, answer)
    },
  })
  /** What the cardholder has changed, by dish. */
  Chosen: Record<string, number> = {}

  OnReady() {
    follow(this, [ReserveTickets], this.BeginAnew)
  }

  BeginAnew() {
    // Old choices would otherwise cover the numbers of the new answer.
    this.Chosen = {}
    return this.Get_ChefDishes.refresh()
  }

  NumberOf({ ExternalId, NumberTicketsSelected }: Dish) {
    // Needs `??`, not `||`: a chosen 0 must count. With two held and 0 chosen the result is 0, not
    // two.
    return this.Chosen[ExternalId] ?? NumberTicketsSelected
  }
  /**
   * The total as it will be after reserving, unchanged dishes included.
   */
  get Count() {
    return sum(this.Get_ChefDishes.answer.Chef_Dishes.map(this.NumberOf))
  }
  get Held() {
    return sum(this.Get_ChefDishes.answer.Chef_Dishes.map(({ NumberTicketsSelected }) => NumberTicketsSelected))
  }
  /**
   * Compares numbers, not touches: going from 2 to 3 and back to 2 leaves nothing to reserve.
   */
  get Changed() {
    return this.Get_ChefDishes.answer.Chef_Dishes.filter(dish => this.NumberOf(dish) !== dish.NumberTicketsSelected)
  }

  Reserve() {
    return this.busy(async () => {
      // Built before sending, because BeginAnew empties Chosen and would take the new numbers with
      // it.
      const changed = this.Changed.map(dish => ({
        ExternalId: dish.ExternalId,
        NumberTicketsBefore: dish.NumberTicketsSelected,
        NumberTicketsSelected: this.NumberOf(dish),
      }))
      const outcome = await once(ReserveTickets, { Tickets: changed, Count: this.Count }, ({ Message }) => {
        SnackBar(Message, 5000)
        return this.BeginAnew()
      })
      // Without an outcome the cardholder stays on this page.
      if (outcome) await this.go('FoodFest_TicketsDetail')
    })
  }
}

interface ChefCardProps {
  dish: Dish
  /** How many there can be. */
  most: number
  count: number
  OnChange?(change: { Value: number }): unknown
}

/**
 * The change handler defaults to doing nothing, so the skeleton can use the same card.
 */
const ChefCard = ({ dish: { ChefName, ChefDish, ChefDish_EN, ChefPhoto, IsChef }, most, count, OnChange = () => {} }: ChefCardProps) => (
  <li class={css.card}>
    <img src={ChefPhoto} alt="" />
    <div>
      <h2>
        <Words pt={ChefDish} en={ChefDish_EN} />
      </h2>
      <p>
        {IsChef && 'Chef '}
        {ChefName}
      </p>
      <QuantityInput
        label={say(`Bilhetes para ${ChefDish}`, `Tickets for ${ChefDish_EN || ChefDish}`)}
        IsReset
        InitialValue={count}
        MinValue={0}
        MaxValue={most}
        ValueChangedEvent={OnChange}
      />
    </div>
  </li>
)

const skeleton = (
  <EasyPlaceholder>
    <ul class={css.cards}>
      {[1, 2, 3, 4].map(key => (
        <ChefCard key={key} dish={Chef_DishesRec({ ChefName: 'Leonor Vilar', ChefDish: 'Caldeirada da avó' })} most={0} count={0} />
      ))}
    </ul>
  </EasyPlaceholder>
)

/** Whoever has some already sees how many they will have then. */
function reserve({ Count, Held, Changed, Reserve }: FoodFest_Chefs) {
  // With 2 held, going to 5 reads as a change to 5 and going to 0 as a return; with none held, 5
  // reads as a reservation. A total of 0 with changes means that some were held.
  const label = !Changed.length
    ? say('Reservar bilhetes', 'Reserve tickets')
    : Count
      ? `${Held ? say('Mudar para', 'Change to') : say('Reservar', 'Reserve')} ${ticketsOf(Count)}`
      : say('Devolver os bilhetes', 'Return the tickets')
  const { TicketPrice } = Days.FoodFest
  // The sum is shown only when whenItIs gives something; a price of zero then reads as free.
  return (
    <Foot count={ticketsOf(Count)} sum={whenItIs() && (TicketPrice ? shortMoney(TicketPrice * Count) : say('Grátis', 'Free'))}>
      <Button disabled={!Changed.length} onClick={Reserve}>
        {label}
      </Button>
    </Foot>
  )
}

const dishes = (page: FoodFest_Chefs) => (
  <Panel class={css.panel}>
    {whenRead(page.Get_ChefDishes, skeleton, ({ Chef_Dishes, MaxTickets }) =>
      Chef_Dishes.length ? (
        <ul class={css.cards}>
          {Chef_Dishes.map(dish => (
            <ChefCard
              key={dish.ExternalId}
              dish={dish}
              most={MaxTickets}
              count={page.NumberOf(dish)}
              OnChange={({ Value }) => {
                // A new object each time keeps the choices for other dishes and replaces only this
                // one's.
                page.Chosen = { ...page.Chosen, [dish.ExternalId]: Value }
              }}
            />
          ))}
        </ul>
      ) : (
        <EmptyState
          picture="/art/festival/pot.svg"
          title={say('Ainda não há pratos', 'No dishes yet')}
          text={say('Os chefs estão a escolher. Volte em breve.', 'The chefs are choosing. Come back soon.')}
        />
      ),
    )}
  </Panel>
)

/**
 * Once it is over, both the dishes and the footer give way, so nothing can be reserved from here.
 */
export default screen(FromLink, FoodFest_Chefs, page => (
  <FestivalPage
    title={say('Bilhetes dos chefs', 'Chefs’ tickets')}
    OnBack={page.GoBack}
    hasLamps
    footer={!page.IsOver && page.Get_ChefDishes.answer.Chef_Dishes.length > 0 && reserve(page)}>
    <NavigationLog Page="Food Fest Chefs" />
    {page.IsOver ? <Over /> : dishes(page)}
  </FestivalPage>
))
