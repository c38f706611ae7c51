import { GetVouchersAndTickets } from '../../../contracts/endpoints/league'
import { NavigationLog } from '../../../logging/NavigationLog'
import { type Of, record, say, screen, Source } from '../../../runtime'
import { Button } from '../../../ui/Button'
import { EasyPlaceholder } from '../../../ui/EasyPlaceholder'
import { Ticket } from '../../../ui/Paper'
import { EmptyState, LoadingFailed } from '../../../ui/states'
import { Tabs } from '../../../ui/Tabs'
import { League, LeagueScreen, Log } from '../flow'
import { LeaguePage } from '../frame'
import { Crests, DateLine, MatchCard_NoBackground, partsOf, ticketsOf, vouchersOf } from '../match'
import css from './FootballLeague_Vouchers.module.css'
import { keepTickets, LeagueTickets, matchOf, type TicketsInfo } from './tickets'

const Inputs = record({})

class FootballLeague_Vouchers extends LeagueScreen<Of<typeof Inputs>> {
  /** What the phone has stands at once, and without a network too. */
  Kept = new Source(this, undefined, LeagueTickets.read)
  GetVouchersAndTickets = new Source(this, GetVouchersAndTickets.outputs(), () => GetVouchersAndTickets(), {
    evenIfFailed: true,
    then: (tickets): unknown => this.GetVouchersAndTickets.status === 'fetched' && keepTickets(tickets),
  })
  IsAvailable = true

  get IsKnown() {
    return this.GetVouchersAndTickets.isReady || Boolean(this.Kept.answer?.Available.length || this.Kept.answer?.Expired.length)
  }
  get Rows() {
    const { Out_AvailableList, Out_ExpiredList } = this.GetVouchersAndTickets.answer,
      kept = this.Kept.answer
    if (this.GetVouchersAndTickets.isReady) return this.IsAvailable ? Out_AvailableList : Out_ExpiredList
    return (this.IsAvailable ? kept?.Available : kept?.Expired) ?? []
  }

  override OnReady() {
    this.onBack(this.BackClick_Android)
    League.Show_NewTicketsWarning = false
    return super.OnReady()
  }

  async Select(IsAvailable: boolean) {
    if (this.IsAvailable === IsAvailable) return
    this.IsAvailable = IsAvailable
    await this.GetVouchersAndTickets.refresh()
    Log({ Functionality: 'MyProfile', Action: 'filter', Value: 'Vouchers/Tickets' })
  }

  VoucherDetailOnClick({ GameId, CupGameId, IsCup }: TicketsInfo) {
    return IsCup ? this.go('FootballLeague_TicketsDetail', { CupGameId }) : this.go('FootballLeague_VouchersDetail', { GameId })
  }

  /** Of a match that is over there are no codes to show, but there is something to say. */
  SeeMatchDay({ GameId, CupGameId }: TicketsInfo) {
    return this.go('FootballLeague_LandingPage', { GameId: GameId || CupGameId })
  }

  ToMatches() {
    return this.backTo('FootballLeague')
  }

  async BackClick_Android() {
    Log({ Functionality: 'MyProfile', Action: 'go back' })
    await this.ToMatches()
  }
}

const quantity = ({ Quantity, IsCup }: TicketsInfo) => (IsCup ? ticketsOf(Quantity) : vouchersOf(Quantity))
/** The whole row takes the tap; this is its button for whoever doesn't see it. */
const see = (row: TicketsInfo) => (
  <button type="button" class={css.see} aria-label={`${say('Ver', 'See')} ${row.TeamA} – ${row.TeamB}, ${week(row)}`}>
    {say('Ver', 'See')}
  </button>
)
const week = (row: TicketsInfo) => say(row.MatchWeekPT, row.MatchWeekEN)

const VoucherItemSmall = ({ row, isOld }: { row: TicketsInfo; isOld?: boolean }) => (
  <Ticket isRow>
    <Crests home={row.TeamAImage} away={row.TeamBImage} />
    <div class={css.line}>
      <p class={css.words}>
        {row.TeamA} – {row.TeamB}
        <small>{isOld ? week(row) : `${week(row)}, ${quantity(row)}`}</small>
        <small>
          <DateLine parts={partsOf(row.MatchDate)} between=", " />
        </small>
      </p>
      {see(row)}
    </div>
  </Ticket>
)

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
              <DateLine parts={partsOf(next.MatchDate).slice(0, 2)} between=", " />
            </p>
          </>
          <p class={css.end}>
            {week(next)}, {quantity(next)}
            {see(next)}
          </p>
        </Ticket>
      </div>
      {later.length > 0 && <h2 class={css.later}>{say('Depois', 'Later')}</h2>}
      <ul class={css.list}>
        {later.map(row => (
          <li key={row.GameId + row.CupGameId} class={css.row} onClick={() => open(row)}>
            <VoucherItemSmall row={row} />
          </li>
        ))}
      </ul>
    </>
  )
}

const hint = () =>
  say(
    'Consulte o calendário da competição e selecione os jogos que pretende assistir ao vivo.',
    'Look at the competition’s calendar and choose the matches you want to see live.',
  )

const expired = (rows: TicketsInfo[], open: (row: TicketsInfo) => unknown) =>
  rows.length ? (
    <ul class={`${css.list} ${css.old}`}>
      {rows.map(row => (
        <li key={row.GameId + row.CupGameId} class={css.row} onClick={() => open(row)}>
          <VoucherItemSmall row={row} isOld />
        </li>
      ))}
    </ul>
  ) : (
    <EmptyState
      picture="/art/league/seat.svg"
      title={say('Não tem vouchers/bilhetes expirados', 'You have no expired vouchers or tickets')}
      text={hint()}
    />
  )

const skeleton = (
  <EasyPlaceholder>
    <ul class={css.list}>
      {[1, 2, 3].map(place => (
        <li key={place}>
          <Ticket isRow>
            <span>000</span>
            <p class={css.words}>
              Monte Alvo – Costa Lume<small>Jornada 15</small>
            </p>
          </Ticket>
        </li>
      ))}
    </ul>
  </EasyPlaceholder>
)

export default screen(Inputs, FootballLeague_Vouchers, page => {
  const { IsAvailable, IsKnown, Rows, Select, GetVouchersAndTickets } = page
  return (
    <LeaguePage
      title={say('Vouchers e bilhetes', 'Vouchers and tickets')}
      LogFunctionality="MyProfile"
      OnBack={page.ToMatches}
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
        <LoadingFailed onClick={() => GetVouchersAndTickets.refresh()} />
      ) : (
        skeleton
      )}
    </LeaguePage>
  )
})
