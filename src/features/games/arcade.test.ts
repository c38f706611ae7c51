/*
 * Tests the rules of the small games: scratch cards, memory, snake and the tree. Pure parts such
 * as the snake's engine are called directly with chosen numbers, while prizes, points and
 * waterings go through the endpoints and are checked on the account behind them. Each test begins
 * with a newly let-in account, so plays and prizes of one test don't count in another.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import type { Account } from '../../../backend/runtime/cardholder'
import { ownCouponsOf } from '../../../backend/coupons/store'
import { gamesOf } from '../../../backend/games/games'
import { setPreference } from '../../../backend/account/preferences'
import { letIn } from '../../../tests/area'
import { GetGamingCampaigns2 } from '../../contracts/endpoints/games'
import * as memory from '../../contracts/endpoints/memory'
import { EndEnvSustainability, GetEnvSustainabilities, LOG_Watering } from '../../contracts/endpoints/tree'
import { HatTrick, LuckyCard, ScratchCard_GamePlay } from '../../contracts/endpoints/scratch'
import { Snake_Arena } from '../../contracts/endpoints/snake'
import { today } from '../../runtime'
import { MemoryGame_Get_Award } from './memory/board'
import { CountScratches } from './scratch/count'
import { chooseRandomFruit, Engine, swipeOf } from './snake/engine'
import { wayOf } from './snake/SnakeWay'
import { isNight } from './tree/growth'

let account: Account
beforeEach(() => {
  ;[account] = letIn()
})

/**
 * Counts the coupons with an id above 900 000, which these tests take for prizes won in games.
 */
const wonBy = (owner: Account) => ownCouponsOf(owner).filter(({ CouponId }) => Number(CouponId) > 900_000).length
/**
 * A new reference makes each call a request of its own. To test a repeated request, keep one and
 * send it twice.
 */
const once = () => ({ reference: crypto.randomUUID() })

test.each<[string, [way: number, isEnd?: boolean][], number]>([
  ['a touch without a rub is none', [[0.1], [0, true]], 0],
  ['a short rub is one', [[0.5], [0, true]], 1],
  ['a long rub counts while the finger is down, and not again when it lifts', [[2], [1.6], [0.5], [0, true]], 1],
  ['who never lifts the finger gets there too', [[3.6], [3.6], [3.6]], 3],
])('scratches: %s', (_, ways, count) => {
  // One object goes through all calls of a row, because a scratch depends on the movement before
  // it: 2, 1.6, 0.5 and the lift make one scratch together.
  const rub = { length: 0, moved: 0 }
  expect(ways.filter(([way, isEnd]) => CountScratches(rub, way, isEnd))).toHaveLength(count)
})

test('each card has its own draw, which stands, and its own play; wine is for adults', async () => {
  // The draws are fixed by campaign id, so the test doesn't depend on chance. LuckyCard answers
  // with coffee even when asked for campaign 11, whose draw belongs to HatTrick.
  gamesOf(account).Drawn = { 10: 'coffee', 11: 'wine' }
  const drawn = async (card: typeof LuckyCard, id = 0) =>
    (await card.GetCampaignInfoAndWinnerAward({ GamingCampaignId: id })).GamingAwards.GamingAwardWinner?.Title
  expect([await drawn(LuckyCard), await drawn(HatTrick), await drawn(LuckyCard, 11)]).toEqual([
    'Um café na cafetaria',
    '25% em vinhos do Douro',
    'Um café na cafetaria',
  ])
  // The second LuckyCard claim has a new reference, so it is refused as a second play and not
  // taken for a repeat. HatTrick's wine is refused because the empty input doesn't say that the
  // player is an adult.
  expect(
    [await LuckyCard.ReceiveAward({}, once()), await LuckyCard.ReceiveAward({}, once()), await HatTrick.ReceiveAward({}, once())].map(
      ({ Success }) => Success,
    ),
  ).toEqual([true, false, false])
  expect([wonBy(account), (await ScratchCard_GamePlay.GetCampaignInfoAndWinnerAward()).UserCanPlay]).toEqual([1, true])
})

test.each<[string, number, Partial<Awaited<ReturnType<typeof memory.GetAwards>>['GamingAward'][number]> | undefined]>([
  ['a good memory wins the best prize', 14, { Title: '5\u00A0€ em compras a partir de 30\u00A0€' }],
  ['one turn more, the next one', 15, { Title: '2\u00A0€ em compras a partir de 15\u00A0€' }],
  ['too many win nothing', 31, undefined],
])('the memory game: %s', async (_, flips, award) => {
  const { GamingAward, NoReward } = MemoryGame_Get_Award((await memory.GetAwards()).GamingAward, flips)
  expect(NoReward).toMatchObject({ IsNoReward: true })
  if (award) expect(GamingAward).toMatchObject(award)
  else expect(GamingAward).toBeUndefined()
})

test('the memory game gives one prize a day, of its own campaign, and a second try to who misses', async () => {
  // The first award is the best prize, and the fourth is the one that stands for no prize.
  const [best, , , none] = (await memory.GetAwards()).GamingAward.map(({ Guid }) => Guid)
  const redeem = async (AwardGuid = '') => (await memory.MG_RedeemAward({ AwardGuid }, once())).Success
  const miss = () => memory.MG_RedeemAward_TryAgain({ AwardGuid: best, NoAwardGuid: none }, once())
  // Neither a prize of another campaign nor the empty award can be redeemed, and these refusals
  // don't use up the day: the miss after them still gets its second try.
  expect([await redeem('10-1'), await redeem(none), await miss()]).toEqual([false, false, { Success: true, AllreadyPlay: false }])
  expect([await redeem(best), await redeem(best), await miss()]).toEqual([true, false, { Success: false, AllreadyPlay: true }])
  expect(wonBy(account)).toBe(1)
  ;[account] = letIn()
  // The new cardholder wins without having missed first, and a win leaves no second try either.
  await memory.GetAwards()
  expect([await redeem(best), await miss()]).toEqual([true, { Success: false, AllreadyPlay: true }])
})

/**
 * A board 13 wide on which the random source gives 0 each time, so every run is the same. The head
 * is at index 0 of x and y.
 */
const board = (fruits = [{ probability: 1, tokens: 2 }]) => {
  const game = new Engine(13, 14, fruits, () => 0)
  game.newGame()
  return game
}
const headOf = ({ x, y }: Engine) => [x[0], y[0]]

test('the snake wraps at the edges, turns once a step, the second time in the next one, and never into its neck', () => {
  // The head starts at x 10 and goes right: 11, 12, and then 0 on the other side.
  const game = board()
  for (let step = 0; step < 3; step++) game.move()
  expect(headOf(game)).toEqual([0, 10])
  // Directions are 0 up, 1 right, 2 down and 3 left. Left is straight back into the neck here, so
  // the snake keeps going right.
  game.turn(3)
  game.move()
  expect(headOf(game)).toEqual([1, 10])
  // Two turns before one step: up is taken now, and left waits for the step after.
  game.turn(0)
  game.turn(3)
  game.move()
  expect([headOf(game), game.isdead]).toEqual([[1, 9], false])
  game.move()
  expect(headOf(game)).toEqual([0, 9])
})

test('the snake grows by what it catches, and dies when it bites itself', () => {
  const game = board()
  // The fruit is put right in front of the head, at 11 and then 12, wherever the engine had placed
  // it.
  for (const place of [11, 12]) {
    game.fruitX = place
    game.fruitY = 10
    game.move()
  }
  game.move()
  expect([game.length, game.SnakeSize, game.tokens]).toEqual([6, 2, 4])
  // From x 0, y 10 the head goes down, left over the edge to x 12, and up to x 12, y 10. With a
  // length of 6 the body still lies there; with 4 it would have moved on.
  for (const direction of [2, 3, 0]) {
    game.turn(direction)
    game.move()
  }
  expect(game.isdead).toBe(true)
})

// The weights 1, 0 and 3 add up to 4. A draw of 0.25 lands on 1, just where the first fruit's
// share ends, and the second has no share, so the third is taken.
test.each([
  [0, 0],
  [0.25, 2],
  [0.99, 2],
])('a draw of %d takes fruit %i: one without weight never comes', (drawn, fruit) => {
  expect(
    chooseRandomFruit(
      [1, 0, 3].map(probability => ({ probability, tokens: 1 })),
      () => drawn,
    ),
  ).toBe(fruit)
})

// A finger must go more than 5 along one axis, and further than along the other; an exact diagonal
// gives no direction.
test.each([
  [6, 0, 1],
  [5, 0, undefined],
  [20, 19, 1],
  [20, 20, undefined],
  [-3, -9, 0],
  [0, 30, 2],
  [-30, 4, 3],
])('a finger that goes %i across and %i down turns to %s', (dx, dy, direction) => {
  expect(swipeOf(dx, dy)).toBe(direction)
})

test('the way shows where one stands: between two levels, and past one as soon as it counts', () => {
  // The values lie on both sides of each level: 199 is still before the first, 200 has reached it.
  const ways = [0, 199, 200, 599, 600, 50_000].map(caught => wayOf(caught, [200, 600]))
  expect(ways).toEqual(ways.toSorted((one, other) => one - other))
  // x2 lies 392 steps on, and x3 746.
  expect(ways.map(way => Number(way > 392) + Number(way > 746))).toEqual([0, 0, 1, 1, 2, 2])
})

test('what a game of snake earns counts once, and no more than a board can give', async () => {
  await Snake_Arena.GetCurrentSnakeCampaign()
  const before = account.Points,
    reference = once()
  for (const [Points, options] of [
    [24, reference],
    [24, reference],
    [-5, once()],
    [100_000, once()],
  ] as const)
    await Snake_Arena.AddPointAndLog({ Points }, options)
  expect(account.Points - before).toBe(24)
})

test('a day gives the points of an hour’s play, and then no more', async () => {
  // From eight in the morning, 31 games of five minutes end at 10:35, well within the same day.
  // The 30 games ask for 30 000 points and get 20 000.
  vi.useFakeTimers({ toFake: ['Date'], now: new Date(`${today()}T08:00`) })
  await Snake_Arena.GetCurrentSnakeCampaign()
  const before = account.Points
  const play = () => {
    vi.advanceTimersByTime(5 * 60_000)
    return Snake_Arena.AddPointAndLog({ Points: 1000 }, once())
  }
  for (let game = 0; game < 30; game++) await play()
  expect(account.Points - before).toBe(20_000)
  expect(await play()).toMatchObject({ IsSuccess: false, ErrorMessage: expect.stringContaining('Amanhã') })
  vi.useRealTimers()
})

test('the tree is watered once a day, grows by habits too, and ends only when it is grown', async () => {
  await LOG_Watering()
  await LOG_Watering()
  await EndEnvSustainability()
  const before = await GetEnvSustainabilities()
  expect(before).toMatchObject({ Waterings: 4, CanWater: false, HasEnded: false })
  // Watering the tree also marks its campaign as played today in the list of games.
  const played = (await GetGamingCampaigns2()).GamingArea.filter(({ PlayedOn }) => PlayedOn === today())
  expect(played.map(({ Name }) => Name)).toEqual(['Salve o Planeta'])
  // Eight waterings would take eight days, so they are written straight into the account. With two
  // habits switched on as well, the tree can end, and the count of planted trees rises by one.
  Object.assign(account.Parts.tree!, { Watered: Array(8).fill('2026-12-01') })
  for (const habit of ['IsElectronicInvoiceOn', 'IsVouchersByEmail'] as const) setPreference(account, habit, true)
  await EndEnvSustainability()
  const PlantedTrees = before.EnvironmentalSustainability.PlantedTrees + 1
  expect(await GetEnvSustainabilities()).toMatchObject({ CanWater: false, HasEnded: true, EnvironmentalSustainability: { PlantedTrees } })
})

// Night runs from 21 up to and including 7.
test.each([
  [7, true],
  [8, false],
  [20, false],
  [21, true],
])('at %i the tree’s night is %s', (hour, night) => expect(isNight(hour)).toBe(night))
