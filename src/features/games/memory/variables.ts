import { MGBoardRec } from '../../../contracts/records/games'
import { clientVariables, date, integer, list, record } from '../../../runtime'

/**
 * The game for the prize of this day. Its turns count on with other cards, and whoever leaves and comes back finds the cards as they
 * lay; once it is over there are none.
 */
export const ForThePrize = clientVariables(
  'MemoryGame',
  record({
    Day: date(),
    Flips: integer(),
    Seconds: integer(),
    MGBoard: list(MGBoardRec),
    Turned: list(integer()),
    Found: list(integer()),
  }),
)
