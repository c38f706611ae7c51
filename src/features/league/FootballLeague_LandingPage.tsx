import { Popup_3Sections } from '../../blocks/Popup'
import { FaceScale } from '../../blocks/FaceScale'
import { FootballLeague_LandingPage as server } from '../../contracts/endpoints/fans'
import { longestMessage } from '../../contracts/limits'
import { BL_FixturesRec } from '../../contracts/records/SoccerLeague_BL'
import { LocalSoccerLeaguePurchaseGames } from '../../localdb/entities'
import { query, sql } from '../../localdb/query'
import { switchToSettings } from '../../logging/diagnostics'
import { addMinutes, boolean, dayOf, isNullDate, type Of, record, say, screen, Source, text, today } from '../../runtime'
import { SnackBar } from '../../services/messages'
import { TriggerOfflineDataSync } from '../../sync/run'
import { Button } from '../../ui/Button'
import { EasyPlaceholder } from '../../ui/EasyPlaceholder'
import { ImageControl } from '../../ui/ImageControl'
import { LoadingFailed } from '../../ui/states'
import { TextArea } from '../../ui/TextArea'
import { StartFanExperience } from './fanExperience'
import { Log, MatchScreen } from './flow'
import css from './FootballLeague_LandingPage.module.css'
import { LeagueNight } from './frame'
import { dateOf, exampleMatch, hourOf, MatchCard_NoBackground } from './match'

const Inputs = record({ GameId: text(), IsFromDeepLink: boolean(), IsFromHomepage: boolean() })

const GetLocalSoccerLeaguePurchase = query(
  { LocalSoccerLeaguePurchaseGames },
  (game: string) => sql`from LocalSoccerLeaguePurchaseGames where GameId = ${game}`,
  1,
)

/** The day of a game that the cardholder has a place for: the phone joins the crowd, and afterwards they say how it was. */
class FootballLeague_LandingPage extends MatchScreen<Of<typeof Inputs>> {
  GetLocalSoccerLeaguePurchase = new Source(this, [], () => GetLocalSoccerLeaguePurchase(this.inputs.GameId))
  GetFixtures = new Source(this, server.GetFixtures.outputs(), () => server.GetFixtures(this.Game), {
    then: () => {
      this.AskForShow()
      return this.Has_UserRated.refresh()
    },
  })
  Has_UserRated = new Source(this, server.Has_UserRated.outputs(), () => server.Has_UserRated(this.Game), {
    onDemand: true,
    then: () => this.GetCurrDate.refresh(),
  })
  GetCurrDate = new Source(this, server.GetCurrDate.outputs(), () => server.GetCurrDate(), { onDemand: true, failsQuietly: true })

  ShowLocationPopup = false
  OpenEndExperiencePopUp = false
  IsInExperience = false
  ExperienceRating = 0
  Comment = ''

  get Match() {
    return this.GetFixtures.answer.GetFixturesList[0] ?? BL_FixturesRec()
  }
  get IsToday() {
    return dayOf(this.Match.MatchDate) === today()
  }
  get IsStarted() {
    return this.GetLocalSoccerLeaguePurchase.answer[0]?.LocalSoccerLeaguePurchaseGames.IsFanEngagementStart ?? false
  }
  /** The game has been played, by the back end's clock. */
  get IsToRate() {
    return (
      !this.Has_UserRated.answer.HasRated &&
      this.GetFixtures.answer.HasVouchersBought &&
      !isNullDate(this.Match.MatchDate) &&
      this.GetCurrDate.answer.CurrDateTime > addMinutes(this.Match.MatchDate, 105)
    )
  }

  override async OnReady() {
    this.every(5 * 60_000, this.LookAgain)
    await super.OnReady()
    Log({ Functionality: 'Fan Experience', ActionType: 'screenView' })
  }

  /** A synchronisation tells whether it is on: it may begin while somebody waits here. */
  AskForShow() {
    if (this.IsToday) TriggerOfflineDataSync('Vouchers')
  }

  OnSyncComplete() {
    return this.GetLocalSoccerLeaguePurchase.refresh()
  }

  /** The show may be on by now, and later the match over. */
  async LookAgain() {
    this.AskForShow()
    const isOpen = !this.Has_UserRated.answer.HasRated && !this.IsToRate
    if (isOpen && dayOf(this.Match.MatchDate) <= today()) await this.GetCurrDate.refresh()
  }

  Start() {
    return this.busy(async () => {
      const { hasLocationPermission, IsSuccess, IsMissingPlugin } = await StartFanExperience(this.inputs.GameId)
      if (IsMissingPlugin) SnackBar(say('Este telemóvel não pode entrar no espetáculo.', 'This phone can’t join the show.'), 5000)
      else if (!hasLocationPermission) this.ShowLocationPopup = true
      else if (!IsSuccess) SnackBar(say('Não foi possível começar. Tente novamente.', 'That couldn’t be started. Please try again.'))
      else this.IsInExperience = true
    })
  }

  Location_ClosePopup() {
    this.ShowLocationPopup = false
  }

  async LocationSettings_OnClick() {
    this.Location_ClosePopup()
    await switchToSettings()
  }

  CancelarStopExperience() {
    this.OpenEndExperiencePopUp = false
    Log({ Functionality: 'Fan Experience', Action: 'cancel popup' })
  }

  StopExperience() {
    this.OpenEndExperiencePopUp = this.IsInExperience = false
  }

  RateExperience({ NewRating }: { NewRating: number }) {
    this.ExperienceRating = NewRating
  }

  CreateRating() {
    return this.busy(async () => {
      const { IsSuccess } = await server.CreateRating({
        Source: { GameId: this.Game.GameId, Rating: this.ExperienceRating, Comment: this.Comment.trim() },
      })
      if (!IsSuccess) return SnackBar(say('Não foi possível enviar. Tente novamente.', 'That couldn’t be sent. Please try again.'))
      // The page itself says thank you.
      await this.Has_UserRated.refresh()
    })
  }
}

const when = ({ IsToday, Match }: FootballLeague_LandingPage) => (
  <>
    <b>{hourOf(Match)}</b>
    {IsToday ? say('Hoje', 'Today') : dateOf(Match)}
    <br />
    {Match.Stadium}
  </>
)

const rating = (page: FootballLeague_LandingPage) => (
  <section class={css.rating} data-theme="app">
    <h2>{say('Como foi a experiência?', 'How was it?')}</h2>
    <FaceScale Rating={page.ExperienceRating} OnRatingChange={page.RateExperience} />
    <TextArea
      name="comment"
      label={say('Quer contar mais?', 'Would you like to say more?')}
      maxLength={longestMessage}
      value={page.Comment}
      OnTextChange={({ Text }) => {
        page.Comment = Text
      }}
    />
    <Button disabled={!page.ExperienceRating} onClick={page.CreateRating}>
      {say('Enviar', 'Send')}
    </Button>
  </section>
)

function call(page: FootballLeague_LandingPage) {
  if (!page.GetFixtures.answer.HasVouchersBought)
    return [
      say('Ainda não tem lugar', 'You have no seat yet'),
      say('A festa é para quem tem voucher ou bilhete deste jogo.', 'The show is for people with a voucher or ticket for this match.'),
    ]
  if (page.Has_UserRated.answer.HasRated)
    return [
      say('Até ao próximo jogo', 'See you at the next match'),
      say('Obrigado por ter contado como foi.', 'Thank you for telling us how it was.'),
    ]
  if (page.IsInExperience)
    return [
      say('Está na festa', 'You’re in the show'),
      say('Levante o telemóvel quando as luzes se apagarem.', 'Raise your phone when the lights go out.'),
    ]
  if (page.IsStarted)
    return [
      say('Faça parte da festa', 'Be part of the show'),
      say(
        'No estádio, o seu telemóvel entra no espetáculo com os dos outros adeptos.',
        'In the stadium, your phone joins those of the other fans.',
      ),
    ]
  if (page.IsToday && page.GetCurrDate.answer.CurrDateTime > page.Match.MatchDate)
    return [say('Bom jogo!', 'Enjoy the match!'), say('No fim, conte-nos aqui como foi.', 'Afterwards, tell us here how it was.')]
  if (page.IsToday)
    return [
      say('É hoje!', 'It’s today!'),
      say(
        'A festa começa no estádio, antes do jogo. Abra esta página quando lá estiver.',
        'The show starts in the stadium, before the match. Open this page once you’re there.',
      ),
    ]
  return [
    say('A festa começa no estádio', 'The show starts in the stadium'),
    say('Volte aqui no dia do jogo.', 'Come back on the day of the match.'),
  ]
}

export default screen(Inputs, FootballLeague_LandingPage, page => {
  const { GetFixtures, Match, IsStarted, IsInExperience, Has_UserRated } = page
  if (!GetFixtures.isReady)
    return (
      <LeagueNight title={say('Dia do jogo', 'Match day')} OnBack={() => page.back()}>
        {GetFixtures.status === 'failed' ? (
          <LoadingFailed of={GetFixtures} onClick={page.readSources} />
        ) : (
          <EasyPlaceholder>
            <div class={css.duel}>
              <MatchCard_NoBackground match={exampleMatch} size={92} />
            </div>
          </EasyPlaceholder>
        )}
      </LeagueNight>
    )
  const [title, words] = call(page)
  return (
    <LeagueNight
      title={say('Dia do jogo', 'Match day')}
      OnBack={() => page.back()}
      OnResume={page.LookAgain}
      OnSyncComplete={page.OnSyncComplete}
      sheets={
        <>
          <Popup_3Sections
            isOpen={page.ShowLocationPopup}
            picture="/art/league/location.svg"
            title={say('Onde está?', 'Where are you?')}
            OnClose={page.Location_ClosePopup}
            footer={
              <>
                <Button onClick={page.LocationSettings_OnClick}>{say('Definições', 'Settings')}</Button>
                <Button look="plain" onClick={page.Location_ClosePopup}>
                  {say('Cancelar', 'Cancel')}
                </Button>
              </>
            }>
            <p>
              {say(
                'Para começar, a app precisa da sua localização. Ligue-a nas definições do telemóvel.',
                'To start, the app needs your location. Turn it on in your phone’s settings.',
              )}
            </p>
          </Popup_3Sections>
          <Popup_3Sections
            isOpen={page.OpenEndExperiencePopUp}
            picture="/art/league/location.svg"
            title={say('Sair da festa?', 'Leave the show?')}
            OnClose={page.CancelarStopExperience}
            footer={
              <>
                <Button onClick={page.CancelarStopExperience}>{say('Ficar', 'Stay')}</Button>
                <Button look="plain" onClick={page.StopExperience}>
                  {say('Sair', 'Leave')}
                </Button>
              </>
            }>
            <p>{say('O seu telemóvel deixa de brilhar com os outros.', 'Your phone will no longer shine with the others.')}</p>
          </Popup_3Sections>
        </>
      }>
      <div class={css.page}>
        <div class={css.duel}>
          <MatchCard_NoBackground match={Match} size={92}>
            {when(page)}
          </MatchCard_NoBackground>
        </div>
        <ImageControl class={css.scene} src="/art/league/crowd.svg" />
        {page.IsToRate ? (
          rating(page)
        ) : (
          <section class={css.start}>
            <h2>{title}</h2>
            <p>{words}</p>
            {IsInExperience ? (
              <Button
                look="gold"
                onClick={() => {
                  page.OpenEndExperiencePopUp = true
                }}>
                {say('Terminar', 'Finish')}
              </Button>
            ) : (
              IsStarted &&
              GetFixtures.answer.HasVouchersBought &&
              !Has_UserRated.answer.HasRated && (
                <Button look="gold" onClick={page.Start}>
                  {say('Começar', 'Start')}
                </Button>
              )
            )}
          </section>
        )}
      </div>
    </LeagueNight>
  )
})
