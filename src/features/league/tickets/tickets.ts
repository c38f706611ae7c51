import { GET_TicketQrCode, GetTicketsByGameId } from '../../../contracts/endpoints/cup'
import { GET_VouchersBarcodeImages, GetVouchersAndTickets, GetVouchersByGameId, isOver } from '../../../contracts/endpoints/league'
import { BL_TicketsInfoRec, TicketListRec, VoucherListRec } from '../../../contracts/records/SoccerLeague_BL'
import { document } from '../../../localdb/documents'
import { list, type Logic, type Of, record, Source } from '../../../runtime'

export type Voucher = Of<typeof VoucherListRec>
export type CupTicket = Of<typeof TicketListRec>
export type TicketsInfo = Of<typeof BL_TicketsInfoRec>

/** In the place of a code that is still coming. */
export const emptyPicture = btoa('<svg xmlns="http://www.w3.org/2000/svg"/>')

/** What was bought stays on the phone with its codes: a stadium has a poor network. */
const Kept = record({
  Available: list(BL_TicketsInfoRec),
  Expired: list(BL_TicketsInfoRec),
  Vouchers: list(VoucherListRec),
  Tickets: list(TicketListRec),
})
export const LeagueTickets = document('LeagueTickets', Kept)

/** As they stand now: what was still to come when the phone got it may be over. */
export async function readTickets() {
  const { Available, Expired } = await LeagueTickets.read()
  return { Available: Available.filter(row => !isOver(row)), Expired: [...Available.filter(isOver).reverse(), ...Expired] }
}

const hasCode = (row: Voucher | CupTicket) => ('BarcodeImage' in row ? row.BarcodeImage : row.QrCodeImage) !== ''

/** What is read of the codes. Where the phone gave the rows with theirs, they stand in the first picture. */
export function codesOf<T extends Voucher | CupTicket>(logic: Logic<any>, rows: T[], read: () => Promise<T[]>) {
  const isReady = rows.every(hasCode)
  return Object.assign(new Source<T[]>(logic, isReady ? rows : [], read), { isReady })
}

const codeOf = (row: Voucher | CupTicket) => ('BarcodeImage' in row ? { BarcodeImage: row.BarcodeImage } : { QrCodeImage: row.QrCodeImage })

/** The same rows with their codes. Those that the phone has needn't be fetched; the day and its name may have changed since. */
async function coded<T extends Voucher | CupTicket>(kind: 'Vouchers' | 'Tickets', rows: T[], fetch: () => Promise<T[]>): Promise<T[]> {
  if (rows.every(hasCode)) return rows
  const kept = (await LeagueTickets.read())[kind] as T[]
  const found = rows.map(({ Id }) => kept.find(row => row.Id === Id))
  const isThere = found.every(row => row !== undefined)
  const fetched = isThere ? rows.map((row, place) => ({ ...row, ...codeOf(found[place]!) })) : await fetch()
  await LeagueTickets.change(tickets => {
    Object.assign(tickets, { [kind]: [...tickets[kind].filter(row => !fetched.some(({ Id }) => Id === row.Id)), ...fetched] })
  })
  return fetched
}

export const withCodes = (VoucherList: Voucher[]) =>
  coded('Vouchers', VoucherList, async () => (await GET_VouchersBarcodeImages({ VoucherList })).Out_Vouchers)
export const withQrCodes = (TicketList: CupTicket[]) =>
  coded('Tickets', TicketList, async () => (await GET_TicketQrCode({ TicketList })).Out_Tickets)

async function bringCodes(available: TicketsInfo[], { Vouchers, Tickets }: Of<typeof Kept>) {
  for (const { GameId, CupGameId, IsCup, Quantity } of available) {
    if (IsCup && Tickets.filter(ticket => ticket.CupGameId === CupGameId).length < Quantity)
      await withQrCodes((await GetTicketsByGameId({ CupGameId: Number(CupGameId) })).TicketList)
    if (!IsCup && Vouchers.filter(voucher => voucher.GameId === GameId).length < Quantity)
      await withCodes((await GetVouchersByGameId({ GameId: Number(GameId) })).VoucherList)
  }
}

/** The list goes with the cardholder, and the codes too, whichever phone bought them. Nobody needs those of a game that is over. */
export async function keepTickets({ Out_AvailableList: Available, Out_ExpiredList: Expired }: Of<typeof GetVouchersAndTickets.outputs>) {
  const kept = await LeagueTickets.change(tickets => {
    Object.assign(tickets, {
      Available,
      Expired,
      Vouchers: tickets.Vouchers.filter(voucher => Available.some(({ GameId }) => GameId === voucher.GameId)),
      Tickets: tickets.Tickets.filter(ticket => Available.some(({ CupGameId }) => CupGameId === ticket.CupGameId)),
    })
  })
  // What doesn't come now comes at the next look.
  void bringCodes(Available, kept).catch(() => {})
}

/** Whoever has just bought some may see the list again only at the gate. */
export const bringTickets = () =>
  GetVouchersAndTickets()
    .then(keepTickets)
    .catch(() => {})

export const matchOf = ({ TeamA, TeamAImage, TeamB, TeamBImage, MatchDate, Stadium }: TicketsInfo) => ({
  TeamHomeLabel: TeamA,
  TeamHomeImage: TeamAImage,
  TeamAwayLabel: TeamB,
  TeamAwayImage: TeamBImage,
  MatchDate,
  Stadium,
})

/** What a shared ticket has around its words. */
export const ticketLook = {
  header: '/art/league/ticket-head.svg',
  footer: '/art/league/ticket-foot.svg',
  seal: '/art/league/seal.svg',
}
