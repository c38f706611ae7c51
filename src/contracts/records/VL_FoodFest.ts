// The whole contract with the back end, also what this app doesn't read.

import { boolean, date, decimal, integer, list, record, text, words } from '../../runtime/record'

/** When the festival is, where, and what a dish costs. */
export const FoodFestRec = record({
  StartDate: date(),
  EndDate: date(),
  /** "12:00" */
  OpensAt: text(),
  ClosesAt: text(),
  Place: words(),
  Place_EN: words(),
  /** 0: it is free. */
  TicketPrice: decimal(),
})

/** An answer that a challenge offers. */
export const FoodFest_Challenges_OptionsRec = record({
  Id: integer(),
  FoodFestChallengeId: integer(),
  Option_PT: words(),
  Option_EN: words(),
  Order: integer(),
  Is_Correct: boolean(),
})

/** One stop of the festival's treasure hunt. */
export const FoodFest_ChallengesRec = record({
  Id: integer(),
  Label: words(),
  Label_EN: words(),
  ImagePath: text(),
  /** What the QR code at its stall says. */
  Code: text(),
  Question_PT: words(),
  Question_EN: words(),
  Options: list(FoodFest_Challenges_OptionsRec),
})

/** A challenge that the cardholder has played. */
export const FoodFestChallengesPlayedRec = record({ FoodFest_ChallengesId: integer() })

const dish = {
  ChefName: words(),
  ChefDish: words(),
  ChefDish_EN: words(),
  ChefPhoto: text(),
  ExternalId: text(),
  /** A stall has dishes too. */
  IsChef: boolean(),
}

export const ChefDishesRec = record({ Id: integer(), ...dish })

/** A dish with the tickets that the cardholder has for it. */
export const Chef_DishesRec = record({ ...dish, NumberTicketsSelected: integer() })
