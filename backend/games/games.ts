import { randomInt } from 'node:crypto'
import { GamingAwardWinnerRec } from '../../src/contracts/records/games'
import type { GamingCampaignType } from '../../src/contracts/records/tables'
import { Sync_VouchersRec } from '../../src/contracts/records/Velmora_CS'
import { addDays, today, type Day } from '../../src/runtime/dates'
import type { Long } from '../../src/runtime/numbers'
import { accountPart } from '../runtime/accountPart'
import type { Account } from '../runtime/cardholder'
import { addTo } from '../runtime/dataSets'
import { voucher } from '../coupons/coupons.content'
import { campaignWith, couponFor, runningCampaigns, type Award, type Campaign } from './games.content'

export const gamesOf = accountPart('games', () => ({
  /** The day of the last play, by campaign. */
  Played: {} as Record<string, Day>,
  /** What is drawn and not yet received, by campaign, and the day whose play it is: a phone may get through only later. */
  Drawn: {} as Record<string, Award>,
  DrawnOn: {} as Record<string, Day>,
  Won: [] as { Award: Award; Day: Day }[],
}))

/** The running campaign that a game is opened with; without an id the first of its kind. */
export const campaignOf = (type: keyof typeof GamingCampaignType, id: Long = 0) =>
  runningCampaigns().find(campaign => campaign.type === type && (!id || campaign.id === Number(id)))

/** One play a day and campaign. */
export const canPlay = (account: Account, { id }: Campaign) => gamesOf(account).Played[id] !== today()

/** The outcome of the next play. It stands until it is received; only another turn is used up by asking again. */
export function draw(account: Account, campaign: Campaign): Award | undefined {
  if (!canPlay(account, campaign) || !campaign.awards.length) return
  const { Drawn, DrawnOn } = gamesOf(account),
    standing = Drawn[campaign.id]
  DrawnOn[campaign.id] = today()
  if (standing && standing !== 'again' && campaign.awards.includes(standing)) return standing
  return (Drawn[campaign.id] = campaign.awards[randomInt(campaign.awards.length)]!)
}

/** The campaign of a play that ends now. It may be over: what was drawn in time is kept. */
export const playedCampaign = (type: keyof typeof GamingCampaignType, id: Long) => {
  const played = campaignWith(Number(id))
  return played?.type === type ? played : campaignOf(type, id)
}

const wonCoupon = ({ Award, Day }: { Award: Award; Day: Day }, at: number) => voucher({ id: 900_001 + at, ...couponFor(Award)! }, Day)

/** Ends the play with what was drawn for it: once, however often it is asked for. */
export function receive(account: Account, campaign: Campaign) {
  const { Drawn, DrawnOn, Played, Won } = gamesOf(account),
    award = Drawn[campaign.id]
  if (!award || award === 'again') return {}
  delete Drawn[campaign.id]
  Played[campaign.id] = DrawnOn[campaign.id] ?? today()
  if (award === 'nothing') return { Success: true }
  const { CouponId, InsigniaId } = wonCoupon({ Award: award, Day: today() }, Won.length)
  Won.push({ Award: award, Day: today() })
  return { Success: true, CouponId, InsigniaId }
}

export const winnerOf = ({ awards }: Campaign, award: Award, day = today()) => {
  const coupon = couponFor(award)
  return GamingAwardWinnerRec({
    CustomId: awards.indexOf(award) + 1,
    IsSpinAgain: award === 'again',
    IsNoReward: award === 'nothing',
    ...(coupon && {
      Title: coupon.words,
      Title_EN: coupon.english,
      ImagePath: `/art/coupons/${coupon.picture}.svg`,
      DueDate: addDays(day, coupon.days[1]),
    }),
  })
}

addTo(Sync_VouchersRec, 'games', account => ({ Sync_VouchersDetails: gamesOf(account).Won.map(wonCoupon) }))
