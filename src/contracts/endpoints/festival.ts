import { dataAction, doneOnce, serverAction } from '../../runtime/endpoint'
import { boolean, integer, list, record, text } from '../../runtime/record'
import { Chef_DishesRec, FoodFest_ChallengesRec, FoodFestRec } from '../records/VL_FoodFest'

export const Get_FoodFest = dataAction('Velmora/UI_FoodFest/FoodFest_HomePage', 'Get_FoodFest', {}, { FoodFest: FoodFestRec })

const hunt = 'VL_FoodFest_MCW/FoodFestival/FoodFestival'

export const Get_FoodFestChallenges = dataAction(hunt, 'Get_FoodFestChallenges', {}, {
  FoodFestChallenges: list(FoodFest_ChallengesRec),
  /** The cardholder has said what they think of this festival. */
  FinalFeedbackSubmited: boolean(),
})

export const FoodFest_CreateFinalFeedback = serverAction(hunt, 'FoodFest_CreateFinalFeedback',
  { Message: text() }, { IsSuccess: boolean() })

const chefs = 'VL_FoodFest_MCW/ChefsTickets/ChefsTickets'

/** The festival's dishes, and the cardholder's tickets for them. `TicketCode` is theirs: the stalls know them by it. */
export const Get_ChefDishes = dataAction(chefs, 'Get_ChefDishes', {},
  { Chef_Dishes: list(Chef_DishesRec), MaxTickets: integer(), TicketCode: text() })

/** From now on the cardholder has so many tickets for these dishes, unless another phone has changed what this one knew of before. */
export const FoodFest_ReserveTickets = doneOnce(serverAction(chefs, 'FoodFest_ReserveTickets',
  { Tickets: list(record({ ExternalId: text(), NumberTicketsBefore: integer(), NumberTicketsSelected: integer() })) }, { Success: boolean(), Message: text() }))
