import { beforeEach, expect, test } from 'vitest'
import type { Account } from '../../../backend/cardholder'
import { ownCouponsOf } from '../../../backend/couponStore'
import { gamesOf } from '../../../backend/games'
import { letIn } from '../../../tests/area'
import { HatTrick, LuckyCard, ScratchCard_GamePlay } from '../../contracts/endpoints/UI_ScratchCard'
import { CountScratches } from './scratch/count'

let account: Account
beforeEach(() => { [account] = letIn() })

const wonBy = (owner: Account) => ownCouponsOf(owner).filter(({ CouponId }) => Number(CouponId) > 900_000).length
const once = () => ({ reference: crypto.randomUUID() })

test.each<[string, [way: number, isEnd?: boolean][], number]>([
  ['a touch without a rub is none', [[.1], [0, true]], 0],
  ['a short rub is one', [[.5], [0, true]], 1],
  ['a long rub counts while the finger is down, and not again when it lifts', [[2], [1.6], [.5], [0, true]], 1],
  ['who never lifts the finger gets there too', [[3.6], [3.6], [3.6]], 3],
])('scratches: %s', (_, ways, count) => {
  const rub = { length: 0, moved: 0 }
  expect(ways.filter(([way, isEnd]) => CountScratches(rub, way, isEnd))).toHaveLength(count)
})

test('each card has its own draw, which stands, and its own play; wine is for adults', async () => {
  gamesOf(account).Drawn = { 10: 'coffee', 11: 'wine' }
  const drawn = async (card: typeof LuckyCard, id = 0) => (await card.GetCampaignInfoAndWinnerAward({ GamingCampaignId: id })).GamingAwards.GamingAwardWinner?.Title
  expect([await drawn(LuckyCard), await drawn(HatTrick), await drawn(LuckyCard, 11)]).toEqual(['Um café na cafetaria', '25% em vinhos do Douro', 'Um café na cafetaria'])
  expect([await LuckyCard.ReceiveAward({}, once()), await LuckyCard.ReceiveAward({}, once()), await HatTrick.ReceiveAward({}, once())].map(({ Success }) => Success)).toEqual([true, false, false])
  expect([wonBy(account), (await ScratchCard_GamePlay.GetCampaignInfoAndWinnerAward()).UserCanPlay]).toEqual([1, true])
})
