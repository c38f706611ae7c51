import { Chef_DishesRec, FoodFest_ChallengesRec } from '../../contracts/records/VL_FoodFest'
import { boolean, clientVariables, countOf, list, record, Screen, text } from '../../runtime'

/** What belongs to the phone: between the stalls there is often no network. */
export const Festival = clientVariables(
  'VL_FoodFest_MCW',
  record({
    FinalFeedbackSubmited: boolean(),
    FoodFestChallenges: list(FoodFest_ChallengesRec),
  }),
)

/** The cardholder's tickets as they were read last. */
export const Tickets = clientVariables('FestivalTickets', record({ Chef_Dishes: list(Chef_DishesRec), TicketCode: text() }), 'own')

export const ticketsOf = (count: number) => countOf(count, ['bilhete', 'bilhetes'], ['ticket', 'tickets'])

export const FromLink = record({ IsFromDeepLink: boolean() })

export abstract class FestivalScreen<I = {}> extends Screen<I> {
  override get flow() {
    return 'UI_FoodFest'
  }

  /** To the screen before; whoever came by a link goes home. */
  GoBack() {
    return this.backTo()
  }
}
