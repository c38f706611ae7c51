import { say } from '../runtime'
import { Button } from '../ui/Button'

/** Gets the chosen coupons for a purchase that went without them. */
export const RecoverCouponButton = ({ coupons, onClick }: { coupons: number; onClick(): unknown }) => (
  <Button disabled={!coupons} onClick={onClick}>
    {say('Recuperar', 'Recover')}
    {coupons > 0 && <b>{coupons}</b>}
  </Button>
)
