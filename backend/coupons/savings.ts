import { notTakenOn } from '../../src/contracts/records/couponCodes'
import type { Day } from '../../src/runtime/dates'
import { roundTo, sum } from '../../src/runtime/numbers'
import { brands, type BrandCode } from '../programme/brands'
import { randomFrom } from '../programme/random'
import type { Line } from '../purchases/trolley'
import type { Coupon, Voucher } from './coupons.content'

export interface Purchase {
  brand: BrandCode
  day: Day
  lines: Line[]
  /** Whose it is. A surprise is drawn for its cardholder, so that nobody tries it on one purchase after the other. */
  CardNumber: number
}

/** What a coupon is for. */
export const shelfOf = ({ coupon: { shelf, picture } }: { coupon: Pick<Coupon, 'shelf' | 'picture'> }) => shelf ?? picture

const isForAll = (voucher: Voucher) => shelfOf(voucher) === 'basket'

/** Whether a coupon is for what lies on this shelf. */
export const isFor = (voucher: Voucher, shelf: string) => isForAll(voucher) || shelfOf(voucher) === shelf

/** Whether the coupon's own condition holds: its brand, its days, its goods, and how much of them there has to be. */
function holds(voucher: Voucher, { brand, day, lines }: Purchase) {
  const { coupon, StartDate, DueDate, CouponType } = voucher
  const own = lines.filter(({ shelf }) => isFor(voucher, shelf))
  const pieces = sum(own.map(line => line.pieces)),
    paid = sum(own.map(line => line.paid))
  return (
    coupon.brand === brand &&
    StartDate <= day &&
    DueDate >= day &&
    !notTakenOn(day).includes(CouponType) &&
    pieces >= (coupon.pieces ?? 1) &&
    ('cents' in coupon ? pieces : paid) >= (coupon.least ?? 0)
  )
}

/** Large amounts come seldom. */
const draw = (seed: string, [least, most]: [number, number]) => Math.floor(least + (most + 1 - least) * randomFrom(seed).between(0, 1) ** 2)

/** What it takes off one line, or off the whole purchase. `share` is the line's part of all that it is for. */
function savingOn({ coupon, CouponId }: Voucher, { pieces, paid }: Pick<Line, 'pieces' | 'paid'>, share: number, CardNumber: number) {
  const { most = Infinity, onOne } = coupon
  if ('percent' in coupon) return Math.min(((onOne ? paid / pieces : paid) * coupon.percent) / 100, most * share)
  if ('cents' in coupon) return (Math.min(pieces, most) * coupon.cents) / 100
  return Math.min(paid, 'euros' in coupon ? coupon.euros : draw(`${CardNumber}-${CouponId}`, coupon.surprise))
}

/**
 * What coupons take off a purchase, each by itself: this is what the till gives, what a purchase gets afterwards, and what the app
 * says before. On each product only the one counts that saves most there, and so does of those that take an amount off the whole
 * purchase. A coupon that doesn't count isn't here, and stays the cardholder's.
 */
export function savingsOf(vouchers: Voucher[], purchase: Purchase): Map<Voucher, number> {
  const { brand, lines, CardNumber } = purchase
  const whole = sum(lines.map(({ paid }) => paid)),
    valid = vouchers.filter(voucher => holds(voucher, purchase))
  // The fuel partner and the brand under it take one coupon a purchase.
  if ([brand, brands[brand].parent].includes('ZOVO') && valid.length > 1) {
    const alone = valid.map(voucher => savingsOf([voucher], purchase))
    return alone.reduce((best, next) => (total(next) > total(best) ? next : best))
  }

  const savings = new Map<Voucher, number>()
  const countBest = (offers: [Voucher, number][]) => {
    const [best] = offers.sort(([, one], [, other]) => other - one)
    if (best && best[1] > 0) savings.set(best[0], (savings.get(best[0]) ?? 0) + best[1])
  }
  const takesAmount = (voucher: Voucher) => isForAll(voucher) && !('percent' in voucher.coupon)
  for (const line of lines)
    countBest(
      valid
        .filter(voucher => !takesAmount(voucher) && isFor(voucher, line.shelf))
        .map(voucher => [voucher, savingOn(voucher, line, isForAll(voucher) ? line.paid / whole : 1, CardNumber)]),
    )
  const left = { pieces: 1, paid: whole - total(savings) }
  countBest(valid.filter(takesAmount).map(voucher => [voucher, savingOn(voucher, left, 1, CardNumber)]))
  return new Map([...savings].map(([voucher, saving]) => [voucher, roundTo(2, saving)]))
}

export const total = (savings: Map<Voucher, number>) => sum([...savings.values()])
