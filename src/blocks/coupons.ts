import { CouponType as Kept, notTakenOn, SavingType } from '../contracts/records/couponCodes'
import { couponColumns } from '../localdb/entities/couponColumns'
import { addDays, formatMoney, formatUntil, hasEnded, record, roundTo, say, shortDate, today, type Values } from '../runtime'

/** What the rows of coupons, of the home carousels and of recoverable coupons have in common. */
export type CouponRow = Values<typeof couponColumns>

const decimal = (number: number) => String(roundTo(2, number)).replace('.', say(',', '.'))

type Saving = Pick<CouponRow, 'Type' | 'Amount' | 'IsVariableValue' | 'CouponTitle'>

/** "25%", "3 €", "0,50 €", "8 cênt./l", "até 15 €"; the title where it is no such sum. */
export function couponSaving({ Type, Amount, IsVariableValue, CouponTitle }: Saving) {
  if (!(Type in SavingType) || Amount <= 0) return CouponTitle
  const saving =
    Type === SavingType.Percentage
      ? `${decimal(Amount)}%`
      : Type === SavingType.EurosALitre
        ? `${decimal(Amount * 100)} ${say('cênt./l', 'cents/l')}`
        : formatMoney(Amount).replace(/[.,]00(?!\d)/, '')
  return IsVariableValue ? `${say('até', 'up to')} ${saving}` : saving
}

type Told = Saving & Pick<CouponRow, 'Description' | 'DescriptionExtTitle'>

/** Editors leave out one text or the other, and may have written the saving into it, which stands above. */
const firstOf = (coupon: Told, ...texts: string[]) => texts.find(text => text && text !== couponSaving(coupon)) ?? ''

/** What it is for, in a word or two. */
export const couponTitle = (coupon: Told) => firstOf(coupon, coupon.CouponTitle, coupon.Description, coupon.DescriptionExtTitle)

/** What it is for, with its conditions: "25%" goes on "em toda a fruta fresca". */
export const couponOffer = (coupon: Told) => firstOf(coupon, coupon.Description, coupon.DescriptionExtTitle, coupon.CouponTitle)

/** What a button about one coupon among others calls it. */
export const couponName = (coupon: Told) => `${couponSaving(coupon)} ${couponTitle(coupon)}`.trim()

/** Of the small print, a row has room for the first sentence. The coupon's own page has all of it. */
const inShort = (terms: string) => (terms.length > 100 ? terms.split(/(?<=\p{L}{5}[.!?])\s+(?=\p{Lu})/u)[0]! : terms)

export const GetCouponDescription = (coupon: Parameters<typeof couponOffer>[0] & Pick<CouponRow, 'DescriptionMessage'>) => {
  const offer = couponOffer(coupon),
    terms = inShort(coupon.DescriptionMessage)
  return offer && terms ? `${offer.replace(/(?<![.!?])$/, '.')} ${terms}` : offer || terms
}

export const IsAppExclusive = (CouponType: string) => CouponType === Kept.AppExclusive
export const IsXmasExclusive = (CouponType: string) => CouponType === Kept.XmasExclusive

type Days = Pick<CouponRow, 'StartDate' | 'DueDate' | 'CouponType'>

/** Whether a purchase today can take the coupon. */
export const isValid = ({ StartDate, DueDate, CouponType }: Days, day = today()) =>
  StartDate <= day && !hasEnded(DueDate, day) && !notTakenOn(day).includes(CouponType)

/** "até 29-12", "só ao sábado e ao domingo, até 29-12". */
export function couponDue({ StartDate, DueDate, CouponType }: Days, day = today()) {
  if (hasEnded(DueDate, day)) return `${say('terminou a', 'ended on')} ${shortDate(DueDate, day)}`
  const days = CouponType === Kept.WeekendOnly && say('só ao sábado e ao domingo', 'Saturdays and Sundays only')
  const bound =
    StartDate > day
      ? `${say('a partir de', 'from')} ${StartDate === addDays(day, 1) ? say('amanhã', 'tomorrow') : shortDate(StartDate, day)}`
      : DueDate === day
        ? say('termina hoje', 'ends today')
        : formatUntil(DueDate, day)
  return [days, bound].filter(Boolean).join(', ')
}

/** Stands in the skeletons. */
export const exampleCoupon = record(couponColumns)({
  Amount: 3,
  Type: SavingType.Euros,
  CouponTitle: 'Fruta fresca',
  Description: 'em toda a fruta fresca',
  StartDate: '2026-12-01',
  DueDate: '2999-12-31',
})
