import { GetTopUp, isDiscount } from '../../contracts/endpoints/topUp'
import { say, shortDate, shortMoney } from '../../runtime'

/**
 * What ends where no card can be charged on its day: a top-up that renews, and its discount. A card that is added before pays it.
 * Empty where there is none.
 */
export async function whatEnds() {
  const {
    ActiveSubscription: { Amount, Recurring, IsOfAnother, EndDate, BadgeId },
    Offer,
  } = await GetTopUp()
  if (!Recurring || IsOfAnother) return ''
  const money = shortMoney(Amount),
    day = shortDate(EndDate),
    winnings = Offer.Badges.find(({ Id }) => Id === BadgeId)?.Winnings ?? ''
  const renewal = say(
    `Se a ${day} não puder pagar com a app, o carregamento de ${money} não se renova`,
    `If you can’t pay with the app on ${day}, your top-up of ${money} won’t renew`,
  )
  return isDiscount(winnings)
    ? renewal + say(`, e os ${parseInt(winnings)}% de desconto acabam.`, `, and its ${parseInt(winnings)}% discount ends.`)
    : `${renewal}.`
}
