import { Screen } from '../../runtime/screen'

/** What the screens of the wallet share: the name of their flow in the log. */
export abstract class CouponScreen<I = {}> extends Screen<I> {
  override get flow() { return 'UI_Coupons' }
}
