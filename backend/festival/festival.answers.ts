/*
 * Answers the app's requests about the food festival: its dates, the treasure hunt, the dishes,
 * the tickets and the final feedback. What is the same for everyone comes from the festival's
 * content, while what one account did is read and changed through `festivalOf`. That state is made
 * with the count of festivals before, which the ids of the challenges carry too. A request that is
 * refused changes nothing that is kept.
 */
import { GET_ChangeSplash } from '../../src/contracts/endpoints/app'
import {
  FoodFest_CreateFinalFeedback,
  FoodFest_ReserveTickets,
  Get_ChefDishes,
  Get_FoodFest,
  Get_FoodFestChallenges,
} from '../../src/contracts/endpoints/festival'
import { longestMessage } from '../../src/contracts/limits'
import { Chef_DishesRec } from '../../src/contracts/records/VL_FoodFest'
import { roundPart } from '../runtime/accountPart'
import { answer } from '../runtime/answer'
import { challenges, dishes, festival, festivalsBefore, maxTickets } from './festival.content'
import { newSecret } from '../runtime/secrets'

export const festivalOf = roundPart('festival', festivalsBefore, () => ({
  /** By dish. */
  Tickets: {} as Record<string, number>,
  TicketCode: newSecret(),
  /** What the cardholder thought of it; a message that comes twice is still one. */
  Feedback: '',
}))

answer(Get_FoodFest, () => ({ FoodFest: festival() }))
answer(GET_ChangeSplash, () => {
  const { StartDate, EndDate } = festival()
  return { StartDate, EndDate }
})

/** The phone remembers by their ids what was found: the next festival hides its treasure anew. */
answer(Get_FoodFestChallenges, (_, { account }) => ({
  FoodFestChallenges: challenges.map(challenge => {
    // With one festival before, challenge 3 becomes 1003. Its options have to point at the new id,
    // while their own ids stay the same.
    const Id = challenge.Id + 1000 * festivalsBefore()
    return { ...challenge, Id, Options: challenge.Options.map(option => ({ ...option, FoodFestChallengeId: Id })) }
  }),
  FinalFeedbackSubmited: festivalOf(account).Feedback !== '',
}))

answer(FoodFest_CreateFinalFeedback, ({ Message }, { account }) => {
  // Trimmed before it is measured, so blanks alone count as no message. A refusal is an empty
  // answer, without `IsSuccess`.
  const message = Message.trim()
  if (!message || message.length > longestMessage) return {}
  festivalOf(account).Feedback = message
  return { IsSuccess: true }
})

answer(Get_ChefDishes, (_, { account }) => {
  const { Tickets, TicketCode } = festivalOf(account)
  return {
    Chef_Dishes: dishes.map(dish => Chef_DishesRec({ ...dish, NumberTicketsSelected: Tickets[dish.ExternalId] })),
    MaxTickets: maxTickets,
    TicketCode,
  }
})

answer(FoodFest_ReserveTickets, ({ Tickets }, { account, say }) => {
  // A count of 0 is allowed: it gives the tickets for a dish back.
  const isOffered = ({ ExternalId, NumberTicketsSelected: count }: (typeof Tickets)[number]) =>
    count >= 0 && count <= maxTickets && dishes.some(dish => dish.ExternalId === ExternalId)
  if (!Tickets.every(isOffered))
    return { Message: say(`Pode ter até ${maxTickets} bilhetes por prato.`, `You can have up to ${maxTickets} tickets for a dish.`) }
  const held = festivalOf(account).Tickets
  // The phone sends the count it last saw. If one differs from what is held, where a dish never
  // reserved counts as 0, the whole request is refused, so an old screen can't overwrite newer
  // tickets.
  if (Tickets.some(({ ExternalId, NumberTicketsBefore }) => (held[ExternalId] ?? 0) !== NumberTicketsBefore))
    return {
      Message: say(
        'Os seus bilhetes mudaram noutro telemóvel. Veja quantos tem agora.',
        'Your tickets have changed on another phone. See how many you have now.',
      ),
    }
  // Runs only once all dishes have passed both checks, so a request is taken whole or not at all.
  // Counts replace what is held: 2 before and 3 selected makes 3, not 5.
  for (const { ExternalId, NumberTicketsSelected } of Tickets) held[ExternalId] = NumberTicketsSelected
  return { Success: true }
})
