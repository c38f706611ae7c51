import { addToCalendar } from '../../../platform/calendar'
import { say, today } from '../../../runtime'
import { couponName, GetCouponDescription } from '../../../blocks/coupons'
import { VoucherExtended_CreateOrUpdate } from '../../../services/coupons'
import type { Coupon } from '../choice'

/** The calendar reminds of the last day on the evening before. */
export const canRemind = ({ DueDate }: Coupon['LocalVoucher']) => DueDate > today()

/** Puts the coupon's last day into the phone's calendar. Gives the coupon as it stands then. */
export async function remindOf<C extends Coupon>(coupon: C): Promise<C> {
  const { LocalVoucher, LocalInsignia, LocalVoucherExtended } = coupon
  const isThere = await addToCalendar({
    Id: `cupao-${LocalVoucher.CouponId}`,
    Title: `${say('Último dia', 'Last day')}: ${couponName(LocalVoucher)} (${LocalInsignia.Name})`,
    Notes: GetCouponDescription(LocalVoucher),
    Day: LocalVoucher.DueDate,
  })
  if (!isThere) return coupon
  const marks = { ...LocalVoucherExtended, hasCalendar: true }
  await VoucherExtended_CreateOrUpdate(LocalVoucher.CouponId, marks)
  return { ...coupon, LocalVoucherExtended: marks }
}
