import type { CouponStore_Prize_Coupon_StrcRec, CouponStore_PrizeRec } from '../../../contracts/records/Velmora_CouponStore_CS'
import { countOf, type Long, type Of, say, sum } from '../../../runtime'

type Row = Of<typeof CouponStore_Prize_Coupon_StrcRec>

export const pointsText = (points: Long) => countOf(points, ['ponto', 'pontos'], ['point', 'points'])

export const priceOf = (prizes: Pick<Of<typeof CouponStore_PrizeRec>, 'Token'>[]) => sum(prizes.map(({ Token }) => Number(Token)))

/** What of a choice is still on offer and within the points, in the order in which it was chosen. */
export function affordable(chosen: Long[], rows: Row[], points: Long): Long[] {
  let left = Number(points)
  return chosen.filter(id => {
    const row = rows.find(({ CouponStore_Prize, IsBought }) => CouponStore_Prize.Id === id && !IsBought)
    if (!row || priceOf([row.CouponStore_Prize]) > left) return false
    left -= priceOf([row.CouponStore_Prize])
    return true
  })
}

/** Why a prize can't be chosen beside the others; nothing when it can. */
export function obstacleOf({ CouponStore_Prize: { Id, Token }, IsBought }: Row, chosen: Long[], left: number) {
  if (IsBought) return say('Já trocado', 'Already yours')
  const missing = Number(Token) - left
  if (!chosen.includes(Id) && missing > 0)
    return say(
      `${missing === 1 ? 'Falta' : 'Faltam'} ${pointsText(missing)}`,
      `${countOf(missing, ['ponto', 'pontos'], ['more point', 'more points'])} needed`,
    )
}
