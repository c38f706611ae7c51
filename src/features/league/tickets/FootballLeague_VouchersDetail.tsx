/*
 * Screen with the vouchers or tickets bought for one league match. The base class finds the match
 * among the purchases, kept or fetched; this one adds the vouchers for the GameId in its inputs
 * and hands them to Voucher_Ticket, which gets their codes. The phone's copy bridges the time
 * before the back end answers, and a failure too.
 */
import { GetVouchersByGameId } from '../../../contracts/endpoints/league'
import { NavigationLog } from '../../../logging/NavigationLog'
import { type Of, record, say, screen, Source, text } from '../../../runtime'
import { EmptyState, LoadingFailed } from '../../../ui/states'
import { Goto_LigaNacional, Log } from '../flow'
import { LeagueNight } from '../frame'
import { soldAs } from '../match'
import { BoughtScreen, matchDay } from './BoughtScreen'
import type { TicketsInfo, Voucher } from './tickets'
import { Voucher_Ticket, VouchersComing } from './Voucher_Ticket'

const Inputs = record({ GameId: text() })

class FootballLeague_VouchersDetail extends BoughtScreen<Of<typeof Inputs>> {
  /**
   * The endpoint takes a number, while the rows carry GameId as text and are compared with the
   * input unconverted.
   */
  GetVouchersByGameId = new Source<Voucher[]>(
    this,
    [],
    async () => (await GetVouchersByGameId({ GameId: Number(this.inputs.GameId) })).VoucherList,
    { failsQuietly: true },
  )

  get VoucherList() {
    // An empty answer from the back end counts too; the kept vouchers aren't brought back for it.
    return this.GetVouchersByGameId.isReady
      ? this.GetVouchersByGameId.answer
      : (this.Kept.answer?.Vouchers.filter(({ GameId }) => GameId === this.inputs.GameId) ?? [])
  }

  IsThisMatch({ GameId }: TicketsInfo) {
    return GameId === this.inputs.GameId
  }
  VoucherNavigationData() {
    Log({ Functionality: 'MyProfileVoucherDetail', Action: 'share' })
  }
}

export default screen(Inputs, FootballLeague_VouchersDetail, page => {
  const { Match, VoucherList, IsLost, GetVouchersByGameId } = page
  // Decided by the first row; with no rows yet the title speaks of vouchers, and it may change
  // when tickets come.
  const { many } = soldAs(VoucherList[0]?.IsTicket ?? false)
  // Vouchers without a match fall through the first case: they are lost if the purchases are ready
  // and don't have the match, and otherwise the placeholder waits for it.
  return (
    <LeagueNight title={say(`Os meus ${many}`, `My ${many}`)} OnBack={() => page.back()} end={matchDay(page)}>
      <NavigationLog Page="FootballLeague" Functionality="MyProfileVoucherDetail" />
      {Match && VoucherList.length ? (
        <Voucher_Ticket
          isToShare
          match={Match}
          VoucherList={VoucherList}
          OnShare={page.VoucherNavigationData}
          OpenLink={Goto_LigaNacional}
        />
      ) : IsLost(VoucherList) ? (
        <LoadingFailed of={GetVouchersByGameId} onClick={page.readSources} />
      ) : !GetVouchersByGameId.isReady || VoucherList.length ? (
        <VouchersComing />
      ) : (
        <EmptyState
          picture="/art/league/seat.svg"
          title={say('Não tem vouchers para este jogo', 'You have no vouchers for this match')}
          text={say('Escolha o jogo no calendário da liga.', 'Choose the match in the league’s calendar.')}
        />
      )}
    </LeagueNight>
  )
})
