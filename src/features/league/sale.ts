import type { Moment } from '../../runtime'
import type { Fixture } from './match'

/** How a match stands with its vouchers, by the back end's clock. Both ends of the sale belong to it. */
export function saleOf(
  { StartSelling_Date, EndSelling_Date, IsSoldOut }: Pick<Fixture, 'StartSelling_Date' | 'EndSelling_Date' | 'IsSoldOut'>,
  moment: Moment,
) {
  if (moment < StartSelling_Date) return 'soon'
  if (moment > EndSelling_Date) return 'over'
  return IsSoldOut ? 'soldOut' : 'open'
}

interface Way {
  CanBuy: boolean
  IsTicket: boolean
}

/** Where a match is bought, once it is known on which side. */
export const purchaseScreen = ({ CanBuy, IsTicket }: Way) => {
  if (CanBuy) return IsTicket ? 'FootballLeague_Detail_Membership' : 'FootballLeague_Detail_Membership_Voucher'
  return IsTicket ? 'FootballLeague_Detail' : 'FootballLeague_Detail_Voucher'
}
