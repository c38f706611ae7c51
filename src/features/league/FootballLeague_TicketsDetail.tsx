import { GetTicketsByGameId } from '../../contracts/endpoints/leagueCup'
import { GetVouchersAndTickets } from '../../contracts/endpoints/UI_FootballLeague'
import { record, text, type Of } from '../../runtime/record'
import { screen } from '../../runtime/screen'
import { Source } from '../../runtime/source'
import { say } from '../../runtime/texts'
import { EmptyState, LoadingFailed } from '../../ui/states'
import { CupCarrouselTickets, TicketsComing } from './CupCarrouselTickets'
import { LeagueScreen, log } from './flow'
import { LeagueNight } from './frame'
import { LeagueTickets, matchOf, type CupTicket } from './tickets'

const Inputs = record({ CupGameId: text() })

class FootballLeague_TicketsDetail extends LeagueScreen<Of<typeof Inputs>> {
  Kept = new Source(this, undefined, LeagueTickets.read)
  GetVouchersAndTickets = new Source(this, GetVouchersAndTickets.outputs(), () => GetVouchersAndTickets(), { evenIfFailed: true })
  GetTicketsByGameId = new Source<CupTicket[]>(this, [], async () => (await GetTicketsByGameId({ CupGameId: Number(this.inputs.CupGameId) })).TicketList, { evenIfFailed: true })

  get Match() {
    const { Out_AvailableList, Out_ExpiredList } = this.GetVouchersAndTickets.answer
    const row = [...this.Kept.answer?.Available ?? [], ...Out_AvailableList, ...Out_ExpiredList].find(({ CupGameId }) => CupGameId === this.inputs.CupGameId)
    return row && matchOf(row)
  }
  get TicketList() {
    return this.GetTicketsByGameId.isReady ? this.GetTicketsByGameId.answer : this.Kept.answer?.Tickets.filter(({ CupGameId }) => CupGameId === this.inputs.CupGameId) ?? []
  }
  get HasFailed() { return this.GetTicketsByGameId.status === 'failed' || this.GetVouchersAndTickets.status === 'failed' }

  async TicketNavigationData() {
    await log('MyProfileVoucherDetail', 'share')
    await log('Arvanza_Mytickets', 'download')
  }
}

export default screen(Inputs, FootballLeague_TicketsDetail, page => {
  const { Match, TicketList, HasFailed, GetTicketsByGameId } = page
  return (
    <LeagueNight title={say('Os meus bilhetes', 'My Tickets')} OnBack={() => page.backTo('FootballLeague_Vouchers')}>
      {Match && TicketList.length
        ? <CupCarrouselTickets isToShare match={Match} TicketList={TicketList} OnShare={page.TicketNavigationData} />
        : HasFailed ? <LoadingFailed onClick={() => page.readSources()} />
          : !GetTicketsByGameId.isReady || TicketList.length ? <TicketsComing /> : <EmptyState picture="/art/league/seat.svg" title={say('Não tem bilhetes para este jogo', 'You have no tickets for this match')} text={say('Escolha o jogo no calendário da taça.', 'Choose the match in the cup’s calendar.')} />}
    </LeagueNight>
  )
})
