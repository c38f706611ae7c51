/*
 * Checks the campaigns from both ends: the phone's rules as plain functions, mostly in tables of
 * cases, and the endpoints against the backend that answers them. Before each test letIn hands out
 * two accounts; the calls act for the first, and the second shows what reaches somebody else.
 * After a call the tests look into the backend's own stores, so a friendly answer without the
 * right effect still fails. The switches and the clock are shared, which is why tests that move
 * the date put it back.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { charityOf } from '../../../backend/campaigns/charity.answers'
import { labsOf } from '../../../backend/campaigns/labs.answers'
import { collectStamps, stampsOf } from '../../../backend/campaigns/stamps.answers'
import { wholeBalance } from '../../../backend/card/balance'
import type { Account } from '../../../backend/runtime/cardholder'
import { ownCouponsOf } from '../../../backend/coupons/store'
import { paymentsOf } from '../../../backend/payments/payments'
import { switches } from '../../../backend/development/switches'
import { sell } from '../../../backend/development/till'
import { preferencesOf } from '../../../backend/account/preferences'
import { letIn } from '../../../tests/area'
import { GetQRCode } from '../../contracts/endpoints/labs'
import { CreatePayVouchers, GetOrganizations } from '../../contracts/endpoints/charity'
import { GetProductsExperimentations, ProductExperimentation_PlayChallenge } from '../../contracts/endpoints/trials'
import { GenerateCheckout_ } from '../../contracts/endpoints/till'
import { GetZefiSegment } from '../../contracts/endpoints/zefi'
import { ZefiTier } from '../../contracts/records/tables'
import { OfferStamps, RedeemStampBook } from '../../contracts/endpoints/stamps'
import { LocalStampBook } from '../../localdb/entities'
import { nullDate, type Day } from '../../runtime'
import { GetLocalStampBooks } from '../../services/stamps'
import { payerOf } from './charity/rules'
import { shownFor } from './labs/rules'
import { afterCode, cardFault, phoneFault, progressOf } from './stamps/rules'
import { daysToChristmas } from './XmasCalendar'
import { keepFamily, progress } from './zefi/tier'

/**
 * Assigned anew before each test, so the starting amounts below hold whatever ran earlier: 34, 12
 * and 3 stamps, and a balance of 42.85.
 */
let account: Account, other: Account
beforeEach(() => {
  ;[account, other] = letIn()
  // Lets the charity tests pass at any time of the year; the January test turns it off again.
  switches.IsChristmas = true
})

/**
 * Each call stands for a new tap. To act out a repeated request, a test keeps one result and sends
 * it twice.
 */
const reference = () => ({ reference: crypto.randomUUID() as string })

test('a purchase gives stamps in the books of its brand, for whole sums and for each bottle', () => {
  const line = (shelf: string, pieces: number, paid: number) => ({ shelf, name: '', pieces, paid })
  // The two lines make 29.90 together. Book 1 gains 2 from this purchase; book 2 gains 1 for the
  // sum and 2 for the two bottles.
  collectStamps(account, 'BREVANTA', [line('wine', 2, 11), line('meat', 1, 18.9)])
  collectStamps(account, 'TOVELAR', [line('lamp', 1, 30)])
  // Each sum begins with what the account held before, so the gain can be read off: 34 + 2 means
  // two new stamps.
  expect(stampsOf(account).Collected).toEqual({ 1: 34 + 2, 2: 12 + 1 + 2, 3: 3 + 2 })
})

test('a full book gives its award once, and only to its owner', async () => {
  // Counts the award for both owners, so a coupon that landed with the wrong one would show.
  const awards = () =>
    [account, other].map(owner => ownCouponsOf(owner).filter(({ coupon }) => coupon.title[0] === 'Frigideira de 24 cm').length)
  const tap = reference()
  // The second call repeats the first one's reference and gets the same success without paying
  // again. The third is a new tap and fails, because 34 less 30 leaves only 4 stamps.
  const redeemed = [
    await RedeemStampBook({ StampsBookCampaignId: 1 }, tap),
    await RedeemStampBook({ StampsBookCampaignId: 1 }, tap),
    await RedeemStampBook({ StampsBookCampaignId: 1 }, reference()),
  ]
  expect(redeemed.map(({ Success }) => Success)).toEqual([true, true, false])
  expect([stampsOf(account).Collected[1], awards()]).toEqual([4, [1, 0]])
  expect(await RedeemStampBook({ StampsBookCampaignId: 0 }, reference())).toMatchObject({ Success: false })
})

// The account holds 12 stamps in book 2, so 13 is the first number too many. The telephone and the
// card of the first two cases lead to the same receiver.
test.each([
  ['by telephone', { CountryCode: '00351', PhoneNumber: '918765432' }, 5, true],
  ['by card', { BrevantaCard: '2610007315206' }, 5, true],
  ['to nobody', { CountryCode: '00351', PhoneNumber: '910000000' }, 5, false],
  ['to oneself', { BrevantaCard: '2610004829107' }, 5, false],
  ['more than there are', { BrevantaCard: '2610007315206' }, 13, false],
  ['a negative number', { BrevantaCard: '2610007315206' }, -5, false],
])('stamps offered %s', async (_, receiver, Stamps, isGiven) => {
  expect(await OfferStamps({ StampsBookCampaignId: 2, Stamps, ...receiver }, reference())).toMatchObject({ Success: isGiven })
  // A gift of 5 moves the stamps from 12 and 0 to 7 and 5; a refused one must leave both sides as
  // they were. The receiver may have no entry for the book yet, which counts as 0.
  expect([account, other].map(owner => stampsOf(owner).Collected[2] ?? 0)).toEqual(isGiven ? [7, 5] : [12, 0])
})

// The columns are stamps held, stamps per book, full books, stamps in the open book and stamps it
// still lacks. 34 in books of 30 make one full book, 4 over and 26 to go. A book just filled
// counts as a new one with all 12 missing, and a size of 0 gives no full book instead of a
// division by zero.
test.each([
  [0, 12, 0, 0, 12],
  [11, 12, 0, 11, 1],
  [12, 12, 1, 0, 12],
  [34, 30, 1, 4, 26],
  [5, 0, 0, 5, 0],
])('%i stamps in books of %i', (StampsAvailable, StampsPerBook, Full, Collected, Missing) => {
  expect(progressOf({ StampsAvailable, StampsPerBook })).toEqual({ Full, Collected, Missing })
})

// On 2 January book 4 stays although it ended the day before, because it is full, while book 2
// with 9 of 10 is gone. Giving 1 January as the second day lets book 2 back in. Book 5 is full
// too, but only starts on the 3rd, so it is in neither list.
test('full books come first, and stay after their campaign until the award is fetched; others may stay a day', async () => {
  const book = (Id: number, StampsAvailable: number, EndDate: Day) => LocalStampBook({ Id, StampsAvailable, StampsPerBook: 10, EndDate })
  await LocalStampBook.replaceAll([
    book(1, 2, '2030-01-02'),
    book(2, 9, '2030-01-01'),
    book(3, 9, '2030-01-02'),
    book(4, 10, '2030-01-01'),
    { ...book(5, 10, '2030-01-09'), StartDate: '2030-01-03' },
  ])
  const ids = async (...days: [Day, Day?]) => (await GetLocalStampBooks(...days)).map(({ LocalStampBook }) => LocalStampBook.Id)
  expect([await ids('2030-01-02'), await ids('2030-01-02', '2030-01-01')]).toEqual([
    [4, 3, 1],
    [4, 2, 3, 1],
  ])
})

// A fault comes back as a text, and an empty one means that the number will do.
test('numbers of those who receive stamps', () => {
  expect([phoneFault('00351', '912345678'), phoneFault('0044', '7911123456'), cardFault('2610004829107')]).toEqual(['', '', ''])
  // One for each way to fail: a Portuguese number that starts with 2, one with eight digits, no
  // number at all, and a card one digit short.
  expect(
    [phoneFault('00351', '212345678'), phoneFault('00351', '91234567'), phoneFault('0044', ''), cardFault('261000482910')].every(Boolean),
  ).toBe(true)
  // The leading zero goes after 0044 but has to stay after 00225, so it can't be cut off for every
  // country.
  expect([afterCode('0044', '07911123456'), afterCode('00225', '0712345678')]).toEqual(['7911123456', '0712345678'])
})

test('the code beside a product wins its coupon once', async () => {
  const play = (QRCode_Result: string, ProductExperimentationID = 1) =>
    ProductExperimentation_PlayChallenge({ QRCode_Result, ProductExperimentationID }, reference())
  const code = 'https://velmora.example/prova/iogurte-5KX2'
  const coupons = () => ownCouponsOf(account).filter(({ CouponId }) => CouponId === '960001').length
  // A wrong code, and the right code held to products 2 and 9, must win nothing; the coupons are
  // counted last, after all three tries.
  expect([(await play('outro')).Success, (await play(code, 2)).Success, (await play(code, 9)).Success, coupons()]).toEqual([
    false,
    false,
    false,
    0,
  ])
  // The entries are worked out from left to right, so the count sees both plays: the second is
  // refused as already played and adds no coupon.
  expect([await play(code), await play(code), coupons()]).toMatchObject([{ Success: true }, { Success: false, AlreadyPlay: true }, 1])
  expect(
    (await GetProductsExperimentations()).ProductExperimentations.map(({ ProductExperimentation }) => ProductExperimentation.IsPlayed),
  ).toEqual([true, false, false])

  // The product comes back once its trial is over.
  vi.useFakeTimers({ toFake: ['Date'], now: Date.now() + 19 * 86_400_000 })
  // Nineteen days on, the first product has a new Id, 11, and counts as not played, so the same
  // code wins once more under it.
  const [next] = (await GetProductsExperimentations()).ProductExperimentations
  const outcomes = [await play(code, 11), await play(code, 11), await play(code, 21)]
  // Real time returns before the comparison, so a failing one can't leave later tests in the
  // future.
  vi.useRealTimers()
  expect([next!.ProductExperimentation, ...outcomes]).toMatchObject([
    { Id: 11, IsPlayed: false },
    { Success: true },
    { Success: false, AlreadyPlay: true },
    { Success: false },
  ])
})

// Each condition is switched off in turn, as one that is met would otherwise hide that another is
// no longer asked for.
test('the labs store opens to whoever has a paying card and electronic invoices, and owes nothing', async () => {
  const opens = async () => (await GetQRCode()).Success
  preferencesOf(account).IsElectronicInvoiceOn = false
  expect(await opens()).toBe(false)
  preferencesOf(account).IsElectronicInvoiceOn = true
  // Two requests in a row must give different codes: a code is made for each request, not kept for
  // the account.
  const [first, second] = [await GetQRCode(), await GetQRCode()]
  expect([first.Success, Number(first.QRCodeExpiresIn_Ms) > 0, first.QRCode !== second.QRCode]).toEqual([true, true, true])
  paymentsOf(account).Preferences.IsActive = false
  expect(await opens()).toBe(false)
  // The card is still switched off here, yet the answer has to name the block, and it carries no
  // code.
  labsOf(account).IsBlocked = true
  expect(await GetQRCode()).toMatchObject({ Success: false, IsBlocked: true, QRCode: '' })
})

// Times of 0 or less become one second, so that an expired code doesn't set off requests without a
// pause. The upper end is the longest delay a browser timer can hold; a greater one would fire at
// once.
test.each([
  [30_000, 30_000],
  [1, 1],
  [0, 1000],
  [-5, 1000],
  [2 ** 40, 2 ** 31 - 1],
])('a code that ends in %i ms is shown for %i', (ends, shown) => {
  expect(shownFor(ends)).toBe(shown)
})

/**
 * The default reference is made anew for each call, so two calls count as two donations unless a
 * test passes the same tap.
 */
const give = (vouchers: [count: number, value: number][], IsToUseAccountBalance: boolean, tap = reference(), OrganizationId = 5) =>
  CreatePayVouchers(
    {
      ChristmasMissonHistory: vouchers.map(([NoVouchersBought, VoucherValue]) => ({ NoVouchersBought, VoucherValue })),
      IsToUseAccountBalance,
      OrganizationId,
    },
    tap,
  )

// 3 vouchers of 1 and 2 of 5 make 13, which takes the balance from 42.85 to 29.85 once, though the
// request is sent twice with one tap.
test('a donation is taken once, from what pays for it', async () => {
  const tap = reference()
  expect([
    await give(
      [
        [3, 1],
        [2, 5],
      ],
      true,
      tap,
    ),
    await give(
      [
        [3, 1],
        [2, 5],
      ],
      true,
      tap,
    ),
  ]).toMatchObject([{ IsSuccess: true }, { IsSuccess: true }])
  expect([wholeBalance(account), charityOf(account).Donations.length]).toEqual([29.85, 1])
  // 12 vouchers of 5 make 60, more than the balance holds; it still succeeds and leaves the
  // balance alone, since the balance isn't to be used.
  expect(
    await give(
      [
        [0, 1],
        [12, 5],
      ],
      false,
    ),
  ).toMatchObject({ IsSuccess: true })
  expect(wholeBalance(account)).toBe(29.85)
})

// The negative count is the sly one: 10 times 5 less 49 comes to 1, which the balance could pay,
// so checking the total alone would let it through.
test.each<[string, [number, number][], boolean, number?]>([
  [
    'nothing',
    [
      [0, 1],
      [0, 5],
    ],
    true,
  ],
  ['a price of one’s own', [[1, 0.01]], true],
  [
    'a negative count',
    [
      [10, 5],
      [-49, 1],
    ],
    true,
  ],
  ['more than the balance', [[99, 5]], true],
  ['to nobody', [[1, 1]], true, 99],
])('no donation: %s', async (_, vouchers, fromBalance, to) => {
  // Where a case names no organisation, the undefined falls back to number 5, so only the last
  // case fails for its receiver.
  expect(await give(vouchers, fromBalance, reference(), to)).toMatchObject({ IsSuccess: false, ErrorMessage: expect.stringMatching(/./) })
  expect([wholeBalance(account), charityOf(account).Donations]).toEqual([42.85, []])
})

test('in January the mission takes no donation', async () => {
  switches.IsChristmas = false
  // Noon keeps the local day at 1 January. With the switch off, it is the date that decides.
  vi.useFakeTimers({ toFake: ['Date'], now: new Date('2027-01-01T12:00') })
  expect(await give([[1, 1]], true)).toMatchObject({ IsSuccess: false, ErrorMessage: expect.stringContaining('Natal') })
  expect(charityOf(account).Donations).toEqual([])
  vi.useRealTimers()
})

// The balance pays only if it covers the total, was synchronised and no card is wanted; 5 of 5 is
// enough, 4.99 is not. Otherwise the card pays, and without a card nobody does, even with 50 in
// the balance.
test.each([
  ['balance', 5, 5, true, false, true],
  ['card', 5, 4.99, true, false, true],
  ['card', 5, 50, true, true, true],
  ['card', 5, 50, false, false, true],
  [undefined, 5, 4.99, true, false, false],
  [undefined, 5, 50, true, true, false],
])(
  '%s pays %f € with a balance of %f (synchronised: %s, card wanted: %s, card there: %s)',
  (payer, total, Value, LastSyncSuccess, wantsCard, hasCard) => {
    expect(payerOf(total, { balance: { Value, LastSyncSuccess }, wantsCard, hasCard })).toBe(payer)
  },
)

test('organisations are found by name and town, whatever the accents, and by place', async () => {
  const found = async (name: string, district = '', city = '') =>
    (
      await GetOrganizations({
        ChristmasMission_OrganizationName: name,
        ChristmasMission_DistrictName: district,
        ChristmasMission_CityName: city,
      })
    ).Organization_List.map(({ Name }) => Name)
  // The second search matches the town, as the organisation's name has nothing of it. The third
  // has no name and goes by place alone.
  expect([await found('coracao'), await found('guimaraes'), await found('', 'Braga', 'Guimarães'), await found('mão', 'Porto')]).toEqual([
    ['Coração da Ribeira'],
    ['Avós de Porta Aberta'],
    ['Avós de Porta Aberta'],
    [],
  ])
})

test('what is bought at Zefi counts for the next tier, which comes on the day that the club names', async () => {
  const club = async () => (await GetZefiSegment()).ZefiSegment.ZefiSegments
  const before = await club()
  const { Response } = await GenerateCheckout_({ VouchersToUseListJSON: '' })
  // Spends exactly what was missing, 84.50. The amount left drops to 0 at once, but the tier is
  // still the old one.
  sell(Response.CheckoutCode, 84.5, { store: 'E3030' })
  const { ZefiTierId, NextAmount, FutureUpdateDate } = await club()
  expect([before.NextAmount, ZefiTierId, NextAmount]).toEqual([84.5, ZefiTier.friend, 0])
  // Moves to the day that the club itself named; only then does the tier rise, and the spending
  // starts again from 0.
  vi.useFakeTimers({ toFake: ['Date'], now: new Date(`${FutureUpdateDate}T12:00`) })
  expect(await club()).toMatchObject({ ZefiTierId: ZefiTier.fan, SpentAmount: 0 })
  vi.useRealTimers()
})

test('the club says what is left', () => {
  expect(keepFamily({ NextAmount: 12.5, FutureUpdateDate: nullDate })).toContain('Visite-nos para continuar')
  // The joiners after the hyphens keep the date from breaking across two lines, and the fixed
  // space holds the amount to its sign.
  expect(keepFamily({ NextAmount: 12.5, FutureUpdateDate: '2025-03-31' })).toMatch(/^Faltam 12,50\u00a0€ .* 31-\u206003-\u20602025 /)
  // The bar runs over two steps, each worth half. Tier 1 with 50 spent and 50 to go is halfway
  // through the first, so 0.25; tier 2 starts at 0.5, and tier 3 is full whatever is left.
  expect(
    [
      [0, 0, 50],
      [1, 50, 50],
      [2, 0, 80],
      [3, 10, 10],
    ].map(([ZefiTierId, SpentAmount, NextAmount]) => progress({ ZefiTierId, SpentAmount, NextAmount } as never)),
  ).toEqual([0, 0.25, 0.5, 1])
})

// The last two rows guard the turn of the year: 0 on 31 December, 358 a day later.
test.each([
  ['2026-12-01', 24],
  ['2026-12-24', 1],
  ['2026-12-25', 0],
  ['2026-12-31', 0],
  ['2027-01-01', 358],
])('on %s there are %i days to Christmas', (day, days) => {
  expect(daysToChristmas(day)).toBe(days)
})
