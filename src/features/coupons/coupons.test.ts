// @vitest-environment happy-dom
import { h, render } from 'preact'
import { beforeEach, expect, test, vi } from 'vitest'
import { newAccount } from '../../../backend/runtime/cardholder'
import { boughtCouponsOf } from '../../../backend/coupons/store'
import { phoneOf } from '../../../backend/server'
import { state } from '../../../backend/runtime/state'
import { letIn } from '../../../tests/area'
import { GetPointsAndStoreCoupons, PerformExchange } from '../../contracts/endpoints/couponStore'
import { CouponType } from '../../contracts/records/couponCodes'
import { LocalInsignia, LocalVoucher, LocalVoucherExtended } from '../../localdb/entities'
import { sql } from '../../localdb/query'
import { isValid } from '../../blocks/coupons'
import { addDays, nullDate, today, transport } from '../../runtime'
import { endFilter } from '../../services/brands'
import { VoucherExtended_Archive } from '../../services/coupons'
import { notice } from '../../services/messages'
import { syncInBackground } from '../../sync/run'
import { allTogether, chosenAfter, inPlace, isChosen, storeChoice, usableCoupons, withChosen, type Coupon } from './choice'
import { GetCouponsCanUse } from './queries'
import { affordable } from './store/purse'
import CouponDetail from './wallet/CouponDetail'
import { GetCoupons, GetInsignias, GetPockets, GetVouchersOfInsignia } from './wallet/queries'

/**
 * A fixed Tuesday handed to the queries, so that what these tests expect doesn't hang on the
 * clock. Four days on it is a Saturday, which the first test uses.
 */
const day = '2026-12-22'

/** Brands that stay keep what the cardholder ticked. */
beforeEach(() => LocalInsignia.deleteAll())

// The order comes in steps: brand 2 goes first for its Priority of 1, then in brand 1 the liked
// coupon, then the others by their last day. So 'today' (the 22nd) stands before 'later' (the
// 31st), and 'endless', whose DueDate is the null date, comes last.
test('a purchase can take the coupons that are valid today and not archived, the liked ones of a brand first', async () => {
  await LocalInsignia.createOrUpdateAll([LocalInsignia({ Id: 1, Priority: 2 }), LocalInsignia({ Id: 2, Priority: 1 })])
  // Both offsets are in days from the fixed day, and both ends count: 0 and 0 make a coupon that
  // is valid on that day alone.
  const coupon = (CouponId: string, from: number, until: number, brand = 1, CouponType = '') =>
    LocalVoucher({ CouponId, StartDate: addDays(day, from), DueDate: addDays(day, until), InsigniaId: brand, CouponType })
  await LocalVoucher.replaceAll([
    coupon('later', -1, 9),
    coupon('today', 0, 0),
    coupon('liked', -1, 9),
    coupon('tomorrow', 1, 9),
    coupon('over', -9, -1),
    { ...coupon('endless', -1, 0), DueDate: nullDate },
    coupon('archived', -1, 9),
    coupon('first brand', -1, 9, 2),
    coupon('weekend', -1, 9, 1, CouponType.WeekendOnly),
    coupon('online', -1, 9, 1, CouponType.OnlineOnly),
  ])
  // Only three coupons get a row here. The others join to nothing, and `Discarded is not true`
  // lets such a null through.
  await LocalVoucherExtended.createOrUpdateAll([
    LocalVoucherExtended({ CouponId: 'archived', Discarded: true }),
    LocalVoucherExtended({ CouponId: 'liked', Liked: true }),
    LocalVoucherExtended({ CouponId: 'later', SelectedToUse: true }), // stays where it is
  ])
  const usable = async (on: string) => {
    const ids = (await GetCouponsCanUse(on)).map(({ LocalVoucher }) => LocalVoucher.CouponId)
    // The wallet's rows say the same of themselves.
    const valid = (await GetCoupons(on)).map(row => row.LocalVoucher).filter(row => isValid(row, on))
    // The order is compared too, not just the ids. A change to the validity or the sorting of one
    // query has to be made in the other, or this fails.
    expect(valid.map(row => row.CouponId)).toEqual(ids)
    return ids
  }
  expect(await usable(day)).toEqual(['first brand', 'liked', 'today', 'later', 'endless'])
  // By Saturday 'today' has ended and 'tomorrow' has begun, so only the weekend coupon is asked
  // for and not the whole list.
  expect(await usable(addDays(day, 4))).toContain('weekend')
})

/** "a b* | c" are coupons of two brands; the starred ones are chosen. */
const read = (list: string, Code_Upper: string, parent = ''): Coupon[] =>
  list.split('|').flatMap((names, brand) =>
    names
      .trim()
      .split(' ')
      .map(name => ({
        LocalInsignia: LocalInsignia({ Id: brand, Code_Upper }),
        LocalInsignia_Parent: LocalInsignia({ Code_Upper: parent }),
        LocalVoucher: LocalVoucher({ CouponId: name.replace('*', '') }),
        LocalVoucherExtended: LocalVoucherExtended({ SelectedToUse: name.endsWith('*') }),
      })),
  )
/**
 * Sorted by name, because allTogether puts the chosen ones in front: "a* b | c*" comes back as a,
 * c, b.
 */
const names = (coupons: Coupon[]) =>
  coupons
    .map(({ LocalVoucher }) => LocalVoucher.CouponId)
    .sort()
    .join(' ')

// The last two columns are what is chosen after a tap on b, and what allTogether gives. In "a* b |
// c" of the fuel partner the tap brings b in and drops a, while allTogether starts from a and then
// finds no room for b or c. In the last row b is chosen already, so the tap only removes it and c
// stays.
test.each([
  ['any number of a shop’s', 'a* b | c*', 'BREVANTA', '', 'a b c', 'a b c'],
  ['one of the fuel partner’s', 'a* b | c', 'ZOVO', '', 'b', 'a'],
  ['one of all the brands under the fuel partner', 'a b | c*', 'CAFE', 'ZOVO', 'b', 'c'],
  ['the code counts letter for letter', 'a* b | c*', 'Zovo', '', 'a b c', 'a b c'],
  ['the first of the fuel partner’s where none is chosen', 'a b | c', 'ZOVO', '', 'b', 'a'],
  ['a second tap takes only its own back', 'a b* | c*', 'BREVANTA', '', 'c', 'a b c'],
])('a purchase takes %s', (_, list, code, parent, afterTapOnB, all) => {
  // The second coupon is b in each row of the table. It has to be the very object from the list,
  // as chosenAfter compares by identity. Neither function changes the rows, so both can work on
  // the same ones.
  const coupons = read(list, code, parent)
  expect([names(chosenAfter(coupons[1]!, coupons)), names(allTogether(coupons))]).toEqual([afterTapOnB, all])
})

// Coffee belongs to a brand under the fuel partner's, so choosing it takes the mark from 'fuel',
// though the list it is chosen in shows coffee alone. Coupon 7 is of another brand and keeps its
// mark.
test('what is chosen on one screen is chosen on all, and of the fuel partner one coupon stays', async () => {
  await LocalInsignia.replaceAll([
    { Id: 1, Priority: 1 },
    { Id: 2, Priority: 2, Code_Upper: 'ZOVO' },
    { Id: 3, Priority: 3, Code_Upper: 'CAFE', InsigniaId_Parent: 2 },
  ])
  // With 120 coupons the wallet is over the limit of 100, so usableCoupons takes its way through
  // the brands, and the chosen ones must come through that as well.
  const many = Array.from({ length: 120 }, (_, at) => ({ CouponId: `${at}`, InsigniaId: 1 }))
  await LocalVoucher.replaceAll(
    [...many, { CouponId: 'fuel', InsigniaId: 2 }, { CouponId: 'coffee', InsigniaId: 3 }].map(row => ({
      ...row,
      StartDate: day,
      DueDate: day,
    })),
  )
  const chosen = async () => names((await usableCoupons(day)).coupons.filter(isChosen))
  /** A list that shows this coupon alone. */
  const choose = async (CouponId: string) => {
    // The query stops at 100 rows by itself. The fuel and coffee coupons sort behind the 120 of
    // brand 1 and would never be found without a higher limit.
    const list = (await GetCouponsCanUse.limit(999)(day)).filter(({ LocalVoucher }) => LocalVoucher.CouponId === CouponId)
    // withChosen keeps length and order, which storeChoice relies on: it compares the two lists
    // place by place.
    await storeChoice(list, withChosen(chosenAfter(list[0]!, list), list))
  }
  for (const id of ['7', 'fuel', 'coffee']) await choose(id)
  expect(await chosen()).toBe('7 coffee')
  // Archiving takes the mark away, and bringing the coupon back doesn't restore it.
  await VoucherExtended_Archive('7', true)
  await VoucherExtended_Archive('7', false)
  expect(await chosen()).toBe('coffee')
})

// There are 214 coupons, so the first query fills its 101 rows and the shares apply: 100 over
// three brands, rounded up, is 34 each. Brand 3 has only 4, and what it leaves unused goes to no
// other brand, which makes 72 in all.
test('of very many coupons a purchase is offered some of each brand', async () => {
  await LocalInsignia.replaceAll([1, 2, 3].map(Id => ({ Id, Priority: Id })))
  const of = (InsigniaId: number, count: number) =>
    Array.from({ length: count }, (_, at) => ({ CouponId: `${InsigniaId}-${at}`, InsigniaId, StartDate: day, DueDate: day }))
  await LocalVoucher.replaceAll([...of(1, 150), ...of(2, 60), ...of(3, 4)])
  const { coupons, hasMore } = await usableCoupons(day)
  const brands = coupons.map(({ LocalInsignia }) => LocalInsignia.Id)
  expect([hasMore, brands]).toEqual([true, [...Array(34).fill(1), ...Array(34).fill(2), ...Array(4).fill(3)]])
})

// The usable ones come as d, c, a. The rows shown before still lead, b stays second though it is
// missing there, and only d is added below. Since b was the one chosen and loses its mark, nothing
// is chosen in the end.
test('in an open list each coupon keeps its place, also one that can’t be used any more, and new ones come below', () => {
  const [a, b, c, d] = read('a b* c d', 'BREVANTA') as [Coupon, Coupon, Coupon, Coupon]
  const list = inPlace([a, b, c], [d, c, a])
  // Each expected row is filled up to a pair, since arrays of different length aren't equal even
  // where the extra item is undefined.
  expect(list.map(({ LocalVoucher, isOver }) => [LocalVoucher.CouponId, isOver])).toEqual(
    [['a'], ['b', true], ['c'], ['d']].map(row => [row[0], row[1]]),
  )
  expect(list.filter(isChosen)).toEqual([])
})

// The only ticked brand has a coupon that ended the day before. Its filter would leave an empty
// wallet, so brand 2 is shown in spite of it, while the ended coupon is still found when it is
// asked for by its id.
test('a coupon that has ended opens itself, and brands whose coupons have all ended don’t hide the others', async () => {
  await LocalInsignia.replaceAll([{ Id: 1, CouponsFilter: true }, { Id: 2 }])
  await LocalVoucher.replaceAll([
    { CouponId: 'over', InsigniaId: 1, DueDate: addDays(day, -1) },
    { CouponId: 'valid', InsigniaId: 2, DueDate: day },
  ])
  expect((await GetPockets(day)).map(({ LocalInsignia }) => LocalInsignia.Id)).toEqual([2])
  expect([(await GetVouchersOfInsignia(day, 1, 'over')).length, (await GetVouchersOfInsignia(day, 1, '')).length]).toEqual([1, 0])
})

test('a filter goes for good once its brands have nothing more, and not while nothing has come', async () => {
  await LocalInsignia.replaceAll([{ Id: 1, CouponsFilter: true }, { Id: 2 }])
  // The pockets are read before endFilter runs, and so each step reports the list as the filter
  // from the step before left it.
  const shown = async (...brands: number[]) => {
    await LocalVoucher.replaceAll(brands.map(InsigniaId => ({ CouponId: `of ${InsigniaId}`, InsigniaId, DueDate: day })))
    const pockets = await GetPockets(day)
    await endFilter(sql`CouponsFilter`, pockets, sql`LocalVoucher`)
    return pockets.map(({ LocalInsignia }) => LocalInsignia.Id)
  }
  // The awaits run from left to right, and each step builds on the last. The second still gives
  // brand 1 alone, so the empty wallet of the first didn't end the filter. The fourth gives both,
  // so the third did.
  expect([await shown(), await shown(1, 2), await shown(2), await shown(1, 2)]).toEqual([[], [1], [2], [1, 2]])
})

test('a brand that joins a ticked one shows its coupons too, and what is archived lies in no pocket and can be found by its brand', async () => {
  await LocalInsignia.replaceAll([{ Id: 1, CouponsFilter: true }, { Id: 2 }, { Id: 3, InsigniaId_Parent: 1 }])
  await LocalVoucher.replaceAll([1, 2, 3].map(InsigniaId => ({ CouponId: `of ${InsigniaId}`, InsigniaId, DueDate: day })))
  // Gives counts and not brands: two pockets with the same numbers look alike here.
  const pockets = async () => (await GetPockets(day)).map(({ Coupons, EndToday }) => [Coupons, EndToday])
  expect(names(await GetCoupons(day))).toBe('of 1 of 3')
  expect(await pockets()).toEqual([[2, 2]])
  const archive = (Id: number) => LocalVoucherExtended.createOrUpdate(LocalVoucherExtended({ CouponId: `of ${Id}`, Discarded: true }))
  await archive(3)
  expect(await pockets()).toEqual([[1, 1]])
  await archive(1)
  // The numbers are the same as before, but this is the pocket of brand 2. The ticked brand and
  // the one under it have nothing left outside the archive, so the filter no longer hides it.
  expect(await pockets()).toEqual([[1, 1]])
  // Brand 1 stands for brand 3 too, which isn't listed by itself. The coupons ended the day
  // before, and that doesn't keep the brand from being found.
  expect((await GetInsignias(addDays(day, 1), true)).map(({ LocalInsignia }) => LocalInsignia.Id)).toEqual([1])
})

const prize = (Id: number, Token: number, IsBought = false) => ({
  CouponStore_Prize: { Id, Token, Description: '', Description_EN: '', ImagePath: '' },
  IsBought,
})

// In the first row prizes 1 and 3 cost 200 and 100, just the 300 there are, and 2 at 150 has no
// room beside 1. In the second, 9 isn't among the prizes. In the third, 4 would cost only 10 but
// is bought.
test.each([
  ['what the points still pay', [1, 2, 3], 300, [1, 3]],
  ['nothing that is no longer on offer', [9, 3], 300, [3]],
  ['nothing that is bought already', [4, 1], 300, [1]],
])('of a choice stays %s', (_, chosen, points, stays) => {
  expect(affordable(chosen, [prize(1, 200), prize(2, 150), prize(3, 100), prize(4, 10, true)], points)).toEqual(stays)
})

test('the store gives all that was chosen, or nothing', async () => {
  const account = newAccount()
  state.accounts = [account]
  transport.send = phoneOf(account)
  const buy = async (...ids: number[]) =>
    (
      await PerformExchange(
        { CouponStorePrizeId_List: ids.map(id => ({ CouponStore_PrizeIdentifierList: id })) },
        { reference: crypto.randomUUID() },
      )
    ).IsSuccess
  // Token is compared as a number, so that the first two are the cheapest by price and not by
  // their digits.
  const offers = (await GetPointsAndStoreCoupons()).CouponStore_Prize.map(row => row.CouponStore_Prize).sort(
    (a, b) => Number(a.Token) - Number(b.Token),
  )
  const [cheap, next] = offers.map(({ Id }) => Number(Id)) as [number, number]
  // One point short of both: each can be paid alone, not the two together. With prices of 200 and
  // 300 it would be 499, and 299 after the first.
  account.Points = Number(offers[0]!.Token) + Number(offers[1]!.Token) - 1
  // Neither an empty choice, nor the same prize twice, nor a pair that costs too much buys
  // anything. The empty list at the end shows that no part of a refused choice was given.
  expect([await buy(), await buy(1), await buy(cheap, cheap), await buy(cheap, next), boughtCouponsOf(account)]).toEqual([
    false,
    false,
    false,
    false,
    [],
  ])
  // The second purchase of the same prize is refused, and the balance shows that its price was
  // taken once.
  expect([await buy(cheap), await buy(cheap), boughtCouponsOf(account).length, account.Points]).toEqual([
    true,
    false,
    1,
    Number(offers[1]!.Token) - 1,
  ])
})

test('an open coupon that is gone meanwhile says so, and can’t be chosen any more', async () => {
  await LocalInsignia.createOrUpdate(LocalInsignia({ Id: 1 }))
  await LocalVoucher.replaceAll([LocalVoucher({ CouponId: 'a', InsigniaId: 1, StartDate: today(), DueDate: today() })])
  render(h(CouponDetail.View, { inputs: CouponDetail.inputs({ LocalParentInsigniaId: 1, CouponId: 'a' }) }), document.body)
  // The page must have read the coupon before the synchronisation replaces it. Otherwise this
  // would test a page opened on a coupon that was never there.
  await vi.waitFor(() => expect(document.body.textContent).toContain('na próxima compra'))
  letIn()
  await syncInBackground('Vouchers')
  await vi.waitFor(() => expect(document.body.textContent).toContain('Este cupão já não pode ser usado'))
  expect(document.body.textContent).not.toContain('na próxima compra')
  // Takes the page down, so that the next test doesn't find its text and buttons in the same
  // document.
  render(null, document.body)
})

test('from a coupon’s page to the till this coupon is asked about first, and whoever takes it reads which other gives way', async () => {
  // The sheet asks for no others once they have come.
  letIn()
  // The synchronisation comes before the rows below are written: run later, it would put the
  // backend's own in their place.
  await syncInBackground('Insignias', 'Vouchers')
  await LocalInsignia.replaceAll([
    { Id: 1, Priority: 1 },
    { Id: 2, Priority: 2, Code_Upper: 'ZOVO', Name: 'Zovo' },
  ])
  await LocalVoucher.replaceAll(
    [
      { CouponId: 'bread', InsigniaId: 1 },
      { CouponId: 'fuel', InsigniaId: 2, CouponTitle: 'Combustível' },
      { CouponId: 'wash', InsigniaId: 2, CouponTitle: 'Lavagem' },
    ].map(row => ({ ...row, StartDate: today(), DueDate: today() })),
  )
  await LocalVoucherExtended.replaceAll([{ CouponId: 'fuel', SelectedToUse: true }])
  render(h(CouponDetail.View, { inputs: CouponDetail.inputs({ LocalParentInsigniaId: 2, CouponId: 'wash' }) }), document.body)
  // Looks the button up afresh at each call, as a new drawing may have replaced it.
  const useCard = () => [...document.querySelectorAll('button')].find(button => button.textContent.startsWith('Usar cartão'))
  await vi.waitFor(() => expect(useCard()?.textContent).toContain('1'))
  useCard()!.click()
  const rows = () => [...document.querySelectorAll<HTMLButtonElement>('dialog[open] [aria-pressed]')]
  // The coupon of the page leads, then the others by brand: wash, bread, fuel. Only fuel was
  // chosen before, so only the third is pressed.
  await vi.waitFor(() => expect(rows().map(row => row.getAttribute('aria-pressed'))).toEqual(['false', 'false', 'true']))
  // A tap on wash, which takes the place of fuel. The message has to name the one that gives way,
  // not the one tapped.
  rows()[0]!.click()
  await vi.waitFor(() => expect(notice.Message).toContain('«Combustível» fica para outra compra'))
  render(null, document.body)
})
