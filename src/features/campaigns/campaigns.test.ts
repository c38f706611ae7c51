import { beforeEach, expect, test } from 'vitest'
import { stampsOf } from '../../../backend/answers/stampBooks'
import type { Account } from '../../../backend/cardholder'
import { ownCouponsOf } from '../../../backend/couponStore'
import { letIn } from '../../../tests/area'
import { OfferStamps, RedeemStampBook } from '../../contracts/endpoints/UI_StampBooks'
import { cardFault, phoneFault, progressOf } from './stamps/rules'

let account: Account, other: Account
beforeEach(() => { [account, other] = letIn() })

const reference = () => ({ reference: crypto.randomUUID() as string })

test('a full book gives its award once, and only to its owner', async () => {
  const awards = () => [account, other].map(owner => ownCouponsOf(owner).filter(({ CouponTitle }) => CouponTitle === 'Frigideira de 24 cm').length)
  const tap = reference()
  const redeemed = [await RedeemStampBook({ StampsBookCampaignId: 1 }, tap), await RedeemStampBook({ StampsBookCampaignId: 1 }, tap), await RedeemStampBook({ StampsBookCampaignId: 1 }, reference())]
  expect(redeemed.map(({ Success }) => Success)).toEqual([true, true, false])
  expect([stampsOf(account).Collected[1], awards()]).toEqual([4, [1, 0]])
  expect(await RedeemStampBook({ StampsBookCampaignId: 0 }, reference())).toMatchObject({ Success: false })
})

test.each([
  ['by telephone', { CountryCode: '00351', PhoneNumber: '918765432' }, 5, true],
  ['by card', { BrevantaCard: '2610007315206' }, 5, true],
  ['to nobody', { CountryCode: '00351', PhoneNumber: '910000000' }, 5, false],
  ['to oneself', { BrevantaCard: '2610004829107' }, 5, false],
  ['more than there are', { BrevantaCard: '2610007315206' }, 13, false],
  ['a negative number', { BrevantaCard: '2610007315206' }, -5, false],
])('stamps offered %s', async (_, receiver, Stamps, isGiven) => {
  expect(await OfferStamps({ StampsBookCampaignId: 2, Stamps, ...receiver }, reference())).toMatchObject({ Success: isGiven })
  expect([account, other].map(owner => stampsOf(owner).Collected[2] ?? 0)).toEqual(isGiven ? [7, 5] : [12, 0])
})

test.each([[0, 12, 0, 0, 12], [11, 12, 0, 11, 1], [12, 12, 1, 0, 12], [34, 30, 1, 4, 26], [5, 0, 0, 5, 0]])('%i stamps in books of %i', (StampsAvailable, StampsPerBook, Full, Collected, Missing) => {
  expect(progressOf({ StampsAvailable, StampsPerBook })).toEqual({ Full, Collected, Missing })
})

test('numbers of those who receive stamps', () => {
  expect([phoneFault('00351', '912345678'), phoneFault('0044', '7911123456'), cardFault('2610004829107')]).toEqual(['', '', ''])
  expect([phoneFault('00351', '212345678'), phoneFault('00351', '91234567'), phoneFault('0044', ''), cardFault('261000482910')].every(Boolean)).toBe(true)
})
