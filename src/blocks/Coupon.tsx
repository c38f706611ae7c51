import type { ComponentChildren } from 'preact'
import { say } from '../runtime/texts'
import css from './Coupon.module.css'
import { couponDue, couponSaving, IsAppExclusive, IsXmasExclusive, type CouponRow } from './coupons'
import { CheckIcon, TicketIcon } from '../ui/icons'
import { ImageControl } from '../ui/ImageControl'

export const ExclusiveApp_Label = () => <span class={css.label}>{say('Só na app', 'App only')}</span>

const Labels = ({ CouponType }: Pick<CouponRow, 'CouponType'>) => (
  <>
    {IsAppExclusive(CouponType) && <ExclusiveApp_Label />}
    {IsXmasExclusive(CouponType) && <span class={`${css.label} ${css.xmas}`}>{say('Natal', 'Christmas')}</span>}
  </>
)

const Picture = ({ DiscountPath }: Pick<CouponRow, 'DiscountPath'>) => <ImageControl class={css.picture} src={DiscountPath}><TicketIcon /></ImageControl>

/** A coupon as a card of a carousel. */
export const Coupon = ({ coupon, onClick }: { coupon: CouponRow; onClick?(): unknown }) => (
  <button type="button" class={css.coupon} onClick={onClick}>
    <Picture {...coupon} />
    <Labels {...coupon} />
    <span class={css.text}>
      <strong class={css.saving}>{couponSaving(coupon)}</strong>
      <span class={css.title}>{coupon.CouponTitle}</span>
      <small class={css.due}>{couponDue(coupon.DueDate)}</small>
    </span>
  </button>
)

interface CouponListItemProps {
  coupon: CouponRow
  /** Where coupons are chosen, the row shows a mark and a tap turns it. */
  isChosen?: boolean
  /** The coupon's description. */
  children?: ComponentChildren
  /** Signs after the text. */
  end?: ComponentChildren
  onClick?(): unknown
}

/** A coupon as a row of a list. */
export function CouponListItem({ coupon, isChosen, children, end, onClick }: CouponListItemProps) {
  const row = (
    <>
      <Picture {...coupon} />
      <span class={css.text}>
        <span class={css.head}><strong class={css.saving}>{couponSaving(coupon)}</strong><Labels {...coupon} /></span>
        <span class={css.title}>{children}</span>
        <small class={css.due}>{couponDue(coupon.DueDate)}</small>
      </span>
      {(end || isChosen !== undefined) && <span class={css.end}>{end}{isChosen !== undefined && <i class={css.check}><CheckIcon size={18} /></i>}</span>}
    </>
  )
  return onClick ? <button type="button" class={css.row} aria-pressed={isChosen} onClick={onClick}>{row}</button> : <div class={css.row}>{row}</div>
}
