import { type Moment, nullMoment } from '../../runtime'
import type { Fixture } from './match'

type Sale = Pick<Fixture, 'MatchDate' | 'StartSelling_Date' | 'EndSelling_Date' | 'IsSoldOut'>

/** How a match stands with its vouchers, by the back end's clock. Both ends of the sale belong to it; until they are set it is awaited. */
export function saleOf({ MatchDate, StartSelling_Date, EndSelling_Date, IsSoldOut }: Sale, moment: Moment) {
  if (EndSelling_Date === nullMoment) return moment < MatchDate ? 'soon' : 'over'
  if (moment < StartSelling_Date) return 'soon'
  if (moment > EndSelling_Date) return moment < MatchDate ? 'ended' : 'over'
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
