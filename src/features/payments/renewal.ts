import { GetTopUp, isDiscount } from '../../contracts/endpoints/topUp'
import { say, shortDate, shortMoney } from '../../runtime'

/** What ends with the last card that the app can charge: a top-up that renews, and its discount. Empty where there is none. */
export async function whatEnds() {
  const {
    ActiveSubscription: { Amount, Recurring, IsOfAnother, EndDate, BadgeId },
    Offer,
  } = await GetTopUp()
  if (!Recurring || IsOfAnother) return ''
  const money = shortMoney(Amount),
    day = shortDate(EndDate),
    winnings = Offer.Badges.find(({ Id }) => Id === BadgeId)?.Winnings ?? ''
  const renewal = say(`O carregamento de ${money} já não se renova a ${day}`, `Your top-up of ${money} won’t renew on ${day}`)
  return isDiscount(winnings)
    ? renewal + say(`, e os ${parseInt(winnings)}% de desconto acabam.`, `, and its ${parseInt(winnings)}% discount ends.`)
    : `${renewal}.`
}
