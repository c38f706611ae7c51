import { boolean, clientVariables, integer, record } from '../../../runtime'

export const Steering = { notChosen: 0, swipes: 1, buttons: 2 }

export const SnakeVariables = clientVariables(
  'Snake',
  record({
    /** Of `Steering`. */
    Snake_ChoosenArena: integer(),
    /** The card that says what the points would buy. */
    Snake_ShowStoreMessage: boolean(true),
    Snake_CountContextHelpSeen: integer(),
    Snake_DontShowAgainPopup: boolean(),
  }),
)
