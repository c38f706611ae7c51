import { addToCalendar } from '../../../platform/calendar'
import { say, today } from '../../../runtime'
import { couponName, GetCouponDescription } from '../../../blocks/coupons'
import { VoucherExtended_CreateOrUpdate } from '../../../services/coupons'
import { SnackBar } from '../../../services/messages'
import type { Coupon } from '../choice'

/** On the last day itself there is nothing left to remind of. */
export const canRemind = ({ DueDate }: Coupon['LocalVoucher']) => DueDate > today()

/** Puts the coupon's last day into the phone's calendar. Gives the coupon as it stands then. */
export async function remindOf<C extends Coupon>(coupon: C): Promise<C> {
  const { LocalVoucher, LocalInsignia, LocalVoucherExtended } = coupon
  const outcome = await addToCalendar({
    Id: `cupao-${LocalVoucher.CouponId}`,
    Title: `${say('Último dia', 'Last day')}: ${couponName(LocalVoucher)} (${LocalInsignia.Name})`,
    Notes: GetCouponDescription(LocalVoucher),
    Day: LocalVoucher.DueDate,
  })
  if (outcome === 'saved')
    SnackBar(
      say(
        'Guardámos um ficheiro: abra-o para ter o lembrete no calendário.',
        'We saved a file: open it to have the reminder in your calendar.',
      ),
    )
  if (outcome !== 'added') return coupon
  const marks = { ...LocalVoucherExtended, hasCalendar: true }
  await VoucherExtended_CreateOrUpdate(LocalVoucher.CouponId, marks)
  return { ...coupon, LocalVoucherExtended: marks }
}
