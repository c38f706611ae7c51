import { Get_ChefDishes, Get_FoodFest } from '../../contracts/endpoints/festival'
import { Chef_DishesRec, FoodFest_ChallengesRec, FoodFestRec } from '../../contracts/records/VL_FoodFest'
import { boolean, clientVariables, countOf, hasEnded, isNullDate, list, record, say, Screen, shortDate, Source, text } from '../../runtime'

/** Kept on the phone: between the stalls there is often no network. */
export const Festival = clientVariables(
  'VL_FoodFest_MCW',
  record({
    FinalFeedbackSubmited: boolean(),
    FoodFestChallenges: list(FoodFest_ChallengesRec),
  }),
)

/** The cardholder's tickets as they were read last. */
export const Tickets = clientVariables('FestivalTickets', record({ Chef_Dishes: list(Chef_DishesRec), TicketCode: text() }))

export async function readTickets() {
  Object.assign(Tickets, await Get_ChefDishes())
}

/** When and where it is, as it was read last. */
export const Days = clientVariables('FestivalDays', record({ FoodFest: FoodFestRec }), 'phone')

/** "De 23-12 a 06-01, das 12:00 às 20:00"; nothing while the first day isn't set. */
export function whenItIs({ StartDate, EndDate, OpensAt, ClosesAt } = Days.FoodFest) {
  if (isNullDate(StartDate)) return ''
  const from = shortDate(StartDate),
    until = shortDate(EndDate)
  const days = isNullDate(EndDate)
    ? say(`A partir de ${from}`, `From ${from}`)
    : from === until
      ? say(`A ${from}`, `On ${from}`)
      : say(`De ${from} a ${until}`, `From ${from} to ${until}`)
  return OpensAt && ClosesAt ? `${days}, ${say(`das ${OpensAt} às ${ClosesAt}`, `${OpensAt} to ${ClosesAt}`)}` : days
}

export const ticketsOf = (count: number) => countOf(count, ['bilhete', 'bilhetes'], ['ticket', 'tickets'])

export const FromLink = record({ IsFromDeepLink: boolean() })

export abstract class FestivalScreen<I = {}> extends Screen<I> {
  override get flow() {
    return 'UI_FoodFest'
  }

  /** A link may open any of the screens first. */
  Get_FoodFest = new Source<void>(
    this,
    undefined,
    async () => {
      Object.assign(Days, await Get_FoodFest())
    },
    { failsQuietly: true },
  )

  /** The menu leads here all year round. Without a network nobody knows whether the festival was prolonged. */
  get IsOver() {
    return hasEnded(Days.FoodFest.EndDate) && this.Get_FoodFest.status !== 'failed'
  }

  /** To the screen before; whoever came by a link goes home. */
  GoBack() {
    return this.backTo()
  }
}
