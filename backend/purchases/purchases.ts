import { isPurchase } from '../../src/contracts/movements'
import { recoveriesOn } from '../../src/contracts/recovery'
import type { ReceiptRec } from '../../src/contracts/endpoints/purchases'
import { TransactionDetailRec } from '../../src/contracts/records/Velmora_Customers_IS'
import type { RatingLogRec } from '../../src/contracts/records/Velmora_Logs_CS'
import { addDays, isNullDate, nullDate, today, type Day } from '../../src/runtime/dates'
import { roundTo } from '../../src/runtime/numbers'
import type { Of } from '../../src/runtime/record'
import { accountPart } from '../runtime/accountPart'
import { creditPurchase } from '../card/balance'
import { balanceOf, type Account } from '../runtime/cardholder'
import { onItsDay } from '../runtime/due'
import type { Voucher } from '../coupons/coupons.content'
import { savingsOf, total, type Purchase } from '../coupons/savings'
import { couponStoreOf, ownCouponsOf } from '../coupons/store'
import { brandOf, brands, recoveryInterval, type BrandCode } from '../programme/brands'
import { personOf } from '../programme/cardholders'
import { firstDay } from '../programme/dates'
import { endOfBalance, english, loosePurchasesOn, movementsOf } from './purchases.content'
import { ratingCampaigns } from './ratings.content'
import { stores } from '../programme/stores'
import { state } from '../runtime/state'
import { trolleyOf, type Line } from './trolley'
import type { Caller, Say } from '../runtime/sessions'

/** What the till keeps of a purchase: what was in it, and the coupons that it took. */
interface Sold {
  lines: Line[]
  /** As they were that day: what ends or comes again later changes nothing here. */
  taken: Voucher[]
  /** What was paid with the balance. */
  used?: number
  /** The tax number that the invoice carries; sales of before this was kept have none. */
  NIF?: string
}
type Movement = ReturnType<typeof movementsOf>[number] & Partial<Sold>
type Receipt = Of<typeof ReceiptRec>

/** A purchase that came onto the card later, or got coupons later. It has a new number, and its receipt keeps the old one. */
interface Recovered {
  Id: string
  Receipt: string
  Brand: BrandCode
  Date: Day
  RecoveredOn: Day
  Issued: number
}

/** What cardholders did about their purchases. */
export const purchasesPartOf = accountPart('purchases', () => ({
  /** What was paid at a till with the phone's code. */
  Paid: [] as (Movement & Sold & { code: string })[],
  Recovered: [] as Recovered[],
  /** Parts of the balance that weren't spent in time. */
  Ended: [] as Movement[],
  /** By receipt: a purchase that is recovered keeps its own. */
  Ratings: {} as Record<string, Of<typeof RatingLogRec>>,
  /** By campaign. */
  AppRatings: {} as Record<string, { Rating: number; Reason: string; Feedback: string; Platform: string }>,
  /** Searches of a day that found nothing. */
  Misses: { Day: nullDate, Count: 0 },
  /** Receipts of purchases without a card that a search has found. */
  Found: [] as string[],
  /** The labs store couldn't charge the card then. */
  FailedOn: addDays(today(), -1),
}))

onItsDay(account => {
  const store = personOf(account).habits[0]!.at,
    ended = balanceOf(account).filter(({ Until }) => !isNullDate(Until) && Until < today())
  account.Balance = account.Balance.filter(({ Code }) => !ended.some(part => part.Code === Code))
  purchasesPartOf(account).Ended.push(...ended.map(({ Until, Value }, at) => endOfBalance(addDays(Until, 1), Value, at, store)))
})

export const isBought = ({ row }: Movement) => isPurchase(row.TransactionTypeId)

export const codeOf = ({ store }: Movement) => brandOf(store)

const pasts = new Map<string, Movement[]>()

/** The programme brings a past, which is drawn once. From its first day on the till sells, and the balance grows with it. */
function pastOf(account: Account) {
  const key = `${account.CardNumber} ${firstDay()}`
  if (!pasts.has(key)) pasts.set(key, movementsOf(personOf(account), firstDay()))
  return pasts.get(key)!
}

/** Every purchase that stands on the card, those that were recovered under their new numbers. */
export function ownMovementsOf(account: Account): Movement[] {
  const { Paid, Recovered, Ended } = purchasesPartOf(account)
  const own = [...Paid, ...Ended, ...pastOf(account)]
  const later = Recovered.flatMap(({ Id, Receipt, Date, Issued }) => {
    const first = [...own, ...loosePurchasesOn(Date)].find(({ row }) => row.TransactionApiId === Receipt)
    return first ? [{ ...first, saved: roundTo(2, first.saved + Issued), row: { ...first.row, TransactionApiId: Id } }] : []
  })
  return [...own, ...later].filter(({ row }) => !Recovered.some(({ Receipt }) => Receipt === row.TransactionApiId))
}

/** Also by the number that it had before it was recovered: a phone may still show it under that. */
export function ownMovement(account: Account, id: string) {
  const known = purchasesPartOf(account).Recovered.find(({ Receipt }) => Receipt === id)?.Id ?? id
  return ownMovementsOf(account).find(({ row }) => row.TransactionApiId === known)
}

/** What it is called, and why it came about, in the language that the phone speaks. */
export const wordsOf = ({ TransactionTypeLabel: label, TransactionReason: reason }: Movement['row'], say: Say) => ({
  TransactionTypeLabel: say(label, english[label] ?? label),
  TransactionReason: say(reason, english[reason] ?? reason),
})

/** As the phone gets them, newest first. */
export const ownPurchasesOf = (account: Account) =>
  ownMovementsOf(account)
    .map(movement => ({ ...movement.row, Rating: purchasesPartOf(account).Ratings[receiptOf(account, movement)]?.Rating ?? 0 }))
    .sort((a, b) => b.Date.localeCompare(a.Date) || b.TransactionApiId.localeCompare(a.TransactionApiId))

/** Nobody is asked twice, on whatever phone. */
export const campaignsFor = (account: Account, say: Say) =>
  ratingCampaigns(say).filter(({ ID }) => !purchasesPartOf(account).AppRatings[String(ID)])

export const storeName = ({ store }: Movement) => stores.find(({ RentalStoreID }) => RentalStoreID === store)?.Name ?? ''

const invoices = 'https://faturas.velmora.example/'
export const invoiceAddress = ({ row }: Movement) => (row.TransactionReason ? '' : `${invoices}${row.TransactionApiId}.pdf`)
/** The number that the till gave it. */
export const receiptOf = (account: Account, { row }: Movement) =>
  purchasesPartOf(account).Recovered.find(({ Id }) => Id === row.TransactionApiId)?.Receipt ?? row.TransactionApiId
export const documentOf = (account: Account, movement: Movement) =>
  `${movement.row.Amount > 0 ? 'FS' : 'NC'} ${movement.store}/${receiptOf(account, movement).slice(2)}`

/** What was bought, as the invoice says it and coupons count on it. */
export function contentOf(account: Account, movement: Movement): Purchase {
  const { row, lines } = movement,
    brand = codeOf(movement)
  return {
    brand,
    day: row.Date,
    lines: lines ?? trolleyOf(brand, Math.abs(row.Amount), receiptOf(account, movement)),
    CardNumber: account.CardNumber,
  }
}

export const detailOf = ({ account, say }: Pick<Caller, 'account' | 'say'>, movement: Movement) =>
  TransactionDetailRec({
    Amount: movement.row.Amount,
    CardNumber: String(account.CardNumber),
    RetailStoreID: movement.store,
    RetailStoreName: storeName(movement),
    TransactionDate: `${movement.row.Date}T12:00:00.000Z`,
    TransactionType: wordsOf(movement.row, say).TransactionTypeLabel,
    EarnedAmount: Math.max(0, movement.saved),
    UsedAmount: movement.used,
    LinkToReceptOnlinePDF: invoiceAddress(movement),
    ReasonCodeDesc: wordsOf(movement.row, say).TransactionReason,
    UsedOrbelleToPay: movement.row.TransactionTypeLabel.includes('Orbelle'),
    DocumentId: documentOf(account, movement),
    AuditRetour: purchasesPartOf(account).Recovered.some(({ Id }) => Id === movement.row.TransactionApiId) ? 'R' : '',
  })

const isThisOne = ({ row, store }: Movement, { TransactionDate, InsigniaId, AuditTrailNumber, TransactionValue }: Receipt) =>
  row.TransactionApiId === AuditTrailNumber &&
  row.Date === TransactionDate &&
  row.Amount === TransactionValue &&
  brands[brandOf(store)].id === InsigniaId

/** The purchase of a receipt, on this card or on none. */
export const findMovement = (account: Account, receipt: Receipt) => {
  const isTaken = state.accounts.some(other => purchasesPartOf(other).Recovered.some(({ Receipt }) => Receipt === receipt.AuditTrailNumber))
  return (
    ownMovementsOf(account).find(own => isThisOne(own, receipt)) ??
    (!isTaken && receipt.TransactionDate < today()
      ? loosePurchasesOn(receipt.TransactionDate).find(loose => isThisOne(loose, receipt))
      : undefined)
  )
}

/** What this cardholder has put on the card with this receipt. */
export const recoveredBefore = (account: Account, receipt: Receipt) =>
  purchasesPartOf(account).Recovered.find(
    ({ Id, Receipt }) => Receipt === receipt.AuditTrailNumber && isThisOne(ownMovement(account, Id)!, { ...receipt, AuditTrailNumber: Id }),
  )

export const isOwn = (account: Account, { row }: Movement) => ownMovement(account, row.TransactionApiId) !== undefined

/** What somebody has recovered at a brand lately. */
function recoveriesOf(account: Account, brand: BrandCode) {
  const own = purchasesPartOf(account).Recovered.filter(({ Brand }) => Brand === brand)
  const made = own.reduce(
    (made, { RecoveredOn }) => {
      const { Since, Times } = recoveriesOn(RecoveredOn, made, recoveryInterval)
      return { Since, Times: Times + 1 }
    },
    { Since: nullDate, Times: 0 },
  )
  return recoveriesOn(today(), made, recoveryInterval).Times
}

/** Each brand allows it for some days, and so many times. */
export function canRecover(account: Account, movement: Movement) {
  const rule = brands[codeOf(movement)].recovery
  const { Recovered } = purchasesPartOf(account)
  return (
    rule !== undefined &&
    isBought(movement) &&
    addDays(movement.row.Date, rule.days) >= today() &&
    !Recovered.some(({ Id }) => Id === movement.row.TransactionApiId) &&
    recoveriesOf(account, codeOf(movement)) < rule.times
  )
}

/** The coupons that a purchase of that day and brand could have used. */
export const couponsOf = (account: Account, code: string, day: Day) => {
  const brand = Object.hasOwn(brands, code) ? brands[code as keyof typeof brands] : undefined
  return brand?.recovery?.withCoupons
    ? ownCouponsOf(account, day).filter(
        ({ InsigniaId, StartDate, DueDate }) => InsigniaId === brand.id && StartDate <= day && DueDate >= day,
      )
    : []
}

/** Those that save something on this one. */
export const couponsFor = (account: Account, movement: Movement) =>
  couponsOf(account, codeOf(movement), movement.row.Date).filter(coupon => savingAfterwards(account, movement, [coupon]).saving > 0)

/**
 * What coupons give a purchase afterwards, beside those that it had at the
 * till, and which of them count. It never gives back more than was paid.
 */
function savingAfterwards(account: Account, movement: Movement, coupons: Voucher[]) {
  const content = contentOf(account, movement)
  const before = movement.taken ?? []
  const savings = savingsOf([...before, ...coupons], content)
  return {
    saving: roundTo(2, Math.min(movement.row.Amount - movement.saved, total(savings) - total(savingsOf(before, content)))),
    used: coupons.filter(coupon => savings.has(coupon)),
  }
}

/** Puts the purchase onto the card with these coupons, and their worth into the balance. One that doesn't count stays the cardholder's. */
export function recover(account: Account, movement: Movement, coupons: Voucher[] = []) {
  const { Recovered } = purchasesPartOf(account)
  const { saving, used } = savingAfterwards(account, movement, coupons)
  const gain = roundTo(2, saving + (isOwn(account, movement) ? 0 : movement.saved))
  // Later than any number that a till gave before, so that the phone knows it as the newer one.
  const Id = `${today().replaceAll('-', '')}9${10_000 + Recovered.length}`
  Recovered.push({
    Id,
    Receipt: movement.row.TransactionApiId,
    Brand: codeOf(movement),
    Date: movement.row.Date,
    RecoveredOn: today(),
    Issued: saving,
  })
  couponStoreOf(account).Used.push(...used.map(({ CouponId }) => CouponId))
  creditPurchase(account, gain)
  return { Id, gain }
}
