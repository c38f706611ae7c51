/*
 * Checks the arithmetic of savingsOf, the goods behind the coupons, and the wording of their
 * conditions. The first test is a table: each row gives offers and, in the same order, what each
 * should save, and may replace the brand, day and lines that otherwise apply. Offers become
 * vouchers dated from the row's day, so the outcome doesn't hang on the date of the run. The other
 * two tests go through the real coupons, prizes and campaign awards, and through three made-up
 * coupons read in both languages.
 */
import { expect, test } from 'vitest'
import { couponFor, runningCampaigns } from '../games/games.content'
import { goods } from '../purchases/goods.content'
import type { Line } from '../purchases/trolley'
import type { Say } from '../runtime/sessions'
import { couponsOf, inWords, voucher, type Coupon } from './coupons.content'
import { prizesOn } from './prizes.content'
import { savingsOf, shelfOf } from './savings'

const saturday = '2026-12-26',
  monday = '2026-12-28'

/**
 * Exactly what a row must state is the kind of saving, since savingOn chooses its sum by which of
 * these keys is there; the rest has defaults where the vouchers are made.
 */
type Offer = Partial<Coupon> & ({ percent: number } | { euros: number } | { cents: number } | { surprise: [number, number] })
const everything = { picture: 'basket' },
  fruit = { picture: 'fruit' },
  fuel = { brand: 'ZOVO', picture: 'fuel' } as const

/** Three kilos of fruit for 6 €, and bread for 14 €. */
const trolley: Line[] = [
  { shelf: 'fruit', name: '', pieces: 3, paid: 6 },
  { shelf: 'bread', name: '', pieces: 7, paid: 14 },
]

/**
 * Pieces are litres here: a coupon in cents multiplies them and ignores what was paid, except as a
 * tie to the line.
 */
const tank: Line[] = [{ shelf: 'fuel', name: '', pieces: 40, paid: 68 }]
/**
 * Both stop at 30 of the 40 litres: 30 × 8 cents is 2.40 €, 30 × 10 cents is 3 €. On Saturday both
 * hold and only the better counts; on Monday the weekend one drops out.
 */
const fuels: Offer[] = [
  { cents: 8, most: 30, ...fuel },
  { cents: 10, most: 30, only: 'weekend', ...fuel },
]

// Where 25% on fruit meets 10% on everything, bread goes first, as no coupon of its own saves
// there: 10% of 14 € is 1.40 €. On fruit the 25% adds 1.50 €, the 10% only 0.60 €, hence [1.5,
// 1.4]. With 5% on fruit, 0.30 € loses to 0.60 €, hence [0, 2].
test.each<[what: string, offers: Offer[], saved: number[], brand?: Coupon['brand'], day?: string, lines?: Line[]]>([
  ['a percentage is one of its own goods', [{ percent: 25, ...fruit }], [1.5]],
  ['goods that weren’t bought save nothing', [{ euros: 2, picture: 'wine' }], [0]],
  [
    'the least amount counts for its own goods',
    [
      { euros: 3, least: 10, ...fruit },
      { euros: 3, least: 10, picture: 'bread' },
    ],
    [0, 3],
  ],
  ['10 € from 100 € on aren’t for 20 €', [{ euros: 10, least: 100, ...everything }], [0]],
  ['no more than the goods cost', [{ euros: 9, ...fruit }], [6]],
  [
    'on one product the best one counts',
    [
      { percent: 25, ...fruit },
      { euros: 1, ...fruit },
      { percent: 30, ...fruit },
    ],
    [0, 0, 1.8],
  ],
  [
    'a percentage of everything leaves out what another covers',
    [
      { percent: 25, ...fruit },
      { percent: 10, ...everything },
    ],
    [1.5, 1.4],
  ],
  [
    'and takes its place where it saves more',
    [
      { percent: 5, ...fruit },
      { percent: 10, ...everything },
    ],
    [0, 2],
  ],
  ['of everything, up to so many euros', [{ percent: 10, most: 1, ...everything }], [1]],
  [
    'the limit is reached beside a better one',
    [
      { percent: 25, ...fruit },
      { percent: 10, most: 1, ...everything },
    ],
    [1.5, 1],
  ],
  [
    'and leaves another its own goods',
    [
      { percent: 5, ...fruit },
      { percent: 10, most: 1.4, ...everything },
    ],
    [0.3, 1.4],
  ],
  [
    'one amount off the whole purchase',
    [
      { euros: 2, ...everything },
      { euros: 5, ...everything },
      { percent: 25, ...fruit },
    ],
    [0, 5, 1.5],
  ],
  ['half of the second piece', [{ percent: 50, pieces: 2, onOne: true, ...fruit }], [1]],
  ['eight pieces, of which there are seven', [{ euros: 1, pieces: 8, picture: 'bread' }], [0]],
  ['another brand', [{ percent: 25, ...fruit }], [0], 'BAIRRO'],
  ['before its first day', [{ percent: 25, days: [3, 9], ...fruit }], [0]],
  ['after its last', [{ percent: 25, days: [-9, -1], ...fruit }], [0]],
  ['an online order’s', [{ euros: 5, only: 'online', ...everything }], [0]],
  ['a surprise', [{ surprise: [4, 4], ...everything }], [4]],
  ['fuel on a Saturday', fuels, [0, 3], 'ZOVO', saturday, tank],
  ['fuel on a Monday', fuels, [2.4, 0], 'ZOVO', monday, tank],
])('coupons: %s', (_, offers, saved, brand = 'BREVANTA', day = monday, lines = trolley) => {
  // The offer is spread last so that its own brand, picture and days replace the defaults. Days
  // count from the row's day: [3, 9] hasn't begun, and [-9, -1] ended the day before.
  const vouchers = offers.map((offer, at) =>
    voucher({ id: at, brand: 'BREVANTA', picture: '', title: ['', ''], offer: ['', ''], days: [0, 9], ...offer } as Coupon, day),
  )
  const savings = savingsOf(vouchers, { brand, day, lines, CardNumber: 1 })
  // The map is keyed by the voucher objects themselves, so these must be the ones passed in. A
  // coupon that doesn't count is absent from it and reads as 0.
  expect(vouchers.map(one => savings.get(one) ?? 0)).toEqual(saved)
})

test('each brand sells what its coupons are for', () => {
  const won = runningCampaigns().flatMap(({ awards }) => awards.flatMap(award => couponFor(award) ?? []))
  // One day in December and one in January bring in both lists of prizes.
  const coupons = [...couponsOf({ coupons: 'all' }).map(({ coupon }) => coupon), ...prizesOn(monday), ...prizesOn('2027-01-04'), ...won]
  // A coupon for the whole basket passes as soon as its brand sells anything.
  const missing = coupons.filter(coupon => !goods[coupon.brand].some(([shelf]) => ['basket', shelf].includes(shelfOf({ coupon }))))
  expect(missing.map(({ offer }) => offer)).toEqual([])
})

test('a coupon says in either language what its saving asks for', () => {
  const kinds = [
    { percent: 10, least: 20, most: 5 },
    { cents: 8, most: 60 },
    { surprise: [1, 15], least: 20, picture: 'basket' },
  ]
  const vouchers = kinds.map(kind =>
    voucher({ ...kind, brand: 'ZOVO', title: ['', ''], offer: ['em tudo', 'off all'], days: [0, 9] } as Coupon, monday),
  )
  // Plain spaces replace the non-breaking ones so that the expected texts can be typed. An empty
  // message leaves the ". " at the end.
  const read = (say: Say) =>
    inWords(vouchers, say).map(({ Description, DescriptionMessage }) => `${Description}. ${DescriptionMessage}`.replaceAll('\u00a0', ' '))
  expect(read(portuguese => portuguese)).toEqual([
    'em tudo a partir de 20 €, até 5 € de desconto. ',
    'em tudo, até 60 litros. ',
    'em tudo a partir de 20 €. Descubra quanto na caixa. Entre 1 € e 15 €, sorteados para si.',
  ])
  expect(read((_, english) => english)).toEqual([
    'off all when you spend €20 on them, up to €5. ',
    'off all, up to 60 litres. ',
    'off all when you spend €20. Find out how much at the till. Between €1 and €15, picked at random.',
  ])
})
