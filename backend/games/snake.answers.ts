import * as server from '../../src/contracts/endpoints/snake'
import { SnakeSymbolRec, SnakeTimeFrameMultipliersRec } from '../../src/contracts/records/games'
import { addDays, addMinutes, nullDate, now, startOf, today, type Day, type Moment } from '../../src/runtime/dates'
import { sum } from '../../src/runtime/numbers'
import { accountPart, roundPart } from '../runtime/accountPart'
import { answer } from '../runtime/answer'
import type { Account } from '../runtime/cardholder'
import { hasBought } from '../coupons/store'
import { roundOf, runningCampaigns, termsOf } from './games.content'
import { prizesOn } from '../coupons/prizes.content'
import { nextMonth } from '../programme/dates'
import { fruits, snakeLevels, snakeTexts } from './snake.content'

const campaign = () => runningCampaigns().find(({ place }) => place === 'snake')

/** What somebody has caught in this campaign, whatever the points were spent on. */
const caughtBy = roundPart(
  'caught',
  () => roundOf(campaign()),
  ({ Points }, round) => ({ Caught: round ? 0 : Math.min(Points, snakeLevels[0]!.from) }),
)

const snakeOf = accountPart('snake', () => ({
  Day: '' as Day,
  CaughtOnDay: 0,
  /** When the arena was last entered. A phone without a network may hand in what it caught there after the campaign's end. */
  Entered: nullDate,
  /** Until when what is caught has been paid out, by the time that it takes. */
  PaidUntil: '' as Moment,
}))
const daysToHandIn = 30

const multiplierOf = (account: Account) => snakeLevels.findLast(({ from }) => caughtBy(account).Caught >= from)?.factor ?? 1

answer(server.GetSnakeCampaignInformation, (_, { account, say }) => {
  const running = campaign()
  return running
    ? {
        SnakeTimeFrame: { Id: running.id, ...snakeTexts },
        GamingCampaignId: running.id,
        IsX2: multiplierOf(account) === 2,
        IsX3: multiplierOf(account) === 3,
        SnakeMultipliersList: snakeLevels.map(({ from, factor, words }) =>
          SnakeTimeFrameMultipliersRec({ MultiplierFactor: factor, From: from, ...words }),
        ),
        HasCouponAvailable: prizesOn(today()).some(({ id, points }) => points <= account.Points && !hasBought(account, id)),
        Points: account.Points,
        Caught: caughtBy(account).Caught,
        NextPointsResetDate: startOf(nextMonth(today())),
        TermsConditionsText: termsOf(running, say),
      }
    : {}
})
answer(server.Get_Snake_Ending_PopUp_Points, (_, { say }) => ({
  SnakeEndingPopUpPoints: say('Os pontos juntam-se aos que já tem.', 'They are added to the points that you have.'),
}))

/** More than a full board of the best fruit can't be caught. */
const most = 200 * Math.max(...fruits.map(({ tokens }) => tokens))

/** The next fruit lies some seven steps away, and a step takes 150 ms. */
const aMinute = ((60 / (7 * 0.15)) * sum(fruits.map(({ weight, tokens }) => weight * tokens))) / sum(fruits.map(({ weight }) => weight))

/** An hour's play without a pause. */
const mostADay = 60 * aMinute

/** Time counts from the arena's opening on, with a few seconds for the first luck. Another phone may be in the middle of a game. */
function enter(account: Account) {
  const snake = snakeOf(account)
  snake.Entered = today()
  if (snake.PaidUntil < addMinutes(now(), -60)) snake.PaidUntil = addMinutes(now(), -0.2)
}

/** Whether there has been time to catch so much, at twice the usual luck. What is paid out has used up its time. */
function hasTimeFor(account: Account, points: number) {
  const snake = snakeOf(account),
    until = snake.PaidUntil && addMinutes(snake.PaidUntil, points / (2 * aMinute))
  if (!until || until > now()) return false
  snake.PaidUntil = until
  return true
}

for (const arena of [server.Snake_Arena, server.Snake_Arena_Swipe]) {
  answer(arena.GetCurrentSnakeCampaign, (_, { account, say }) => {
    if (campaign()) enter(account)
    return {
      SnakeSymbol: fruits.map(({ name, picture, weight }) =>
        SnakeSymbolRec({ SymbolName: name, SymbolUrl: `/art/games/${picture}.svg`, SymbolProbabibility: weight }),
      ),
      User_Multiplier: multiplierOf(account),
      Points: account.Points,
      SnakePath: '/art/games/snake-head.svg',
      CampaignName: say(campaign()?.name ?? '', campaign()?.nameInEnglish ?? ''),
    }
  })
  answer(arena.GetSnakeTimeFrameSymbolsBySnakeCampaignId, () => ({
    List: fruits.map(({ picture, tokens }) => ({ SymbolImagePath: `/art/games/${picture}.svg`, Tokens: tokens })),
  }))
  answer(arena.AddPointAndLog, ({ Points }, { account, say }) => {
    const snake = snakeOf(account),
      factor = multiplierOf(account)
    const isInTime = campaign() !== undefined || snake.Entered >= addDays(today(), -daysToHandIn)
    if (!isInTime || Points < 1 || Points > most * factor)
      return { ErrorMessage: say('Os pontos deste jogo não foram aceites.', 'This game’s points weren’t accepted.') }
    if (snake.Day !== today()) Object.assign(snake, { Day: today(), CaughtOnDay: 0 })
    if (snake.CaughtOnDay >= mostADay * factor)
      return {
        ErrorMessage: say(
          'Por hoje já tem todos os pontos que um dia dá. Amanhã há mais.',
          'You have all the points that one day gives. There are more tomorrow.',
        ),
      }
    if (!hasTimeFor(account, Points / factor))
      return { ErrorMessage: say('Os pontos deste jogo não foram aceites.', 'This game’s points weren’t accepted.') }
    account.Points += Points
    caughtBy(account).Caught += Points
    snake.CaughtOnDay += Points
    return { IsSuccess: true }
  })
}
