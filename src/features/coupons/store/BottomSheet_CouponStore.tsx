import { PriceTag } from '../../../blocks/CouponStore_Coupons'
import type { CouponStore_PrizeRec } from '../../../contracts/records/Velmora_CouponStore_CS'
import { type Of, say } from '../../../runtime'
import { ImageControl } from '../../../ui/ImageControl'
import { Words } from '../../../ui/Words'
import css from './BottomSheet_CouponStore.module.css'
import { pointsText } from './purse'

interface PrizeListProps {
  CouponPrizeList: { CouponStore_Prize: Of<typeof CouponStore_PrizeRec> }[]
  /** All of them together, and what is left then. */
  price: number
  left: number
}

/** The chosen prizes with their prices: the body of the sheet that asks for the last word. */
export const BottomSheet_CouponStore = ({ CouponPrizeList, price, left }: PrizeListProps) => (
  <>
    <ul class={css.chosen}>
      {CouponPrizeList.map(({ CouponStore_Prize: prize }) => (
        <li key={prize.Id}>
          <ImageControl class={css.picture} src={prize.ImagePath} />
          <b>
            <Words pt={prize.Description} en={prize.Description_EN} />
          </b>
          <PriceTag {...prize} />
        </li>
      ))}
    </ul>
    <p class={css.sum}>
      <span>{say('Total', 'Total')}</span>
      <span>{pointsText(price)}</span>
    </p>
    <p class={css.left}>{say(`Fica com ${pointsText(left)}`, `You’ll have ${pointsText(left)} left`)}.</p>
  </>
)
