/*
 * Checks the purchases from three sides: the small pure functions of the screens, the queries and
 * recovery rules on the phone's in-memory database, and the back end's answers about receipts,
 * coupons, ratings and invoices. The back-end tests sell at a till and then look at what the
 * cardholder's account holds. Two accounts are let in before each test, and the helpers read the
 * current one. Later tests put their own answer in place of the transport, to see what the phone
 * keeps. Where a test moves the clock it fakes Date alone, so timers and promises go on as usual.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { billingOf } from '../../../backend/account/billing'
import type { Account } from '../../../backend/runtime/cardholder'
import { balanceOf } from '../../../backend/runtime/cardholder'
import { loosePurchasesOn } from '../../../backend/purchases/purchases.content'
import { ownPurchasesOf } from '../../../backend/purchases/purchases'
import { ownCouponsOf } from '../../../backend/coupons/store'
import { sell } from '../../../backend/development/till'
import { letIn } from '../../../tests/area'
import {
  AddTransaction,
  AssociateAudit,
  FindTransaction,
  GetRecoveryVouchers,
  GetRatingLogsByTransactionId,
  GetRequest_Submit,
  GetTransactionDetail,
  RatingLog_Create,
  RatingLog_Create_Area,
} from '../../contracts/endpoints/purchases'
import { GenerateCheckout_ } from '../../contracts/endpoints/till'
import { AccountTransactionType } from '../../contracts/records/tables'
import { RatingLogRec } from '../../contracts/records/Velmora_Logs_CS'
import {
  LocalInsignia,
  LocalInsigniaExtended,
  LocalRecoverVoucher,
  LocalSavings,
  LocalStore,
  LocalTransaction,
  LocalTransactionDetail,
} from '../../localdb/entities'
import { engine } from '../../localdb/inMemory'
import { addDays, now, sum, today, transport } from '../../runtime'
import { isRecovered, LocalTransactionDetail_CreateOrUpdate } from './opening'
import { GetTransactions, latestSavings } from './queries'
import { NormalizeRating } from './ratings/RatingScale10'
import { chosenAfter } from './recovery/choice'
import { Recovery_Set, RecoveryCoupons_Check, RecoveryVouchers } from './recovery/recovery'
import { maskNumber } from './recovery/TransactionRecoverySearch'
import { linesOf } from './TransactionDetailsByType'
import { daysToReturn } from './TransactionReturnReceipt'

const { compra, devolucao, devolucaoFinOrbelle, compraOrbelle, debito } = AccountTransactionType

// Two numbers made of digits compare by value, so 9 is earlier than 10. With a letter they compare
// as texts, where 'A9' comes after 'A10' because 9 sorts after 1. For a return the order doesn't
// matter, as its earlier number is that of the purchase it belongs to.
test.each([
  ['an earlier number', '9', '10', compra, true],
  ['a later one', '10', '9', compra, false],
  ['names count as texts', 'A9', 'A10', compra, false],
  ['a return only names its purchase', '9', '10', devolucao, false],
  ['so does one with the group’s card', '9', '10', devolucaoFinOrbelle, false],
  ['none', undefined, '10', compra, false],
])('whether a purchase was recovered: %s', (_, earlier, id, type, is) => {
  expect(isRecovered(earlier, id, type)).toBe(is)
})

test('each kind of movement has its lines, scores their face, receipts their digits and days', () => {
  expect(
    [compra, debito, compraOrbelle].map(AccountTransactionTypeId =>
      linesOf({ AccountTransactionTypeId, UsedOrbelleToPay: false }).join(' '),
    ),
  ).toEqual(['store card', 'reason card', 'card'])
  // The same kind of movement gains the store line once the card was also used to pay.
  expect(linesOf({ AccountTransactionTypeId: compraOrbelle, UsedOrbelleToPay: true })).toEqual(['store', 'card'])
  // Scores on a scale of 5 or 10 are brought to five faces: 8 of 10 is face 4, and 1 of 10 is
  // still face 1.
  expect(
    [
      [1, 5],
      [5, 5],
      [1, 10],
      [8, 10],
      [10, 10],
    ].map(([score, most]) => NormalizeRating(score!, most!)),
  ).toEqual([1, 5, 1, 4, 5])
  // The letter and the space are dropped and the digits cut to fifteen; the zeros in front stay.
  expect(maskNumber('00a12 3456789012345678')).toBe('001234567890123')
  // Seen from the 23rd, a limit on the 24th leaves days to return. One on the 23rd itself leaves
  // none.
  expect(['2026-12-24', '2026-12-23', '2026-12-22'].map(limit => daysToReturn(limit, '2026-12-23') > 0)).toEqual([true, false, false])
})

test('the fuel partner’s purchase keeps one coupon chosen, any other as many as are tapped', () => {
  // Coupon 1 is chosen at the start and coupon 2 is tapped. With one allowed the choice moves to
  // 2; otherwise 2 joins 1.
  const coupons = [1, 2].map(Id => ({
    LocalInsignia: LocalInsignia(),
    LocalRecoverVoucher: LocalRecoverVoucher({ Id, SelectedToUse: Id === 1 }),
  }))
  const chosen = (isOneOnly: boolean) =>
    chosenAfter(coupons, 2, isOneOnly)
      .filter(row => row.LocalRecoverVoucher.SelectedToUse)
      .map(row => row.LocalRecoverVoucher.Id)
  expect([chosen(true), chosen(false)]).toEqual([[2], [1, 2]])
})

test('the list shows the ticked brands, and all where nobody could untick them', async () => {
  // Purchase 2 lies sixty days back, so its brand has none within the month that the filter screen
  // offers. Purchase 3 comes from a store that the phone doesn't know.
  const day = '2026-12-22',
    monthAgo = addDays(day, -30)
  await LocalStore.replaceAll([
    LocalStore({ Id: 1, RentalStoreID: 'B1', InsigniaId: 1 }),
    LocalStore({ Id: 2, RentalStoreID: 'Z1', InsigniaId: 2 }),
  ])
  await LocalTransaction.replaceAll(
    [
      ['1', 'B1', day],
      ['2', 'Z1', addDays(day, -60)],
      ['3', 'gone', day],
    ].map(([TransactionApiId, RetailStoreId, Date]) => LocalTransaction({ TransactionApiId, RetailStoreId, Date })),
  )
  // Writes both flags on each call, so a tick from the call before doesn't linger, and joins the
  // numbers in the order of the list.
  const shown = async (...ticked: number[]) => {
    await LocalInsignia.createOrUpdateAll([1, 2].map(Id => LocalInsignia({ Id, TransactionsFilter: ticked.includes(Id) })))
    return (await GetTransactions(monthAgo)).map(row => row.LocalTransaction.TransactionApiId).join('')
  }
  // A tick on brand 1 leaves purchase 1. A tick on brand 2 is ignored, since nobody could see that
  // brand to untick it, and the whole list shows. The date therefore decides which ticks count and
  // doesn't cut the list: purchase 2 is still there. Within a day, 3 stands before 1.
  expect([await shown(), await shown(1), await shown(2)]).toEqual(['312', '1', '312'])
})

test('a new month that has saved nothing yet hides no savings, and what went back to a shop is taken off', async () => {
  await LocalInsignia.createOrUpdate(LocalInsignia({ Id: 1, Code_Upper: 'BREVANTA' }))
  // January adds up to 2 - 2 = 0 and is passed over; December has 3 - 1 = 2 and is the month
  // shown.
  const lines: [string, string, number][] = [
    ['2026-11', 'BREVANTA', 9],
    ['2026-12', 'BREVANTA', 3],
    ['2026-12', 'ZEFI', -1],
    ['2027-01', 'BREVANTA', 2],
    ['2027-01', 'ZEFI', -2],
  ]
  await LocalSavings.replaceAll(lines.map(([When, InsigniaCode, Amount], at) => LocalSavings({ Id: at + 1, When, InsigniaCode, Amount })))
  const rows = (await latestSavings()).map(row => row.LocalSavings)
  // Both lines of December must come back, the negative one too, or the sum would be 3.
  expect([rows.map(({ When }) => When), sum(rows.map(({ Amount }) => Amount))]).toEqual([['2026-12', '2026-12'], 2])
})

let account: Account, other: Account
// The variables are assigned anew here, so helpers such as balance must read account when they are
// called and not keep an earlier one.
beforeEach(() => {
  ;[account, other] = letIn()
})

const yesterday = addDays(today(), -1)
/**
 * A purchase of yesterday that was made without a card, and so can still be recovered.
 */
const [loose] = loosePurchasesOn(yesterday)
/**
 * The four things that a receipt is found by. The tests change one or more of them to make a wrong
 * receipt.
 */
const receipt = {
  TransactionDate: yesterday,
  InsigniaId: 1,
  AuditTrailNumber: loose!.row.TransactionApiId,
  TransactionValue: loose!.row.Amount,
}
/** Each call is a step of its own. */
const step = () => ({ reference: crypto.randomUUID() as string })
const balance = () => sum(balanceOf(account).map(({ Value }) => Value))

// Two good searches come first, one of them for a purchase already on the card, and they don't use
// up the tries. Five wrong ones follow. After them the real receipt is still recognized, but it
// can no longer be recovered.
test('whoever guesses at receipts is stopped, and then a real one helps no more', async () => {
  expect(await FindTransaction(receipt)).toMatchObject({ IsValidTransaction: true, CanRecoveryTransaction: true, CanRecoveryCupon: true })
  // Whoever has forgotten that they showed the card doesn't guess.
  const { Date, TransactionApiId, Amount } = ownPurchasesOf(account).find(({ RetailStoreId }) => RetailStoreId === 'B3030')!
  const shown = { TransactionDate: Date, InsigniaId: 1, AuditTrailNumber: TransactionApiId, TransactionValue: Amount }
  expect(await FindTransaction(shown)).toMatchObject({ IsOnCard: true })
  // Each entry spoils one field of the real receipt: the amount twice, and the brand, the day and
  // the number once.
  for (const wrong of [
    { TransactionValue: 1 },
    { InsigniaId: 2 },
    { TransactionDate: today() },
    { AuditTrailNumber: '1' },
    { TransactionValue: 2 },
  ])
    expect(await FindTransaction({ ...receipt, ...wrong })).toMatchObject({ IsValidTransaction: false })
  expect(await FindTransaction(receipt)).toMatchObject({ IsValidTransaction: true, CanRecoveryTransaction: false })
})

test('a purchase is recovered once, and the balance gets what the app says', async () => {
  // Taken before anything is recovered: the later checks measure the balance against it.
  const before = balance()
  const offered = async () => (await GetRecoveryVouchers({ ...receipt, Brand: 'BREVANTA' })).ListVouchers.map(({ VoucherId }) => VoucherId)
  // Nobody guesses at receipts here, where no misses are counted.
  expect([(await AddTransaction(receipt, step())).IsSuccess, await offered()]).toEqual([false, []])
  // The search has to come first. Without it, the lines above got neither the purchase nor a
  // single coupon.
  await FindTransaction(receipt)
  const Vouchers = await offered()
  // One unknown coupon among good ones refuses the whole request, and the next check shows that
  // the balance hasn't moved.
  expect(await AssociateAudit({ ...receipt, Vouchers: [...Vouchers, 'another'] }, step())).toMatchObject({
    IsSuccess: false,
    AreVouchersValid: false,
  })
  expect(balance()).toBe(before)

  // The amount issued must agree in three places: in the answer, in the purchase's detail and in
  // the growth of the balance.
  const { NewTransactionId, IssuedBalance, TransactionDetail } = await AssociateAudit({ ...receipt, Vouchers }, step())
  expect(IssuedBalance).toBeGreaterThan(0)
  expect([TransactionDetail.EarnedAmount, balance()]).toEqual([IssuedBalance, sum([before, IssuedBalance])])
  // The recovered purchase gets a higher number than its receipt had, which is how the phone tells
  // that it was recovered.
  expect(isRecovered(receipt.AuditTrailNumber, NewTransactionId, compra)).toBe(true)
  expect(ownPurchasesOf(account)[0]).toMatchObject({
    TransactionApiId: NewTransactionId,
    Date: yesterday,
    Amount: receipt.TransactionValue,
  })
  // Whoever tries again finds it where it is.
  const after = balance()
  // A second try succeeds with the same new number, but adds nothing to the balance and offers no
  // more coupons.
  expect(await AddTransaction(receipt, step())).toMatchObject({ IsSuccess: true, NewTransactionId })
  expect([await FindTransaction(receipt), balance(), await offered()]).toMatchObject([{ IsOnCard: true }, after, []])
  // A phone may still show it under its first number.
  expect(await GetTransactionDetail({ TransactionApiId: receipt.AuditTrailNumber })).toMatchObject({ Success: true, TransactionDetail })
})

test('a coupon that comes again gives nothing more to a purchase that had it at the till', async () => {
  const fruit = ownCouponsOf(account)[0]!
  // The clock stands at noon on the coupon's last day, when it can still be used at the till.
  vi.useFakeTimers({ toFake: ['Date'], now: new Date(`${fruit.DueDate}T12:00`) })
  const { Response } = await GenerateCheckout_({ VouchersToUseListJSON: JSON.stringify([{ CouponId: fruit.CouponId }]) })
  expect(sell(Response.CheckoutCode, 40)).toMatchObject({ coupons: 1 })
  const { Date: TransactionDate, TransactionApiId: AuditTrailNumber, Amount: TransactionValue } = ownPurchasesOf(account)[0]!
  // Two days after that date the first coupon is another one with the same title. It is refused
  // for the purchase that already had its like.
  vi.setSystemTime(new Date(`${addDays(fruit.DueDate, 2)}T12:00`))
  const again = ownCouponsOf(account)[0]!
  const bought = { TransactionDate, InsigniaId: 1, AuditTrailNumber, TransactionValue }
  expect(again.coupon.title).toEqual(fruit.coupon.title)
  expect((await AssociateAudit({ ...bought, Vouchers: [again.VoucherId] }, step())).IsSuccess).toBe(false)
  vi.useRealTimers()
})

test('the purchase that completes a challenge brings its points, once', async () => {
  vi.useFakeTimers({ toFake: ['Date'], now: new Date('2031-05-09T12:00') })
  // The points that each sale adds, as the difference before and after it. The 500 come with the
  // fifth sale, the fourth one of 31, and the sixth brings nothing more.
  const earned: number[] = []
  for (const amount of [31, 31, 30, 31, 31, 31]) {
    const before = account.Points
    sell((await GenerateCheckout_({ VouchersToUseListJSON: '[]' })).Response.CheckoutCode, amount)
    earned.push(account.Points - before)
  }
  expect(earned).toEqual([0, 0, 0, 0, 500, 0])
  vi.useRealTimers()
})

test('the purchases of a day stand in their order, the last one first', async () => {
  // Each amount doubles as the place of its sale, so the amounts read back from 11 down to 1.
  // Going past nine would show an order that put 10 before 2.
  const amounts = Array.from({ length: 11 }, (_, at) => at + 1)
  for (const amount of amounts) sell((await GenerateCheckout_({ VouchersToUseListJSON: '[]' })).Response.CheckoutCode, amount)
  expect(
    ownPurchasesOf(account)
      .slice(0, 11)
      .map(({ Amount }) => Amount),
  ).toEqual(amounts.reverse())
})

test('what a card has bought stays as the days pass, and only the till adds to it', () => {
  // This local account hides the one from beforeEach. Its purchases are read once, then again with
  // the clock twelve days on, and must be the same.
  const [, other] = letIn()
  const bought = ownPurchasesOf(other)
  vi.useFakeTimers({ toFake: ['Date'], now: Date.now() + 12 * 86_400_000 })
  expect(bought.length).toBeGreaterThan(0)
  expect(ownPurchasesOf(other)).toEqual(bought)
  vi.useRealTimers()
})

test('a purchase has one rating, whichever screen sends it, only its own cardholder’s, and keeps it when it is recovered', async () => {
  // A purchase at a store of brand 1, because the recovery further down names that brand.
  const bought = ownPurchasesOf(account).find(
    ({ TransactionTypeId, RetailStoreId }) => TransactionTypeId === compra && RetailStoreId === 'B3030',
  )!
  const mine = bought.TransactionApiId
  const theirs = ownPurchasesOf(other).find(({ TransactionTypeId }) => TransactionTypeId === compra)!.TransactionApiId
  // Takes the endpoint as an argument, so that both screens' ways of sending a rating go through
  // the same call.
  const rate = (create: typeof RatingLog_Create, TransactionId: string, Rating: number) =>
    create({ Source: RatingLogRec({ TransactionId, Rating }) })
  const { RatingLogId } = await rate(RatingLog_Create, mine, 2)
  // The second screen's rating replaces the first: the log keeps its id and the score goes from 2
  // to 4.
  expect(await rate(RatingLog_Create_Area, mine, 4)).toMatchObject({ Success: true, RatingLogId })
  // Somebody else's purchase is refused, and so is a score of 6, above the five faces. Neither may
  // leave a trace in the list checked next.
  expect((await rate(RatingLog_Create, theirs, 5)).Success).toBe(false)
  expect((await rate(RatingLog_Create, mine, 6)).Success).toBe(false)
  const rated = () =>
    ownPurchasesOf(account)
      .filter(({ Rating }) => Rating)
      .map(({ TransactionApiId, Rating }) => [TransactionApiId, Rating])
  expect(rated()).toEqual([[mine, 4]])
  // Recovering the purchase gives it a new number. The rating must follow, and be found under that
  // number.
  const { NewTransactionId } = await AddTransaction(
    { TransactionDate: bought.Date, InsigniaId: 1, AuditTrailNumber: mine, TransactionValue: bought.Amount },
    step(),
  )
  expect(rated()).toEqual([[NewTransactionId, 4]])
  expect((await GetRatingLogsByTransactionId({ TransactionId: NewTransactionId })).List).toMatchObject([{ Rating: 4 }])
})

/**
 * Sells for 20 without coupons and returns the number of the new purchase, which stands first in
 * the list.
 */
const buy = async () => {
  sell((await GenerateCheckout_({ VouchersToUseListJSON: '[]' })).Response.CheckoutCode, 20)
  return ownPurchasesOf(account)[0]!.TransactionApiId
}

test('the next invoice carries the tax number that was saved, and the earlier ones keep theirs', async () => {
  // The file comes in base64; once decoded, its text can be searched for the tax number.
  const invoice = async (id: string) => {
    const { TransactionDetail } = await GetTransactionDetail({ TransactionApiId: id })
    return atob((await GetRequest_Submit({ URL: TransactionDetail.LinkToReceptOnlinePDF })).BinaryContent)
  }
  const before = await buy()
  // The old number is copied out before the next line overwrites it, as the last check still needs
  // it.
  const { NIF } = billingOf(account)
  billingOf(account).NIF = '123456789'
  expect(await invoice(await buy())).toContain('NIF do cliente 123456789')
  expect(await invoice(before)).toContain(`NIF do cliente ${NIF}`)
})

test('the back end fetches only invoices of the cardholder', async () => {
  const { TransactionDetail } = await GetTransactionDetail({ TransactionApiId: await buy() })
  const pdf = await GetRequest_Submit({ URL: TransactionDetail.LinkToReceptOnlinePDF })
  expect([atob(pdf.BinaryContent).slice(0, 5), pdf.BinaryContentType]).toEqual(['%PDF-', 'application/pdf'])
  // Nothing, an address that is no invoice, and another cardholder's invoice each get an empty
  // file instead of an error.
  for (const URL of [
    '',
    'http://localhost/',
    TransactionDetail.LinkToReceptOnlinePDF.replace(/\d+\.pdf/, `${ownPurchasesOf(other)[0]!.TransactionApiId}.pdf`),
  ])
    expect((await GetRequest_Submit({ URL })).BinaryContent).toBe('')
})

/**
 * Asks the in-memory database directly, so what is checked is what was stored and not what a query
 * of the app makes of it.
 */
const read = async (statement: string) => (await engine).database.selectObjects(statement)
/**
 * From here on each request gets this one answer, whatever it asks, until send is replaced again.
 */
const answerWith = (answer: object) => {
  transport.send = async () => Response.json(answer)
}
const day = today()

test('a failed search leaves the last recoverable coupons', async () => {
  // Coupon a names no brand and takes the 4 that was asked for; b keeps its own 2.
  answerWith({ ListVouchers: [{ VoucherId: 'a' }, { VoucherId: 'b', InsigniaId: 2 }] })
  expect(await RecoveryVouchers(day, 'ZEFI', 4)).toEqual({ HasVouchers: true })
  // A search that fails must throw and leave both rows in place. The empty answer further down is
  // a real one, and clears the table.
  transport.send = () => Promise.reject(new TypeError('Failed to fetch'))
  await expect(RecoveryVouchers(day, 'ZEFI', 4)).rejects.toThrow()
  const kept = await read('select VoucherId, InsigniaId from LocalRecoverVoucher')
  expect(kept).toEqual([
    { VoucherId: 'a', InsigniaId: 4 },
    { VoucherId: 'b', InsigniaId: 2 },
  ])
  answerWith({ ListVouchers: [] })
  expect([await RecoveryVouchers(day, 'ZEFI'), await read('select * from LocalRecoverVoucher')]).toEqual([{ HasVouchers: false }, []])
})

test.each([
  ['a brand that allows none', { RecoveryCoupons: false, RecoveryTimes: 2 }, false],
  ['no brand', undefined, false],
  ['the first', {}, true],
  ['one too many', { RecuperationTimes: 2, RecuperationDate: now() }, false],
  ['a new period', { RecuperationTimes: 2, RecuperationDate: `${addDays(day, -30)}T12:00:00.000Z` }, true],
])('recovering coupons: %s', async (_, brand, expected) => {
  // Two recoveries in thirty days. The case's own fields are spread after these and win over them.
  const rules = { Id: 1, RecoveryCoupons: true, RecoveryTimes: 2, RecoveryInterval: 30 }
  await LocalInsigniaExtended.deleteAll()
  if (brand) await LocalInsigniaExtended.create(LocalInsigniaExtended({ ...rules, ...brand }))
  expect(await RecoveryCoupons_Check(1)).toEqual({ CanRecovery: expected })
  if (!expected) return
  // Both allowed cases end at 1: the first recovery counts up to it, and a new period starts again
  // from it instead of going on from 2.
  await Recovery_Set(1)
  expect(await read('select RecuperationTimes from LocalInsigniaExtended')).toEqual([{ RecuperationTimes: 1 }])
})

test('the recoveries of an interval count from its first one on', async () => {
  await LocalInsigniaExtended.deleteAll()
  await LocalInsigniaExtended.create(LocalInsigniaExtended({ Id: 1, RecoveryCoupons: true, RecoveryTimes: 2, RecoveryInterval: 30 }))
  // Moves the clock to noon of the given day, and counts a recovery only where one is allowed, as
  // a refused one must not use up a turn.
  const onDay = async (number: number) => {
    vi.useFakeTimers({ toFake: ['Date'], now: new Date(`${addDays(day, number)}T12:00`) })
    const { CanRecovery } = await RecoveryCoupons_Check(1)
    if (CanRecovery) await Recovery_Set(1)
    return CanRecovery
  }
  // Day 0 opens the interval and day 20 takes the second turn, so day 29 is refused. On day 30 the
  // interval from day 0 is over; counted from day 20, it would still be running.
  expect([await onDay(0), await onDay(20), await onDay(29), await onDay(30)]).toEqual([true, true, false, true])
  vi.useRealTimers()
})

test('a purchase that was opened before keeps its row', async () => {
  const detail = (RetailStoreName: string) => LocalTransactionDetail({ TransactionApiId: 't1', RetailStoreName })
  // The second detail is built without the key of the first and is matched by its purchase number:
  // the same key comes back and the store name is replaced.
  const key = await LocalTransactionDetail_CreateOrUpdate(detail('Brevanta'))
  expect(await LocalTransactionDetail_CreateOrUpdate(detail('Zefi'))).toBe(key)
  expect(await read("select RetailStoreName from LocalTransactionDetail where TransactionApiId = 't1'")).toEqual([
    { RetailStoreName: 'Zefi' },
  ])
})
