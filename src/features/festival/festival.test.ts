/*
 * Checks the festival's rules from both ends: the endpoints are called as the app calls them, and
 * the backend's own record of the account is read to see what was kept. Two accounts are let in
 * before each test; the calls act for the first, and the second shows that nothing spills over.
 * The last two tests leave the endpoints alone and fill the phone's local tables, which the
 * queries then read.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { festivalOf } from '../../../backend/festival/festival.answers'
import type { Account } from '../../../backend/runtime/cardholder'
import { letIn } from '../../../tests/area'
import {
  FoodFest_CreateFinalFeedback,
  FoodFest_ReserveTickets,
  Get_ChefDishes,
  Get_FoodFestChallenges,
} from '../../contracts/endpoints/festival'
import { emptyDatabase } from '../../localdb/connection'
import { LocalFoodFestChallenges_Played, LocalInsignia, LocalStore, LocalStoreDistance } from '../../localdb/entities'
import { GetFestivalStoreHere, GetLocalFoodFestChallengesPlays } from './queries'

let account: Account, other: Account
beforeEach(() => {
  ;[account, other] = letIn()
})

test.each([
  ['some', { 'FF-1': 2, 'FF-5': 1 }, true],
  ['too many', { 'FF-1': 7 }, false],
  ['fewer than none', { 'FF-1': -1 }, false],
  ['for a dish that nobody cooks', { 'FF-2': 1, 'FF-9': 1 }, false],
])('tickets: %s', async (_, tickets, isReserved) => {
  // Nothing is held yet, so each count before is 0. One bad entry refuses the whole request: FF-2
  // isn't kept when FF-9 comes with it.
  const Tickets = Object.entries(tickets).map(([ExternalId, NumberTicketsSelected]) => ({
    ExternalId,
    NumberTicketsBefore: 0,
    NumberTicketsSelected,
  }))
  expect(await FoodFest_ReserveTickets({ Tickets }, { reference: crypto.randomUUID() })).toMatchObject({ Success: isReserved })
  expect([festivalOf(account).Tickets, festivalOf(other).Tickets]).toEqual([isReserved ? tickets : {}, {}])
  const { Chef_Dishes } = await Get_ChefDishes()
  // The dishes must show the same as the account: 2 + 1 = 3 in the one row that is accepted,
  // otherwise 0.
  expect(Chef_Dishes.reduce((sum, { NumberTicketsSelected }) => sum + NumberTicketsSelected, 0)).toBe(isReserved ? 3 : 0)
})

test('a phone that doesn’t know of the tickets reserved on another one takes none of them away', async () => {
  const reserve = (NumberTicketsBefore: number, NumberTicketsSelected: number) =>
    FoodFest_ReserveTickets(
      { Tickets: [{ ExternalId: 'FF-1', NumberTicketsBefore, NumberTicketsSelected }] },
      { reference: crypto.randomUUID() },
    )
  // The calls run in this order and build on each other. The second says 0 were held while there
  // are 3, so it is refused; the third says 3 and gets through. The number selected is the new
  // total, not an addition: 4 remain, not 7.
  const outcomes = [await reserve(0, 3), await reserve(0, 1), await reserve(3, 4)]
  expect(outcomes.map(({ Success }) => Success)).toEqual([true, false, true])
  expect(festivalOf(account).Tickets).toEqual({ 'FF-1': 4 })
})

test('tickets, what was found in the hunt and the feedback belong to their own festival, and not to the next one', async () => {
  const { TicketCode } = await Get_ChefDishes()
  const [treasure] = (await Get_FoodFestChallenges()).FoodFestChallenges
  await FoodFest_CreateFinalFeedback({ Message: 'Bom.' })
  await FoodFest_ReserveTickets(
    { Tickets: [{ ExternalId: 'FF-1', NumberTicketsBefore: 0, NumberTicketsSelected: 2 }] },
    { reference: crypto.randomUUID() },
  )
  // Reads the festival as it will be so many days from now. Only Date is faked, so promises and
  // real timers go on working.
  const held = async (days: number) => {
    vi.useFakeTimers({ toFake: ['Date'], now: Date.now() + days * 86_400_000 })
    const now = await Get_ChefDishes(),
      { FoodFestChallenges, FinalFeedbackSubmited } = await Get_FoodFestChallenges()
    // The real clock has to be back before the next call, which adds its days to Date.now(): 14
    // would otherwise be counted from day 13.
    vi.useRealTimers()
    for (const { Id, Options } of FoodFestChallenges)
      expect(Options.map(({ FoodFestChallengeId }) => FoodFestChallengeId)).toEqual(Options.map(() => Id))
    // A challenge gets another Id in the next festival, so one noted as played under the old Id
    // doesn't count there.
    const isFound = FoodFestChallenges[0]!.Id === treasure!.Id
    return [now.Chef_Dishes[0]!.NumberTicketsSelected, now.TicketCode === TicketCode, isFound, FinalFeedbackSubmited]
  }
  expect([await held(13), await held(14)]).toEqual([
    [2, true, true, true],
    [0, false, false, false],
  ])
})

test('an empty message is no feedback', async () => {
  // The elements are evaluated in order, so Feedback is read after both calls. It is kept without
  // the spaces around it.
  expect([
    await FoodFest_CreateFinalFeedback({ Message: ' ' }),
    await FoodFest_CreateFinalFeedback({ Message: ' Bom. ' }),
    festivalOf(account).Feedback,
  ]).toEqual([{ IsSuccess: false }, { IsSuccess: true }, 'Bom.'])
})

// Each row after the first breaks one condition of the query: the distance of at most 0.5, the
// brand, or being open.
test.each([
  ['BREVANTA', 0.4, true, 1],
  ['BREVANTA', 0.6, true, 0],
  ['ZOVO', 0.1, true, 0],
  ['BREVANTA', 0.1, false, 0],
])('a %s store %f km away (open: %s) is the festival: %i', async (Code_Upper, Distance, IsActive, found) => {
  await LocalInsignia.replaceAll([{ Id: 1, Code_Upper }])
  await LocalStore.replaceAll([{ Id: 1, RentalStoreID: 'X1', InsigniaId: 1, IsActive }])
  await LocalStoreDistance.replaceAll([{ RentalStoreID: 'X1', Distance }])
  expect(await GetFestivalStoreHere()).toHaveLength(found)
})

test('a challenge is found once, and the next cardholder on this phone begins anew', async () => {
  // The same challenge is written twice, and one row must remain.
  for (const ChallengeId of [4, 4]) await LocalFoodFestChallenges_Played.createOrUpdate({ Id: 0, ChallengeId })
  expect(await GetLocalFoodFestChallengesPlays()).toMatchObject([{ LocalFoodFestChallenges_Played: { ChallengeId: 4 } }])
  await emptyDatabase()
  expect(await GetLocalFoodFestChallengesPlays()).toEqual([])
})
