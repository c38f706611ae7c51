import { Screen, today } from '../../runtime'
import { openTill } from './choice'
import { GetCouponsToUse } from './queries'

/** What the screens of the wallet share: the name of their flow in the log, and the way to the till. */
export abstract class CouponScreen<I = {}> extends Screen<I> {
  override get flow() {
    return 'UI_Coupons'
  }

  /** The choice as the phone has stored it: a tap on a coupon just before is part of it. */
  UseCard() {
    return this.busy(async () => openTill(this, await GetCouponsToUse(today())))
  }
}
