/*
 * Lists what was bought, on a tab for available matches and one for expired ones. Two sources feed
 * it: the phone's document, and the back end, whose fetched answer is written to the phone and
 * takes over the list once it is ready. The open tab lives in the screen's inputs, and the rows,
 * the tab bar and the content follow from it. Opening the screen also lowers the flag that a
 * payment raised.
 */
import { GetVouchersAndTickets } from '../../../contracts/endpoints/league'
import { BL_TicketsInfoRec } from '../../../contracts/records/SoccerLeague_BL'
import { NavigationLog } from '../../../logging/NavigationLog'
import { boolean, type Of, record, say, screen, Source } from '../../../runtime'
import { Button } from '../../../ui/Button'
import { EasyPlaceholder } from '../../../ui/EasyPlaceholder'
import { Ticket } from '../../../ui/Paper'
import { EmptyState, LoadingFailed } from '../../../ui/states'
import { Tabs } from '../../../ui/Tabs'
import { League, LeagueScreen, Log } from '../flow'
import { LeaguePage } from '../frame'
import { DateLine, MatchCard_NoBackground, partsOf } from '../match'
import { BoughtRows, quantity, see, week } from './BoughtRows'
import css from './FootballLeague_Vouchers.module.css'
import { keepTickets, matchOf, readTickets, type TicketsInfo } from './tickets'

/** The open tab: whoever comes back from a match finds it again. */
const Inputs = record({ IsAvailable: boolean(true) })

class FootballLeague_Vouchers extends LeagueScreen<Of<typeof Inputs>> {
  /** What the phone has stands at once, and without a network too. */
  Kept = new Source(this, undefined, readTickets)
  GetVouchersAndTickets = new Source(this, GetVouchersAndTickets.outputs(), () => GetVouchersAndTickets(), {
    failsQuietly: true,
    // Only an answer with the status 'fetched' is written to the phone. The `unknown` return type
    // is spelled out because the callback reads the field it helps to define, whose type would
    // otherwise be inferred from itself.
    then: (tickets): unknown => this.GetVouchersAndTickets.status === 'fetched' && keepTickets(tickets),
  })

  get IsAvailable() {
    return this.inputs.IsAvailable
  }
  /**
   * One kept row on either tab is enough: with none available and two expired, the Available tab
   * shows its empty state at once instead of the skeleton. With both kept lists empty the back
   * end's answer is waited for.
   */
  get IsKnown() {
    return this.GetVouchersAndTickets.isReady || Boolean(this.Kept.answer?.Available.length || this.Kept.answer?.Expired.length)
  }
  get Rows() {
    const { Out_AvailableList, Out_ExpiredList } = this.GetVouchersAndTickets.answer,
      kept = this.Kept.answer
    // The two are never merged: a ready answer replaces the phone's rows, even with an empty list.
    if (this.GetVouchersAndTickets.isReady) return this.IsAvailable ? Out_AvailableList : Out_ExpiredList
    return (this.IsAvailable ? kept?.Available : kept?.Expired) ?? []
  }

  override OnReady() {
    this.onBack(this.BackClick_Android)
    League.Show_NewTicketsWarning = false
    return super.OnReady()
  }

  async Select(IsAvailable: boolean) {
    // Tapping the open tab again neither refreshes nor logs.
    if (this.IsAvailable === IsAvailable) return
    // The tab changes before the refresh is awaited, so rows already known for the other tab
    // needn't wait for the network.
    this.keepInputs({ IsAvailable })
    await this.GetVouchersAndTickets.refresh()
    Log({ Functionality: 'MyProfile', Action: 'filter', Value: 'Vouchers/Tickets' })
  }

  /** Of a match that is over there are no codes to show, but there is something to say. */
  SeeMatchDay({ GameId, CupGameId }: TicketsInfo) {
    // A row with an empty GameId is opened by its CupGameId.
    return this.go('FootballLeague_LandingPage', { GameId: GameId || CupGameId })
  }

  ToMatches() {
    return this.backTo('FootballLeague')
  }

  /**
   * Both the header's button and the registered way back come through here, so each is logged.
   */
  async BackClick_Android() {
    Log({ Functionality: 'MyProfile', Action: 'go back' })
    await this.ToMatches()
  }
}

/**
 * The first row, in the order given, becomes the large card and the rest go under it: three rows
 * give one card and two small rows, while a single row gets no "Later" heading. Nothing is sorted
 * here.
 */
function available([next, ...later]: TicketsInfo[], { VoucherDetailOnClick: open, ToMatches }: FootballLeague_Vouchers) {
  if (!next)
    return (
      <EmptyState
        picture="/art/league/seat.svg"
        title={say('Não tem vouchers/bilhetes disponíveis', 'You have no vouchers or tickets')}
        text={hint()}>
        <Button look="soft" onClick={ToMatches}>
          {say('Ver jogos', 'See the matches')}
        </Button>
      </EmptyState>
    )
  return (
    <>
      <div class={css.next} onClick={() => open(next)}>
        <Ticket>
          <>
            <MatchCard_NoBackground match={matchOf(next)} size={60} />
            <p class={css.date}>
              <DateLine parts={partsOf(next.MatchDate).slice(0, 2)} />
            </p>
          </>
          <p class={css.end}>
            {week(next)}, {quantity(next)}
            {see(next)}
          </p>
        </Ticket>
      </div>
      {later.length > 0 && <h2 class={css.later}>{say('Depois', 'Later')}</h2>}
      <BoughtRows rows={later} OnOpen={open} />
    </>
  )
}

/**
 * A function, so that the language is chosen when the text is drawn and not once when the module
 * loads.
 */
const hint = () =>
  say(
    'Consulte o calendário da competição e selecione os jogos a que pretende assistir ao vivo.',
    'Look at the competition’s calendar and choose the matches you want to see live.',
  )

const expired = (rows: TicketsInfo[], open: (row: TicketsInfo) => unknown) =>
  rows.length ? (
    <BoughtRows rows={rows} OnOpen={open} isOld />
  ) : (
    <EmptyState
      picture="/art/league/seat.svg"
      title={say('Não tem vouchers/bilhetes expirados', 'You have no expired vouchers or tickets')}
      text={hint()}
    />
  )

/**
 * The ids differ because BoughtRows makes its keys from them.
 */
const skeleton = (
  <EasyPlaceholder>
    <BoughtRows rows={['1', '2', '3'].map(GameId => BL_TicketsInfoRec({ GameId, TeamA: 'Monte Alvo', TeamB: 'Costa Lume' }))} />
  </EasyPlaceholder>
)

export default screen(Inputs, FootballLeague_Vouchers, page => {
  const { IsAvailable, IsKnown, Rows, Select, GetVouchersAndTickets } = page
  // Known rows win over a failure: if the request fails while the phone has rows, they stay and no
  // error takes their place. The skeleton is for the time when nothing is known and the request
  // hasn't failed.
  return (
    <LeaguePage
      title={say('Vouchers e bilhetes', 'Vouchers and tickets')}
      OnBack={page.BackClick_Android}
      LogAction=""
      OnResume={GetVouchersAndTickets.catchUp}
      top={
        <div class={css.tabs}>
          <Tabs
            isPill
            label={say('Vouchers e bilhetes', 'Vouchers and tickets')}
            tabs={[say('Disponíveis', 'Available'), say('Expirados', 'Expired')]}
            place={IsAvailable ? 0 : 1}
            OnSelect={({ Place }) => Select(Place === 0)}
          />
        </div>
      }>
      <NavigationLog Page="FootballLeague" Functionality="MyProfile" />
      {IsKnown ? (
        IsAvailable ? (
          available(Rows, page)
        ) : (
          expired(Rows, page.SeeMatchDay)
        )
      ) : GetVouchersAndTickets.status === 'failed' ? (
        <LoadingFailed of={GetVouchersAndTickets} />
      ) : (
        skeleton
      )}
    </LeaguePage>
  )
})
