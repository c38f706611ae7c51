import { formatMoney, say } from '../runtime'
import { Button } from '../ui/Button'
import { CouponCount } from './CouponCount'

interface RecoverCouponButtonProps {
  coupons: number
  /** What they bring together, as far as it is known. */
  saving?: number
  onClick(): unknown
}

/** Gets the chosen coupons for a purchase that went without them. */
export const RecoverCouponButton = ({ coupons, saving = 0, onClick }: RecoverCouponButtonProps) => (
  <Button disabled={!coupons} onClick={onClick}>
    {say('Recuperar', 'Recover')} {saving > 0 && formatMoney(saving)}
    {coupons > 0 && (
      <b>
        <CouponCount count={coupons} />
      </b>
    )}
  </Button>
)
