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

/** What it takes off these lines together: its limit holds once. */
function savingOn({ coupon, CouponId }: Voucher, lines: Pick<Line, 'pieces' | 'paid'>[], CardNumber: number) {
  const { most = Infinity, onOne } = coupon
  const pieces = sum(lines.map(line => line.pieces)),
    paid = sum(lines.map(line => line.paid))
  if ('percent' in coupon) return Math.min(((onOne ? paid / pieces : paid) * coupon.percent) / 100, most)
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

  const savings = new Map<Voucher, number>(),
    covered = new Map<Voucher, Line[]>()
  /** The one that adds most to what is saved already. */
  const countBest = (offers: Voucher[], line: Line) => {
    const [best] = offers
      .map(voucher => {
        const own = [...(covered.get(voucher) ?? []), line],
          saving = savingOn(voucher, own, CardNumber)
        return { voucher, own, saving, added: saving - (savings.get(voucher) ?? 0) }
      })
      .sort((one, other) => other.added - one.added)
    if (!best || best.added <= 0) return
    covered.set(best.voucher, best.own)
    savings.set(best.voucher, best.saving)
  }
  const takesAmount = (voucher: Voucher) => isForAll(voucher) && !('percent' in voucher.coupon)
  const ofItsOwn = ({ shelf }: Line) => valid.filter(voucher => shelfOf(voucher) === shelf)
  const ownSaving = (line: Line) => Math.max(0, ...ofItsOwn(line).map(voucher => savingOn(voucher, [line], CardNumber)))
  const shares = valid.filter(voucher => isForAll(voucher) && !takesAmount(voucher))
  // What is for everything reaches its limit where the others save least.
  for (const line of lines.toSorted((one, other) => ownSaving(one) - ownSaving(other))) countBest([...ofItsOwn(line), ...shares], line)
  countBest(valid.filter(takesAmount), { shelf: 'basket', name: '', pieces: 1, paid: whole - total(savings) })
  return new Map([...savings].map(([voucher, saving]) => [voucher, roundTo(2, saving)]))
}

export const total = (savings: Map<Voucher, number>) => sum([...savings.values()])
