import { say } from '../runtime'

/** A number of coupons. The eye sees from its place what is counted; who listens hears it. */
export const CouponCount = ({ count }: { count: number }) => (
  <>
    {count}
    <span class="spoken"> {count === 1 ? say('cupão', 'coupon') : say('cupões', 'coupons')}</span>
  </>
)
