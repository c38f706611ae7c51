/*
 * Keeps purchases in a document on the phone and completes vouchers and cup tickets with their
 * code pictures. Both functions read the document first, ask the back end when a row is missing,
 * and write the answer to the document before they return it, so that later calls can find it
 * there.
 */
import { GET_TicketQrCode } from '../../contracts/endpoints/leagueCup'
import { GET_VouchersBarcodeImages } from '../../contracts/endpoints/UI_FootballLeague'
import { BL_TicketsInfoRec, TicketListRec, VoucherListRec } from '../../contracts/records/SoccerLeague_BL'
import { document } from '../../localdb/documents'
import { list, record, type Of } from '../../runtime/record'

export type Voucher = Of<typeof VoucherListRec>
export type CupTicket = Of<typeof TicketListRec>
export type TicketsInfo = Of<typeof BL_TicketsInfoRec>

/** What was bought stays on the phone with its codes: a stadium has a poor network. */
export const LeagueTickets = document('LeagueTickets', record({
  Available: list(BL_TicketsInfoRec),
  Expired: list(BL_TicketsInfoRec),
  Vouchers: list(VoucherListRec),
  Tickets: list(TicketListRec),
}))

/** The vouchers with their bars. Those that the phone has needn't be fetched. */
export async function withCodes(vouchers: Voucher[]): Promise<Voucher[]> {
  const { Vouchers: kept } = await LeagueTickets.read()
  const keptOf = ({ Id }: Voucher) => kept.find(row => row.Id === Id)
  // It is all or nothing: with 1 and 2 kept, asking for 2 and 1 gives the kept rows in that order,
  // while asking for 1 and 3 sends both. An empty list passes `every` and needs no request.
  if (vouchers.every(keptOf)) return vouchers.map(row => keptOf(row)!)
  const { Out_Vouchers } = await GET_VouchersBarcodeImages({ VoucherList: vouchers })
  // Rows in the answer replace those with the same Id: 1 and 2 with an answer of 1 and 3 become 2,
  // 1, 3. The filter runs on what `change` hands over, not on `kept`, which was read before the
  // request.
  await LeagueTickets.change(tickets => { tickets.Vouchers = [...tickets.Vouchers.filter(row => !Out_Vouchers.some(({ Id }) => Id === row.Id)), ...Out_Vouchers] })
  return Out_Vouchers
}

/** The same for the tickets of the cup. */
export async function withQrCodes(tickets: CupTicket[]): Promise<CupTicket[]> {
  const { Tickets: kept } = await LeagueTickets.read()
  const keptOf = ({ Id }: CupTicket) => kept.find(row => row.Id === Id)
  if (tickets.every(keptOf)) return tickets.map(row => keptOf(row)!)
  const { Out_Tickets } = await GET_TicketQrCode({ TicketList: tickets })
  await LeagueTickets.change(all => { all.Tickets = [...all.Tickets.filter(row => !Out_Tickets.some(({ Id }) => Id === row.Id)), ...Out_Tickets] })
  return Out_Tickets
}

/**
 * TeamA becomes the home side and TeamB the away side, in the shape that the match cards take.
 */
export const matchOf = ({ TeamA, TeamAImage, TeamB, TeamBImage, MatchDate, Stadium }: TicketsInfo) =>
  ({ TeamHomeLabel: TeamA, TeamHomeImage: TeamAImage, TeamAwayLabel: TeamB, TeamAwayImage: TeamBImage, MatchDate, Stadium })
