/*
 * Runs the Zefi club: which tier an account has, what it has spent in the current period, and how
 * much the next tier still takes. Each account keeps its tier, the day of the last update and an
 * opening amount. Spending isn't stored but added up from the account's own purchases between that
 * day and the next update. When a period is over, its spending decides the new tier and the next
 * period begins at zero.
 */
import { GetDefaultDates, GetZefiSegment, GetZefiTierPrizes, GetZefiTiers } from '../../src/contracts/endpoints/zefi'
import { ZefiTier } from '../../src/contracts/records/tables'
import { ZefiSegmentsRec, ZefiTierPrizesRec, ZefiTierRec } from '../../src/contracts/records/Velmora_CS'
import { addDays, today } from '../../src/runtime/dates'
import { roundTo, sum } from '../../src/runtime/numbers'
import { accountPart } from '../runtime/accountPart'
import { answer } from '../runtime/answer'
import type { Account } from '../runtime/cardholder'
import { onItsDay } from '../runtime/due'
import { codeOf, ownMovementsOf } from '../purchases/purchases'

const { friend, fan, family } = ZefiTier

/**
 * The place in this list becomes Order, so the tiers must stand from lowest to highest.
 */
const tiers = [
  { Id: friend, Label: 'Friend', Color_Light: '#F199F2', Color_Dark: '#FEBBFF' },
  { Id: fan, Label: 'Fan', Color_Light: '#C6C700', Color_Dark: '#DFE005' },
  { Id: family, Label: 'Family', Color_Light: '#3A51F2', Color_Dark: '#566BFF' },
].map((tier, Order) => ZefiTierRec({ ...tier, Order, Is_Active: true, Color_Locked_Light: '#D3D5D6', Color_Locked_Dark: '#4C4F51' }))

const prizes = (
  [
    [friend, 'Coleções novas um dia antes de todos', 'New collections a day before everybody'],
    [friend, '10% em cartão no mês dos seus anos', '10% back in your birthday month'],
    [fan, 'Bainhas grátis em calças e saias', 'Free hems on trousers and skirts'],
    [fan, '15% em cartão em toda a nova coleção', '15% back on the whole new collection'],
    [family, '20% em cartão, também em saldos', '20% back, in the sales too'],
    [family, 'Entregas em casa grátis', 'Free home delivery'],
  ] as const
).map(([ZefiTierId, Label_PT, Label_EN], Order) =>
  ZefiTierPrizesRec({ Id: Order + 1, ZefiTierId, Label_PT, Label_EN, Order, Is_Active: true }),
)

/** What has to be spent between two updates for each tier, in euros. */
const spentFor: Record<number, number> = { [friend]: 50, [fan]: 200, [family]: 500 }
/**
 * Fourteen weeks.
 */
const daysBetweenUpdates = 98

/** Who has shopped there long enough has a tier. */
const zefiOf = accountPart('zefi', ({ daysWithCard }) => ({
  ZefiTierId: daysWithCard > 30 ? (friend as number) : 0,
  UpdatedOn: today(),
  /** Before the purchases that the card knows of since. */
  SpentBefore: daysWithCard > 30 ? 115.5 : 0,
}))

const nextUpdate = (account: Account) => addDays(zefiOf(account).UpdatedOn, daysBetweenUpdates)

/** What was paid there since the last update, after discounts. What went back no longer counts. */
function spentBy(account: Account) {
  const { UpdatedOn, SpentBefore } = zefiOf(account)
  // The first day counts and the last doesn't, so a purchase made on the day of an update belongs
  // to the new period alone.
  const since = ownMovementsOf(account).filter(
    movement => codeOf(movement) === 'ZEFI' && movement.row.Date >= UpdatedOn && movement.row.Date < nextUpdate(account),
  )
  // With 115.5 from before, a purchase of €80 with €5.25 saved makes 190.25.
  return roundTo(2, SpentBefore + sum(since.map(({ row, saved }) => row.Amount - saved)))
}

onItsDay(account => {
  const club = zefiOf(account)
  // A loop, as more than one period may have passed: 200 days after an update it runs twice, for
  // days 98 and 196. Each turn moves UpdatedOn forward, which brings it to an end.
  while (nextUpdate(account) <= today()) {
    // Has to be read before the update below, which moves the period that it adds up.
    const spent = spentBy(account)
    // Tries the highest tier first, so €230 makes a fan. Less than €50 leaves no tier, which is 0,
    // whatever the account had before.
    const ZefiTierId = [family, fan, friend].find(tier => spent >= spentFor[tier]!) ?? 0
    Object.assign(club, { ZefiTierId, UpdatedOn: nextUpdate(account), SpentBefore: 0 })
  }
})

answer(GetZefiTiers, () => ({ List: tiers.map(ZefiTier => ({ ZefiTier })) }))
answer(GetZefiTierPrizes, () => ({ List: prizes.map(ZefiTierPrizes => ({ ZefiTierPrizes })) }))
answer(GetDefaultDates, () => ({ List: [] }))
answer(GetZefiSegment, (_, { account }) => {
  // Counts on tier ids that follow each other from 1, with 0 for none. A fan who has spent 190.25
  // lacks 309.75 for family. Family has nothing above it, so its own 500 stays the goal, and the
  // amount never falls below 0.
  const { ZefiTierId } = zefiOf(account),
    SpentAmount = spentBy(account),
    NextAmount = Math.max(0, roundTo(2, spentFor[Math.min(ZefiTierId + 1, family)]! - SpentAmount))
  // Without a tier the record goes out with its default values.
  return {
    ZefiSegment: {
      ZefiSegments: ZefiSegmentsRec({ ZefiTierId, SpentAmount, NextAmount, FutureUpdateDate: nextUpdate(account) }),
      ZefiTier: tiers.find(({ Id }) => Id === ZefiTierId) ?? ZefiTierRec(),
    },
  }
})
