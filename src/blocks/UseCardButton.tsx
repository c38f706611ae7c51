import { say } from '../runtime'
import { Button } from '../ui/Button'
import { BarcodeIcon } from '../ui/icons'
import { CouponCount } from './CouponCount'

interface UseCardButtonProps {
  /** So many coupons go with the card. */
  coupons?: number
  /** In a sheet the focus begins here: a keyboard comes to the code without passing every coupon. */
  autofocus?: boolean
  /** What a screen reader adds to its name. */
  'aria-describedby'?: string
  onClick(): unknown
}

/** Begins to pay at the till. What a tap does is its screen's business. */
export const UseCardButton = ({ coupons = 0, ...native }: UseCardButtonProps) => (
  <Button {...native}>
    <BarcodeIcon />
    {say('Usar cartão', 'Use Card')}
    {coupons > 0 && (
      <b>
        <CouponCount count={coupons} />
      </b>
    )}
  </Button>
)
