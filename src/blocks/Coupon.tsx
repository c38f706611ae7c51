import type { ComponentChildren } from 'preact'
import { say, today } from '../runtime'
import css from './Coupon.module.css'
import { couponDue, couponName, couponOffer, couponSaving, IsAppExclusive, IsXmasExclusive, type CouponRow } from './coupons'
import { Badge_Label, ExclusiveApp_Label } from './labels'
import { CheckMark } from '../ui/CheckMark'
import { ClockIcon, HeartIcon, TicketIcon } from '../ui/icons'
import { ImageControl } from '../ui/ImageControl'

export const Labels = ({ CouponType }: Pick<CouponRow, 'CouponType'>) => (
  <>
    {IsAppExclusive(CouponType) && <ExclusiveApp_Label />}
    {IsXmasExclusive(CouponType) && <Badge_Label isGreen>{say('Natal', 'Christmas')}</Badge_Label>}
  </>
)

const Picture = ({ DiscountPath }: Pick<CouponRow, 'DiscountPath'>) => (
  <ImageControl class={css.picture} src={DiscountPath}>
    <TicketIcon />
  </ImageControl>
)

/** A sum stands out. Where a sentence takes its place, such as "Na compra de 2, oferta de 1", it would fill the screen so large. */
const Saving = ({ children: saving }: { children: string }) => (
  <strong class={css.saving} data-long={saving.length > 24 || undefined}>
    {saving}
  </strong>
)

const Due = (coupon: Pick<CouponRow, 'StartDate' | 'DueDate' | 'CouponType'>) => (
  <small class={coupon.DueDate === today() ? `${css.due} ${css.soon}` : css.due}>
    {coupon.DueDate === today() && <ClockIcon size={16} />}
    {couponDue(coupon)}
  </small>
)

/** A coupon as a card of a carousel. Beside coupons of other brands it names its own. */
export const Coupon = ({ coupon, brand, onClick }: { coupon: CouponRow; brand?: string; onClick?(): unknown }) => (
  <button type="button" class={css.coupon} onClick={onClick}>
    <Picture {...coupon} />
    <Labels {...coupon} />
    <span class={css.text}>
      <Saving>{couponSaving(coupon)}</Saving>
      <span class={css.title}>{couponOffer(coupon)}</span>
      {brand && <small class={css.brand}>{brand}</small>}
      <Due {...coupon} />
    </span>
  </button>
)

interface CouponListItemProps {
  coupon: CouponRow
  /** Where coupons are chosen, the row shows a mark and a tap turns it. */
  isChosen?: boolean
  /** With this event only the mark chooses, and a tap on the coupon itself is `onClick`. */
  OnChoose?(): unknown
  /** The coupon's description. */
  children?: ComponentChildren
  /** Signs after the text. */
  end?: ComponentChildren
  /** It is for a purchase that was made: when it ends no longer matters. */
  isPast?: boolean
  /** That is why it stands before the others. */
  isLiked?: boolean
  onClick?(): unknown
}

/** A coupon as a row of a list. */
export function CouponListItem({ coupon, isChosen, OnChoose, children, end, isPast, isLiked, onClick }: CouponListItemProps) {
  const face = (
    <>
      <Picture {...coupon} />
      <span class={css.text}>
        <span class={css.head}>
          <Saving>{couponSaving(coupon)}</Saving>
          <Labels {...coupon} />
          {isLiked && (
            <span class={css.liked}>
              <HeartIcon size={16} />
              <span class="spoken">{say('Gosto', 'Liked')}</span>
            </span>
          )}
        </span>
        <span class={css.title}>{children}</span>
        {!isPast && <Due {...coupon} />}
      </span>
    </>
  )
  if (OnChoose)
    return (
      <div class={css.row} data-chosen={isChosen || undefined}>
        <button type="button" class={css.face} onClick={onClick}>
          {face}
        </button>
        <button
          type="button"
          class={css.mark}
          aria-pressed={isChosen}
          aria-label={`${say('Escolher', 'Choose')}: ${couponName(coupon)}`}
          onClick={OnChoose}>
          <CheckMark />
        </button>
      </div>
    )
  const row = (
    <>
      {face}
      {(end || isChosen !== undefined) && (
        <span class={css.end}>
          {end}
          {isChosen !== undefined && <CheckMark />}
        </span>
      )}
    </>
  )
  return onClick ? (
    <button type="button" class={css.row} data-chosen={isChosen || undefined} aria-pressed={isChosen} onClick={onClick}>
      {row}
    </button>
  ) : (
    <div class={css.row}>{row}</div>
  )
}
