/*
 * Draws the confirmation after points were exchanged for coupons: a heading, a sentence, the list
 * of prizes with picture and description, and the points that remain. It holds no state of its
 * own. The prizes, the balance and the reaction to the button come in through the props, and
 * pointsText words the balance.
 */
import { PointsCoin } from '../../../blocks/CouponStore_Coupons'
import { GeneralFeedback } from '../../../blocks/GeneralFeedback'
import type { CouponStore_PrizeRec } from '../../../contracts/records/Velmora_CouponStore_CS'
import { type Of, say } from '../../../runtime'
import { Button } from '../../../ui/Button'
import { ImageControl } from '../../../ui/ImageControl'
import { Words } from '../../../ui/Words'
import { Awning } from '../../../ui/Awning'
import css from './CouponStore_Success.module.css'
import { pointsText } from './purse'

/**
 * Exactly one prize selects the singular wording; two or more, and also an empty list, get the
 * plural. Each prize's Id is the key of its list item, so the same Id must not occur twice in one
 * list.
 */
interface SuccessProps {
  prizes: Of<typeof CouponStore_PrizeRec>[]
  pointsLeft: number
  onClick(): unknown
}

/** The new coupons lie on the counter. */
export const CouponStore_Success = ({ prizes, pointsLeft, onClick }: SuccessProps) => (
  <GeneralFeedback
    class={css.page}
    head={<Awning class={css.awning} />}
    title={prizes.length === 1 ? say('É seu!', 'It’s yours!') : say('São seus!', 'They’re yours!')}
    text={
      prizes.length === 1
        ? say('Está nos seus cupões. Escolha-\u2060o quando usar o cartão.', 'It’s in your coupons. Choose it when you use your card.')
        : say(
            'Estão nos seus cupões. Escolha-\u2060os quando usar o cartão.',
            'They’re in your coupons. Choose them when you use your card.',
          )
    }
    footer={<Button onClick={onClick}>{say('Concluir', 'Done')}</Button>}>
    <ul class={css.tickets} data-theme="light">
      {prizes.map(prize => (
        <li key={prize.Id}>
          <ImageControl class={css.picture} src={prize.ImagePath} />
          <span>
            <Words pt={prize.Description} en={prize.Description_EN} />
          </span>
        </li>
      ))}
    </ul>
    <span class={css.left}>
      <PointsCoin />
      {say('Ficou com', 'You have')} {pointsText(pointsLeft)}
      {say('', ' left')}
    </span>
  </GeneralFeedback>
)
