/*
 * Gives the screens that extend it one shared flow name.
 */
import { Screen } from '../../runtime'

export abstract class CouponScreen<I = {}> extends Screen<I> {
  override get flow() {
    return 'UI_Coupons'
  }
}
