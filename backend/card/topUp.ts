import { badgeFor, isDiscount } from '../../src/contracts/endpoints/topUp'
import { Sync_TopUpRec } from '../../src/contracts/records/Velmora_CS'
import { addDays, startOf, today, type Day, type Moment } from '../../src/runtime/dates'
import { accountPart } from '../runtime/accountPart'
import { credit, holdBack, topUpPart } from './balance'
import type { Account } from '../runtime/cardholder'
import { addTo } from '../runtime/dataSets'
import { onItsDay } from '../runtime/due'
import { switches } from '../development/switches'
import { notify } from '../home/notify'
import { charge } from '../payments/payments'
import { isTopUpLevel, topUpOffer, type TopUpLevel } from './topUp.content'

interface Running {
  Level: TopUpLevel
  Amount: number
  /** Loads the amount that stands here now again when it ends. */
  Recurring: boolean
  /** What the last payment brought. */
  BadgeId: number
  /** On this day it loads again, or is over: a discount holds until the day before. */
  EndDate: Day
  /** Somebody else on the account made it. */
  IsOfAnother: boolean
}

/** A renewal that the card didn't pay ended the top-up. */
interface Refused {
  Amount: number
  EndDate: Day
}

/** Newcomers get the newest offer, and the first of them shares an account on which somebody has loaded already. */
const topUpOf = accountPart('topUp', ({ daysWithCard }): { Level: TopUpLevel; Running?: Running; Refused?: Refused } => ({
  Level: daysWithCard > 30 ? 'TOP5' : 'TOP5V2',
  Running:
    daysWithCard > 30
      ? undefined
      : { Level: 'TOP5V2', Amount: 100, Recurring: true, BadgeId: 52, EndDate: addDays(today(), 21), IsOfAnother: true },
}))

const levelOf = (account: Account) => (isTopUpLevel(switches.TopUpLevel) ? switches.TopUpLevel : topUpOf(account).Level)

export const offerOf = (account: Account) => topUpOffer(runningTopUp(account)?.Level ?? levelOf(account))

/** Books what was paid, with what it brings in euros. */
function book(account: Account, Level: TopUpLevel, amount: number, paidAt?: Moment) {
  const badge = badgeFor(topUpOffer(Level), amount)
  credit(account, topUpPart, amount)
  const gift = badge && !isDiscount(badge.Winnings) ? Number(badge.Winnings) : 0
  if (gift) credit(account, { Code: 'TOPUPGIFT', Description: 'Ofertas de carregamento', DescriptionEN: 'Top-up gifts' }, gift)
  holdBack(account, amount + gift, paidAt)
  return { BadgeId: badge?.Id ?? 0 }
}

/** Begins a top-up, if the card pays. */
export function beginTopUp(account: Account, amount: number, Recurring: boolean, card: string | undefined): boolean {
  const Level = levelOf(account)
  if (!charge(account, amount, card)) return false
  Object.assign(topUpOf(account), {
    Running: { ...book(account, Level, amount), Level, Amount: amount, Recurring, EndDate: addDays(today(), 30), IsOfAnother: false },
    Refused: undefined,
  })
  return true
}

/**
 * The account's top-up. One whose day has come is over, or loads again: from their own card, if somebody else began it. Money that
 * was loaded once, and brought no discount, is balance and nothing that runs: the next top-up may follow at once.
 */
export function runningTopUp(account: Account): Running | undefined {
  const part = topUpOf(account)
  while (part.Running && part.Running.EndDate <= today()) {
    const { Level, Amount, Recurring, EndDate, IsOfAnother } = part.Running
    const isPaid = Recurring && (IsOfAnother || charge(account, Amount, undefined))
    if (Recurring && !isPaid) {
      part.Refused = { Amount, EndDate }
      notify(
        account,
        ['O seu cartão não foi carregado', 'Your card wasn’t topped up'],
        [
          `A renovação de ${Amount} € não foi paga pelo cartão bancário. Não foi cobrado nada: pode carregar de novo quando quiser.`,
          `Your bank card didn’t pay the renewal of €${Amount}. Nothing was charged: you can top up again whenever you like.`,
        ],
      )
    }
    part.Running = isPaid
      ? { ...part.Running, ...book(account, Level, Amount, startOf(EndDate)), EndDate: addDays(EndDate, 30) }
      : undefined
  }
  if (part.Running && !part.Running.Recurring && !isDiscount(winningsOf(part.Running))) part.Running = undefined
  return part.Running
}

onItsDay(runningTopUp)

/** A refused renewal of the last 30 days, until the next top-up. */
export function refusedRenewal(account: Account): Refused | undefined {
  const { Running, Refused } = topUpOf(account)
  return !Running && Refused && Refused.EndDate > addDays(today(), -30) ? Refused : undefined
}

const winningsOf = ({ Level, BadgeId }: Running) => topUpOffer(Level).Badges.find(({ Id }) => Id === BadgeId)?.Winnings ?? ''

/** What the top-up gives back of a purchase. */
export function topUpSaving(account: Account, paid: number) {
  const running = runningTopUp(account),
    winnings = running ? winningsOf(running) : ''
  return isDiscount(winnings) ? (paid * parseInt(winnings)) / 100 : 0
}

addTo(Sync_TopUpRec, 'topUp', account => {
  const running = runningTopUp(account)
  return running
    ? {
        TopUpLevelCode: running.Level,
        TopUpEndDate: addDays(running.EndDate, -1),
        IsRecurrent: running.Recurring,
        Value: parseInt(winningsOf(running) || '0'),
      }
    : {}
})
