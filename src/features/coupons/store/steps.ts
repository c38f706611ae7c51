/*
 * Describes the exchange of points for coupons as a step around the PerformExchange endpoint. The
 * two whole numbers it keeps, Points and Coupons, are all that its name and its success text are
 * built from.
 */
import { step } from '../../../app/steps/step'
import { PerformExchange } from '../../../contracts/endpoints/couponStore'
import { countOf, go, integer, say } from '../../../runtime'
import { pointsText } from './purse'

const coupons = (count: number) => countOf(count, ['cupão', 'cupões'], ['coupon', 'coupons'])

export const BuyCoupons = step(PerformExchange, {
  keeps: { Points: integer(), Coupons: integer() },
  name: ({ Points, Coupons }) =>
    say(`Troca de ${pointsText(Points)} por ${coupons(Coupons)}`, `Exchange of ${pointsText(Points)} for ${coupons(Coupons)}`),
  done: ({ Points, Coupons }) =>
    say(
      `Trocou ${pointsText(Points)} por ${coupons(Coupons)}, que já pode usar.`,
      `You exchanged ${pointsText(Points)} for ${coupons(Coupons)}, ready to use.`,
    ),
  // Takes no kept values, since without an exchange there are no amounts to name.
  untouched: () => say('Não gastou pontos.', 'No points were spent.'),
  brings: ['Vouchers'],
  see: () => go('Coupons_List'),
})
