import type { ComponentChildren } from 'preact'
import { say } from '../runtime'
import { CheckMark } from '../ui/CheckMark'
import { TicketIcon } from '../ui/icons'
import { ImageControl } from '../ui/ImageControl'
import { Labels } from './Coupon'
import { couponDue, couponOffer, couponSaving, couponTitle, type CouponRow } from './coupons'
import css from './CouponDetail_WB.module.css'

interface CouponDetailProps {
  coupon: CouponRow
  /** What can be done with it: card buttons. */
  children?: ComponentChildren
  /** Where the coupon can be chosen, its stub shows the mark, and a tap turns it. */
  isChosen?: boolean
  OnChoose?(): unknown
}

const sentence = (text: string) => text.charAt(0).toUpperCase() + text.slice(1)

/** A coupon in full: a ticket with its picture above and its stub below. It fills the height that it is given. */
export function CouponDetail_WB({ coupon, children, isChosen, OnChoose }: CouponDetailProps) {
  const saving = couponSaving(coupon),
    title = couponTitle(coupon),
    offer = couponOffer(coupon),
    due = couponDue(coupon)
  return (
    <article class={css.ticket}>
      <div class={css.picture}>
        <ImageControl src={coupon.DiscountPath}>
          <TicketIcon size={64} />
        </ImageControl>
        <Labels {...coupon} />
      </div>
      <div class={css.tear} />
      <div class={css.words}>
        <strong style={{ '--length': Math.min(saving.length, 16) }}>{saving}</strong>
        <h2>{title}</h2>
        {offer !== title && <p>{sentence(offer)}</p>}
        <p>
          {due && <b>{sentence(due)}.</b>} {coupon.DescriptionMessage}
        </p>
      </div>
      {children && <div class={css.buttons}>{children}</div>}
      {OnChoose && (
        <>
          <div class={css.tear} />
          <button type="button" class={css.stub} aria-pressed={isChosen} onClick={OnChoose}>
            <span>
              {isChosen ? say('Vai usar este cupão', 'You will use this coupon') : say('Usar este cupão', 'Use this coupon')}
              <small>{say('na próxima compra', 'on your next purchase')}</small>
            </span>
            <CheckMark size={22} />
          </button>
        </>
      )}
    </article>
  )
}
