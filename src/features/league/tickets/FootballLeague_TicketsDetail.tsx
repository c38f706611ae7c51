/*
 * Screen with the tickets bought for one cup game. The base class finds the match among the
 * purchases, kept or fetched, and this one adds a source for the game's tickets. Cards appear as
 * soon as both a match and a ticket are known, from the phone or the back end, so kept tickets can
 * show without a network.
 */
import { GetTicketsByGameId } from '../../../contracts/endpoints/cup'
import { type Of, record, say, screen, Source, text } from '../../../runtime'
import { EmptyState, LoadingFailed } from '../../../ui/states'
import { Log } from '../flow'
import { LeagueNight } from '../frame'
import { BoughtScreen, matchDay } from './BoughtScreen'
import { CupCarrouselTickets, TicketsComing } from './CupCarrouselTickets'
import type { CupTicket, TicketsInfo } from './tickets'

const Inputs = record({ CupGameId: text() })

class FootballLeague_TicketsDetail extends BoughtScreen<Of<typeof Inputs>> {
  GetTicketsByGameId = new Source<CupTicket[]>(
    this,
    [],
    async () => (await GetTicketsByGameId({ CupGameId: Number(this.inputs.CupGameId) })).TicketList,
    { failsQuietly: true },
  )

  override OnReady() {
    // Registers the same way back that the header uses.
    this.onBack(this.ToList)
    return super.OnReady()
  }

  ToList() {
    return this.backTo('FootballLeague_Vouchers')
  }

  /**
   * Once the request has answered, its list counts alone, even if empty; until then the phone's
   * tickets for this game stand in.
   */
  get TicketList() {
    return this.GetTicketsByGameId.isReady
      ? this.GetTicketsByGameId.answer
      : (this.Kept.answer?.Tickets.filter(({ CupGameId }) => CupGameId === this.inputs.CupGameId) ?? [])
  }

  IsThisMatch({ CupGameId }: TicketsInfo) {
    return CupGameId === this.inputs.CupGameId
  }

  TicketNavigationData() {
    Log({ Functionality: 'MyProfileVoucherDetail', Action: 'share' })
    Log({ Functionality: 'Arvanza_Mytickets', Action: 'download' })
  }
}

export default screen(Inputs, FootballLeague_TicketsDetail, page => {
  const { Match, TicketList, IsLost, GetTicketsByGameId } = page
  // Failure is asked about before loading, since a failed source may not be ready and would leave
  // the placeholder standing. Tickets without a match wait as loading until the purchases have
  // come; if those don't know the match, IsLost is true. The empty state is left for a ready
  // answer with no tickets.
  return (
    <LeagueNight title={say('Os meus bilhetes', 'My Tickets')} OnBack={page.ToList} end={matchDay(page)}>
      {Match && TicketList.length ? (
        <CupCarrouselTickets isToShare match={Match} TicketList={TicketList} OnShare={page.TicketNavigationData} />
      ) : IsLost(TicketList) ? (
        <LoadingFailed of={GetTicketsByGameId} onClick={page.readSources} />
      ) : !GetTicketsByGameId.isReady || TicketList.length ? (
        <TicketsComing />
      ) : (
        <EmptyState
          picture="/art/league/seat.svg"
          title={say('Não tem bilhetes para este jogo', 'You have no tickets for this match')}
          text={say('Escolha o jogo no calendário da taça.', 'Choose the match in the cup’s calendar.')}
        />
      )}
    </LeagueNight>
  )
})
