import { say } from '../runtime'
import { Button } from '../ui/Button'
import { CouponCount } from './CouponCount'

interface RecoverCouponButtonProps {
  coupons: number
  onClick(): unknown
}

/** Gets the chosen coupons for a purchase that went without them. */
export const RecoverCouponButton = ({ coupons, onClick }: RecoverCouponButtonProps) => (
  <Button disabled={!coupons} onClick={onClick}>
    {say('Recuperar', 'Recover')}
    {coupons > 0 && (
      <b>
        <CouponCount count={coupons} />
      </b>
    )}
  </Button>
)
