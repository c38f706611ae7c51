import { originOf } from '../../app/destinations'
import { ContextualHelp } from '../../app/frames/ContextualHelp'
import { follow } from '../../app/steps/once'
import * as server from '../../contracts/endpoints/league'
import { BL_CompetitionRec, BL_MatchWeekRec } from '../../contracts/records/SoccerLeague_BL'
import { Context } from '../../contracts/records/tables'
import { NavigationLog } from '../../logging/NavigationLog'
import { boolean, countOf, dayOf, integer, now, type Of, record, say, screen, Source } from '../../runtime'
import { Introduction } from '../../services/introduction'
import { Button, IconButton } from '../../ui/Button'
import { EasyPlaceholder } from '../../ui/EasyPlaceholder'
import { Group } from '../../ui/Group'
import { ClockIcon, InfoIcon, NextIcon, TicketIcon } from '../../ui/icons'
import { ListItem } from '../../ui/ListItem'
import { OpenIcon } from '../../ui/moreIcons'
import { EmptyState, LoadingFailed } from '../../ui/states'
import css from './FootballLeague.module.css'
import { FootballLeague_Tutorial } from './FootballLeague_Tutorial'
import { Goto_LigaNacional, League, LeagueScreen, Log } from './flow'
import { LeaguePage } from './frame'
import { DateLine, exampleMatch, LigaTag, MatchCard, partsOf, soldAs, type Fixture } from './match'
import { PayTickets, PayVouchers } from './payment/steps'
import { purchaseScreen, saleOf } from './sale'
import { BoughtRows } from './tickets/BoughtRows'
import { bringTickets, readTickets } from './tickets/tickets'

const Inputs = record({ CompetitionId: integer(), MatchWeekId: integer(), IsFromDeepLink: boolean(), IsFromHomepage: boolean() })

type Competition = Of<typeof BL_CompetitionRec>
type MatchWeek = Of<typeof BL_MatchWeekRec>

class FootballLeague extends LeagueScreen<Of<typeof Inputs>> {
  Tutorial = new Introduction(this, 'IsShowFootballLeague', isOpen => {
    if (isOpen) Log({ Functionality: 'Tutorial', ActionType: 'screenView' })
  })
  GetCompetition = new Source<Competition[]>(this, [], async () => (await server.FootballLeague.GetCompetition()).CompetitionList, {
    then: () => this.GetCompetitionOnAfterFetch(),
  })
  GetExtras = new Source(this, server.FootballLeague.GetExtras.outputs(), () => server.FootballLeague.GetExtras(), { failsQuietly: true })
  GetMatchWeek = new Source(
    this,
    server.FootballLeague.GetMatchWeek.outputs(),
    () => server.FootballLeague.GetMatchWeek({ CompetitionId: this.CompetitionRecord.Id }),
    { onDemand: true, then: () => this.GetMatchWeekOnAfterFetch() },
  )
  CupHasFinal = new Source(
    this,
    server.FootballLeague.CupHasFinal.outputs(),
    () => server.FootballLeague.CupHasFinal({ CompetitionId: this.CompetitionRecord.Id }),
    { onDemand: true, failsQuietly: true },
  )
  /** Of the league or of the cup: the week's matches. Those of another week never stand below the chosen one. */
  Fixtures = new Source<Fixture[]>(this, [], () => this.GetFixtures(), { onDemand: true, then: () => this.GetFixturesOnAfterFetch() })

  /** At the gate of a full stadium the network carries little: what was bought stands first then, from the phone. */
  Kept = new Source(this, undefined, readTickets, { then: () => void this.BringTickets() })
  IsLate = false

  CompetitionRecord = BL_CompetitionRec()
  MatchWeekRecord = BL_MatchWeekRec()
  /** The week that the cardholder comes back to. */
  MatchWeekId = this.inputs.MatchWeekId
  Now = now()

  get HasFailed() {
    return [this.GetCompetition, this.GetMatchWeek, this.Fixtures].some(({ status }) => status === 'failed')
  }

  override OnReady() {
    this.onBack(this.BackClick_Android)
    // Whoever waits for a sale sees it begin.
    this.every(1000, () => {
      this.Now = now()
    })
    follow(this, [PayVouchers, PayTickets], this.BringTickets)
    this.after(3000, () => {
      this.IsLate = !this.GetMatchWeek.isReady
    })
    return super.OnReady()
  }

  async BringTickets() {
    await bringTickets()
    this.Kept.answer = await readTickets()
  }

  async Tutorial_Close() {
    await this.Tutorial.Close()
    Log({ Functionality: 'Tutorial', Action: 'close' })
  }

  GetCompetitionOnAfterFetch(): unknown {
    const competitions = this.GetCompetition.answer
    const chosen = competitions.find(({ Id }) => Id === (this.CompetitionRecord.Id || this.inputs.CompetitionId)) ?? competitions[0]
    return chosen && this.Select_Competition(chosen)
  }

  Select_Competition(competition: Competition) {
    // Competitions may share their weeks, and each stands at its own.
    if (competition.Id !== this.CompetitionRecord.Id) this.MatchWeekRecord = BL_MatchWeekRec()
    this.CompetitionRecord = competition
    this.Fixtures.isReady = false
    this.GetMatchWeek.answer = server.FootballLeague.GetMatchWeek.outputs()
    return this.GetMatchWeek.refresh()
  }

  GetMatchWeekOnAfterFetch(): unknown {
    const { MatchWeekList, CurrentMatchWeek } = this.GetMatchWeek.answer
    const weekOf = (id: number) => MatchWeekList.find(({ MatchWeek_Id }) => MatchWeek_Id === id)
    const chosen = weekOf(this.MatchWeekId || this.MatchWeekRecord.MatchWeek_Id)
    this.MatchWeekId = 0
    this.MatchWeekRecord = chosen ?? weekOf(CurrentMatchWeek) ?? MatchWeekList[0] ?? BL_MatchWeekRec()
    this.KeepChoice()
    this.after(0, this.ShowChosen)
    if (this.CompetitionRecord.IsCup) void this.CupHasFinal.refresh()
    return this.Fixtures.refresh()
  }

  /** Whoever comes back from the terms or from a match finds what they had chosen. */
  KeepChoice() {
    this.keepInputs({ CompetitionId: this.CompetitionRecord.Id, MatchWeekId: this.MatchWeekRecord.MatchWeek_Id })
  }

  /** Both strips may be wider than the screen. */
  ShowChosen() {
    for (const chosen of document.querySelectorAll(`.${css.strip} [aria-pressed=true]`))
      chosen.scrollIntoView({ inline: 'center', block: 'nearest' })
  }

  async Select_Matchweek(week: MatchWeek) {
    this.MatchWeekRecord = week
    this.KeepChoice()
    this.Fixtures.isReady = false
    await this.Fixtures.refresh()
    Log({ Functionality: 'FixturesCalendar', Action: 'select matchweek', Value: week.MatchWeek_Shortname })
  }

  async GetFixtures() {
    const week = { CompetitionId: this.CompetitionRecord.Id, MatchWeekId: this.MatchWeekRecord.MatchWeek_Id }
    if (this.CompetitionRecord.IsCup) return (await server.FootballLeague.GetCupFixtures(week)).GetCupFixturesList
    return (await server.FootballLeague.GetFixtures(week)).GetFixturesList
  }

  GetFixturesOnAfterFetch() {
    if (!this.Tutorial.isOpen) this.ScrollToTop()
  }

  ChooseFixture({ Id, CompetitionId, MatchWeekId }: Fixture) {
    const { IsFromDeepLink, IsFromHomepage } = this.inputs
    const game = { GameId: String(Id), IsFromDeepLink, IsFromHomepage }
    return this.busy(async () => {
      if (this.CompetitionRecord.IsCup) return this.go('FootballLeague_AC_Detail', { ...game, CompetitionId, MatchWeekId })
      const way = await server.FootballLeague.CheckIfUserCanBuyMemberTicket({ GameId: Id, DeviceId: this.DeviceId })
      if (way.HasTeamSelector) return this.go('FootballLeague_SelectTeam', { ...game, CompetitionId, MatchWeekId })
      await this.go(purchaseScreen(way), game)
    })
  }

  async GoToTermsAndContitions() {
    Log({ Functionality: 'Terms&Conditions' })
    await this.go('GamingTermsConditions', { Html: this.CompetitionRecord.TermsAndConditions, PageName: this.CompetitionRecord.Name })
  }

  GoToVouchersArea() {
    return this.go('FootballLeague_Vouchers')
  }

  async BackClick_Android() {
    Log({ Functionality: 'FixturesCalendar', Action: 'go back' })
    await this.backTo(originOf(this.inputs) ?? 'More')
  }
}

const strips = ({
  GetCompetition,
  GetMatchWeek,
  GetExtras,
  CompetitionRecord,
  MatchWeekRecord,
  Select_Competition,
  Select_Matchweek,
}: FootballLeague) => {
  const { ExtraItsOn, ExtraCompetitionID, ExtraMatchWeekNumber } = GetExtras.answer
  return (
    <>
      <div class={`${css.strip} ${css.cups}`} role="group" aria-label={say('Competição', 'Competition')}>
        {GetCompetition.answer
          .filter(({ HasGames }) => HasGames)
          .map(competition => (
            <button
              type="button"
              key={competition.Id}
              aria-pressed={competition.Id === CompetitionRecord.Id}
              onClick={() => Select_Competition(competition)}>
              {competition.Name}
            </button>
          ))}
      </div>
      <div class={`${css.strip} ${css.weeks}`} role="group" aria-label={say('Jornada', 'Round')}>
        {GetMatchWeek.answer.MatchWeekList.map(week => {
          const isExtra = ExtraItsOn && ExtraCompetitionID === CompetitionRecord.Id && ExtraMatchWeekNumber === week.MatchWeek_Id
          return (
            <button
              type="button"
              key={week.MatchWeek_Id}
              aria-pressed={week.MatchWeek_Id === MatchWeekRecord.MatchWeek_Id}
              data-extra={isExtra || undefined}
              onClick={() => Select_Matchweek(week)}>
              {say(week.MatchWeek_Shortname, week.MatchWeekShortName_EN)}
              {isExtra && <small>{say('a não perder', 'not to be missed')}</small>}
            </button>
          )
        })}
      </div>
    </>
  )
}

function purchase(page: FootballLeague, match: Fixture) {
  const sale = saleOf(match, page.Now),
    { many, Many } = soldAs(match.IsTicket)
  if (sale === 'open')
    return (
      <button type="button" class={css.buy} onClick={() => page.ChooseFixture(match)}>
        <TicketIcon size={20} />
        {say(`Escolher ${many}`, `Choose ${many}`)}
        <span class="spoken">
          : {match.TeamHomeLabel} – {match.TeamAwayLabel}
        </span>
      </button>
    )
  if (sale === 'soldOut')
    return (
      <p class={css.notice}>
        <InfoIcon size={18} />
        {say(`Os ${many} para este jogo estão esgotados`, `${Many} for this match are sold out`)}
      </p>
    )
  if (sale === 'soon')
    return (
      <p class={css.notice}>
        <ClockIcon size={18} />
        {say(`Os ${many} para este jogo ainda não estão disponíveis`, `${Many} for this match aren’t available yet`)}
      </p>
    )
  if (sale === 'ended')
    return (
      <p class={css.notice}>
        <ClockIcon size={18} />
        {say(`Os ${many} para este jogo já não estão à venda`, `${Many} for this match are no longer on sale`)}
      </p>
    )
}

function fixtures(page: FootballLeague) {
  const matches = page.Fixtures.answer
  const { IsCup } = page.CompetitionRecord
  if (!matches.length && IsCup && !page.CupHasFinal.answer.hasFinalGame)
    return (
      <EmptyState
        picture="/art/league/final.svg"
        title={say('Ainda não se sabe quem joga', 'Nobody knows yet who will play')}
        text={say('As equipas saem das meias-finais.', 'The semi-finals will tell.')}
      />
    )
  if (!matches.length)
    return (
      <EmptyState
        picture="/art/league/seat.svg"
        title={say('Ainda não há jogos marcados', 'No matches scheduled yet')}
        text={
          page.GetMatchWeek.answer.MatchWeekList.length
            ? say('Escolha outra jornada.', 'Choose another round.')
            : say('Quando houver, aparecem aqui.', 'They’ll be here as soon as there are some.')
        }
      />
    )
  return [...new Set(matches.map(({ MatchDate }) => dayOf(MatchDate)))].map(day => (
    <section key={day}>
      <h2 class={css.day}>
        <DateLine parts={partsOf(`${day}T12:00:00Z`).slice(0, 2)} />
      </h2>
      <div class={css.matches}>
        {matches
          .filter(({ MatchDate }) => dayOf(MatchDate) === day)
          .map(match => (
            <MatchCard key={match.Id} match={match}>
              {purchase(page, match)}
            </MatchCard>
          ))}
      </div>
    </section>
  ))
}

const skeleton = (
  <EasyPlaceholder>
    <h2 class={css.day}>Sábado, 02-01-2027</h2>
    <div class={css.matches}>
      {[1, 2, 3].map(place => (
        <MatchCard key={place} match={exampleMatch}>
          <p class={css.notice}>
            <span>Escolher vouchers</span>
          </p>
        </MatchCard>
      ))}
    </div>
  </EasyPlaceholder>
)

function matches(page: FootballLeague) {
  const { GetCompetition, Fixtures, CompetitionRecord, HasFailed } = page
  // Between two seasons there is no competition, and nothing else to wait for.
  const isReady = Fixtures.isReady || (GetCompetition.isReady && !GetCompetition.answer.length)
  if (HasFailed) return <LoadingFailed of={GetCompetition} />
  return (
    <>
      <div class={css.help}>
        <ContextualHelp ContextId={CompetitionRecord.IsCup ? Context.footballCup : Context.footballLeague} />
      </div>
      {isReady ? fixtures(page) : skeleton}
      {isReady && (
        <div class={css.links}>
          <LigaTag />
          <Button look="plain" onClick={Goto_LigaNacional}>
            {say('Site da liga', 'League website')}
            <OpenIcon size={18} />
          </Button>
          {CompetitionRecord.TermsAndConditions && (
            <Button look="plain" onClick={page.GoToTermsAndContitions}>
              {say('Termos e condições', 'Terms and conditions')}
            </Button>
          )}
        </div>
      )}
    </>
  )
}

/** What was bought has a way of its own. Where the network carries nothing, it stands there itself. */
function bought({ Kept, HasFailed, IsLate, VoucherDetailOnClick, GoToVouchersArea }: FootballLeague) {
  const rows = Kept.answer?.Available ?? []
  if (!rows.length) return
  const title = say('Os meus vouchers e bilhetes', 'My vouchers and tickets')
  return (
    <section class={css.bought}>
      {HasFailed || IsLate ? (
        <>
          <h2 class={css.day}>{title}</h2>
          <BoughtRows rows={rows} OnOpen={VoucherDetailOnClick} />
        </>
      ) : (
        <Group>
          <ListItem
            start={<TicketIcon size={24} />}
            title={title}
            detail={`${say('Para', 'For')} ${countOf(rows.length, ['jogo', 'jogos'], ['match', 'matches'])}`}
            end={<NextIcon />}
            onClick={GoToVouchersArea}
          />
        </Group>
      )}
    </section>
  )
}

const content = (page: FootballLeague) => (
  <>
    {bought(page)}
    {matches(page)}
  </>
)

export default screen(Inputs, FootballLeague, page =>
  page.Tutorial.isOpen ? (
    <FootballLeague_Tutorial OnFinish={page.Tutorial_Close} />
  ) : (
    <LeaguePage
      title={say('Liga de futebol', 'Football league')}
      OnBack={page.BackClick_Android}
      LogAction=""
      top={strips(page)}
      end={
        <span class={css.tickets} data-new={League.Show_NewTicketsWarning || undefined}>
          <IconButton
            label={
              say('Os meus vouchers e bilhetes', 'My vouchers and tickets') +
              (League.Show_NewTicketsWarning ? say(', há novos', ', some are new') : '')
            }
            onClick={page.GoToVouchersArea}>
            <TicketIcon size={26} />
          </IconButton>
        </span>
      }>
      <NavigationLog Page="FootballLeague" Functionality="FixturesCalendar" />
      {content(page)}
    </LeaguePage>
  ),
)
