/*
 * Shows the snake's points, levels and rules, and leads on to one of two arenas. The local
 * settings are read first, then the campaign; without a time frame the screen is left, otherwise
 * one thing at a time is put before the player: the campaign's entry, the tutorial, a level just
 * reached. What was already seen is kept in the local settings, while the way of steering and the
 * note about the store live in SnakeVariables, which the arenas share. An arena hands back the
 * points from before the game, so that the total can run up from there.
 */
import { originOf } from '../../../app/destinations'
import { MenuIconBack } from '../../../app/frames/headerIcons'
import { Layout_Blank } from '../../../app/frames/blank'
import { Onboarding, OnboardingPageContent } from '../../../app/frames/Onboarding'
import { follow } from '../../../app/steps/once'
import { ChangeStatusBarByHex } from '../../../app/theme'
import { Choice } from '../../../blocks/Choice'
import { CountDownPointsExpire } from '../../../blocks/countdowns'
import { BottomSheet_InfoLayout } from '../../../blocks/infoSheets'
import { Popup_3Sections } from '../../../blocks/Popup'
import { GetSnakeCampaignInformation } from '../../../contracts/endpoints/snake'
import { SnakeTimeFrameMultipliersRec } from '../../../contracts/records/games'
import { GetLocalSettings, Settings_Change } from '../../../localdb/settings'
import { logOf } from '../../../logging/usageLog'
import { boolean, langOf, locale, long, now, type Of, record, say, Screen, screen, Source } from '../../../runtime'
import { Button, IconButton, Understood } from '../../../ui/Button'
import { ColourGround } from '../../../ui/ColourGround'
import { EasyPlaceholder } from '../../../ui/EasyPlaceholder'
import { Header } from '../../../ui/Header'
import { icon } from '../../../ui/icon'
import { ClockIcon, CloseIcon, InfoIcon, TicketIcon } from '../../../ui/icons'
import { Panel } from '../../../ui/Panel'
import { SafeHtml } from '../../../ui/SafeHtml'
import { Sheet } from '../../../ui/Sheet'
import { SpinningReelsWithStartValue } from '../../../ui/SpinningReelsWithStartValue'
import { whenReadInGame } from '../frame/gamePage'
import { leaveClosed } from '../frame/closed'
import { catches } from '../steps'
import css from './Snake.module.css'
import { SnakeWay, wayOf } from './SnakeWay'
import { Steering, SnakeVariables } from './variables'

const Log = logOf('Snake')

const CogIcon = icon(
  'M10.4 5.6 10.7 3.2 13.3 3.2 13.6 5.6 15.4 6.3 17.3 4.8 19.2 6.7 17.7 8.6 18.4 10.4 20.8 10.7 20.8 13.3 18.4 13.6 17.7 15.4 19.2 17.3 17.3 19.2 15.4 17.7 13.6 18.4 13.3 20.8 10.7 20.8 10.4 18.4 8.6 17.7 6.7 19.2 4.8 17.3 6.3 15.4 5.6 13.6 3.2 13.3 3.2 10.7 5.6 10.4 6.3 8.6 4.8 6.7 6.7 4.8 8.6 6.3ZM12 9.2a2.8 2.8 0 1 0 0 5.600 2.800 2.800 0 0 0 0-5.600Z',
)

/**
 * OldPoints comes from an arena on the way back and is 0 otherwise. The flags tell where the visit
 * came from; they are handed on to the arena and the store, and GoBack needs them to find the way
 * out.
 */
const Inputs = record({
  OldPoints: long(),
  GamingCampaignId: long(),
  IsFromDeepLink: boolean(),
  IsFromHomepage: boolean(),
  IsFromMore: boolean(),
})

/** The way to the arena: the points there are, how much a fruit counts, and what they buy. */
class Snake extends Screen<Of<typeof Inputs>> {
  override get flow() {
    return 'UI_Snake'
  }

  /**
   * The second GetLocalSettings is the imported function, not this field: a bare name in a class
   * doesn't reach its members. The popups read the settings afresh instead of using this answer,
   * which would be out of date after a change.
   */
  GetLocalSettings = new Source(this, undefined, GetLocalSettings)
  /**
   * Starts from an empty record, so that Campaign and the popups can be read before the answer
   * comes.
   */
  GetSnakeCampaignInformation = new Source(this, GetSnakeCampaignInformation.outputs(), () => GetSnakeCampaignInformation(), {
    after: this.GetLocalSettings,
    then: () => this.GetSnakeCampaignInformationOnAfterFetch(),
  })

  IsInTutorial = false
  isShowPopUpEntry = false
  IsShowPopUpMultiplicador = false
  IsShowPopUpInformation = false
  /**
   * Both level popups show this record, the one for a level reached and the one for a level ahead.
   * It is empty until FillPopupMultiplier runs, which must come before either is opened.
   */
  SnakeMultipliersPopup = SnakeTimeFrameMultipliersRec()
  isShowPopUpChooseArena = false
  /** As it stood when the settings were opened. */
  Snake_ChoosenArena = SnakeVariables.Snake_ChoosenArena
  /** The first game asks how to steer, and then begins. */
  IsPlayNext = false
  IsRulesOpen = false

  get Campaign() {
    return this.GetSnakeCampaignInformation.answer
  }
  /**
   * An id of 0 in the inputs means that none was given, and the campaign's own then counts.
   */
  get GamingCampaignId() {
    return this.inputs.GamingCampaignId || this.Campaign.GamingCampaignId
  }
  get Way() {
    return wayOf(
      this.Campaign.Caught,
      this.Campaign.SnakeMultipliersList.map(({ From }) => From),
    )
  }
  /**
   * The note needs both: enough points for a coupon, and that it wasn't closed since they last
   * fell short.
   */
  get HasStoreMessage() {
    return SnakeVariables.Snake_ShowStoreMessage && this.Campaign.HasCouponAvailable
  }

  OnReady() {
    ChangeStatusBarByHex('#2E6B3A', true)
    this.onBack(this.GoBack)
    // Points from a game may still be on their way when the player is back here, so the campaign
    // is read again by following those steps.
    follow(this, catches, () => this.GetSnakeCampaignInformation.refresh())
    Log({ Functionality: 'Main Screen', ActionType: 'screenView' })
  }

  GetSnakeCampaignInformationOnAfterFetch() {
    const { SnakeTimeFrame, HasCouponAvailable } = this.Campaign
    // An Id of 0 means that no time frame runs, so no popup may open on a screen that is being
    // left.
    if (!SnakeTimeFrame.Id) return leaveClosed(this)
    // Arms the note again while the points buy nothing. Someone who closed it, spent the points
    // and then saved up enough anew is told once more.
    if (!HasCouponAvailable) SnakeVariables.Snake_ShowStoreMessage = true
    return this.CheckPopupsOpenFirst()
  }

  /** One thing after the other: what is new, how it works, the level reached. */
  async CheckPopupsOpenFirst() {
    // Read anew on every pass, because PopupEntryOnClick changes the settings and comes back here.
    // With 7 stored and campaign 8 running, the entry opens; closing it stores 8, and the second
    // pass goes on to the tutorial or the level. A new campaign thus shows its entry again, but
    // the tutorial only while its own flag stands.
    const { SnakeLastEntryCampaignId, SnakeIsShowTutorial } = await GetLocalSettings()
    if (SnakeLastEntryCampaignId !== this.GamingCampaignId) this.isShowPopUpEntry = true
    else if (SnakeIsShowTutorial) this.GoToTutorial()
    else await this.GoToFirstTimePopupMultiplier()
  }

  async PopupEntryOnClick() {
    this.isShowPopUpEntry = false
    await Settings_Change(row => {
      row.SnakeLastEntryCampaignId = this.GamingCampaignId
    })
    // Has to wait for the change above: with the old id still stored, the check would open the
    // same popup again.
    await this.CheckPopupsOpenFirst()
  }

  GoToTutorial() {
    this.IsInTutorial = true
  }

  AfterStepChange(ActiveStep: number) {
    Log({ Functionality: 'Tutorial', Action: 'swipe', Value: `screen ${ActiveStep}` })
  }

  /**
   * Goes straight on to the level, since the entry came before the tutorial and needs no second
   * look.
   */
  async EndTutorial() {
    this.IsInTutorial = false
    await Settings_Change(row => {
      row.SnakeIsShowTutorial = false
    })
    await this.GoToFirstTimePopupMultiplier()
  }

  async GoToFirstTimePopupMultiplier() {
    const { SnakeIsShowMultiplierX2, SnakeIsShowMultiplierX3 } = await GetLocalSettings(),
      { IsX2, IsX3 } = this.Campaign
    // A level is announced if it is reached and its own flag still stands. With neither, the round
    // of popups ends here.
    if (!(SnakeIsShowMultiplierX2 && IsX2) && !(SnakeIsShowMultiplierX3 && IsX3)) return
    // One of the two levels is certain at this point, so if it isn't the double it is the triple.
    const factor = IsX2 ? 2 : 3
    this.FillPopupMultiplier(factor)
    this.IsShowPopUpMultiplicador = true
    Log({ Functionality: 'Main Screen', Action: 'Multipliers Success', Value: String(factor) })
  }

  /**
   * Clears the flag of the current level alone. Whoever closes the popup at x2 still has the flag
   * for x3, and is told when that level comes.
   */
  async PopupMultiplierOnClick() {
    this.IsShowPopUpMultiplicador = false
    await Settings_Change(row => {
      row[this.Campaign.IsX3 ? 'SnakeIsShowMultiplierX3' : 'SnakeIsShowMultiplierX2'] = false
    })
  }

  FillPopupMultiplier(Multiplier: number) {
    // The list may lack the level; an empty record then keeps the popup's texts readable.
    this.SnakeMultipliersPopup =
      this.Campaign.SnakeMultipliersList.find(({ MultiplierFactor }) => MultiplierFactor === Multiplier) ?? SnakeTimeFrameMultipliersRec()
  }

  /** Tells of a level that isn't reached yet. */
  StarInformationOnClick(IsX2: boolean) {
    // Once x3 is reached neither star opens anything, as x2 lies behind it. At x2 the first star
    // is silent and the second still tells what is ahead.
    if ((IsX2 && this.Campaign.IsX2) || this.Campaign.IsX3) return
    this.FillPopupMultiplier(IsX2 ? 2 : 3)
    Log({ Functionality: 'Main Screen', Action: 'Multipliers', Value: IsX2 ? '2' : '3' })
    this.IsShowPopUpInformation = true
  }

  PopupInformationOnClick() {
    this.IsShowPopUpInformation = false
  }

  InformationCardCloseOnClick() {
    SnakeVariables.Snake_ShowStoreMessage = false
    Log({ Functionality: 'Store Information Card', Action: 'Close' })
  }

  /**
   * Remembers the steering as it is now, because a tap in the sheet changes SnakeVariables at once
   * and closing has to undo it. IsPlayNext is true when the sheet was opened by Play, false from
   * the cog.
   */
  OpenChooseArena(IsPlayNext: boolean) {
    this.Snake_ChoosenArena = SnakeVariables.Snake_ChoosenArena
    this.IsPlayNext = IsPlayNext
    this.isShowPopUpChooseArena = true
  }

  ChangeArenaOnClick(ArenaChoosen: number) {
    // Takes effect before it is confirmed, as the sheet reads its mark from here.
    SnakeVariables.Snake_ChoosenArena = ArenaChoosen
    Log({ Functionality: 'Choose Arena', Action: ArenaChoosen === Steering.swipes ? 'swipes' : 'buttons' })
  }

  /** Leaves it as it was. */
  CloseChooseArenaOnClick() {
    SnakeVariables.Snake_ChoosenArena = this.Snake_ChoosenArena
    this.isShowPopUpChooseArena = false
  }

  ConfirmArena() {
    // Confirming without a tap takes the buttons, which the sheet shows as chosen in that case.
    // The page's copy follows, so that closing the sheet later can't bring back an older choice.
    this.Snake_ChoosenArena = SnakeVariables.Snake_ChoosenArena ||= Steering.buttons
    this.isShowPopUpChooseArena = false
    // Play now finds a way of steering and goes on to the arena instead of opening the sheet
    // again.
    if (this.IsPlayNext) return this.Play()
  }

  /**
   * The first time no steering is chosen, so the sheet opens with IsPlayNext set, and ConfirmArena
   * calls this method a second time. Closing the sheet without confirming leaves the choice open,
   * and the next try asks again.
   */
  Play(): unknown {
    if (SnakeVariables.Snake_ChoosenArena === Steering.notChosen) return this.OpenChooseArena(true)
    // OldPoints belongs to this visit and the arenas don't take it; they send a new one back. The
    // campaign's id comes after the rest of the inputs, so that it replaces a 0 among them.
    const { OldPoints: _, ...origin } = this.inputs
    return this.go(SnakeVariables.Snake_ChoosenArena === Steering.swipes ? 'Snake_Arena_Swipe' : 'Snake_Arena', {
      ...origin,
      GamingCampaignId: this.GamingCampaignId,
    })
  }

  InstructionsOnClick() {
    this.IsRulesOpen = true
  }
  BottomSheet_CloseSelectCard() {
    this.IsRulesOpen = false
  }

  async ChangePoints_OnClick() {
    Log({ Functionality: 'Main Screen', Action: 'Trade Points' })
    // The old points stay behind here too; IsFromSnake joins the flags that say where the visit
    // began.
    const { OldPoints: _, ...origin } = this.inputs
    await this.go('CouponStore', { ...origin, IsFromSnake: true })
  }

  async GoToTermsAndConditions() {
    Log({ Functionality: 'Main Screen', Action: 'Terms&Conditions' })
    // They come with the campaign: where that couldn't be read, it is asked for once more.
    if (!this.GetSnakeCampaignInformation.isReady) await this.busy(() => this.GetSnakeCampaignInformation.refresh())
    await this.go('GamingTermsConditions', {
      Functionality: 'Terms&Conditions',
      PageName: 'Snake',
      Html: this.Campaign.TermsConditionsText,
    })
  }

  /**
   * When the points expire, the total and the next date have both changed on the server, so the
   * campaign is read again.
   */
  CountdownFinished() {
    return this.GetSnakeCampaignInformation.refresh()
  }

  GoBack() {
    return this.backTo(originOf(this.inputs))
  }
}

const star = (page: Snake, factor: 2 | 3) => {
  // Reaching x3 includes x2. With IsX3 both stars are gold, with IsX2 just the first, and the
  // spoken label follows the same rule.
  const isReached = page.Campaign.IsX3 || (factor === 2 && page.Campaign.IsX2)
  return (
    <button
      type="button"
      class={factor === 2 ? css.x2 : css.x3}
      onClick={() => page.StarInformationOnClick(factor === 2)}
      aria-label={say(
        `Nível x${factor}, ${isReached ? 'alcançado' : 'por alcançar'}`,
        `Level x${factor}, ${isReached ? 'reached' : 'not reached yet'}`,
      )}>
      <svg viewBox="0 0 64 64" aria-hidden="true">
        <path
          d="m32 5 8 17 18 2-13 13 3 18-16-9-16 9 3-18L6 24l18-2Z"
          fill={isReached ? '#F6C445' : '#FFF6E9'}
          stroke={isReached ? '#FFF6E9' : '#74B442'}
          stroke-width="4"
          stroke-linejoin="round"
        />
        <text x="32" y="41" text-anchor="middle" font-size="17" font-weight="800" fill="#20460E">
          x{factor}
        </text>
      </svg>
    </button>
  )
}

/**
 * The number runs from the points before the last game to those of now: 120 and 150 make it climb
 * by 30. Without old points it starts at the present total and stands still. The countdown shows
 * only while the date lies ahead, so an empty or past one leaves no chip.
 */
const points = (page: Snake) => {
  const { Points, NextPointsResetDate } = page.Campaign
  return (
    <div class={css.points}>
      <p>{say('Os seus pontos', 'Your points')}</p>
      <strong>
        <SpinningReelsWithStartValue
          StartValue={Number(page.inputs.OldPoints || Points)}
          Value={Number(Points)}
          format={points => points.toLocaleString(locale())}
        />
      </strong>
      {NextPointsResetDate > now() && (
        <span class={css.chip}>
          <ClockIcon size={16} />
          <CountDownPointsExpire ExpiresAt={NextPointsResetDate} CountdownFinished={page.CountdownFinished} />
        </span>
      )}
    </div>
  )
}

/**
 * Built like the points, with the same classes and sample words, so that the place keeps about the
 * same size when the real ones arrive.
 */
const skeleton = (
  <EasyPlaceholder>
    <div class={css.points}>
      <p>Os seus pontos</p>
      <strong>1240</strong>
      <span class={css.chip}>Os pontos expiram em 02 d</span>
    </div>
  </EasyPlaceholder>
)

const settings = (page: Snake) => {
  // Read from SnakeVariables and not from the page's copy, which holds the choice to go back to.
  // Whatever isn't swipes marks the arrows, also before anything was chosen, in step with what
  // ConfirmArena then stores.
  const chosen = SnakeVariables.Snake_ChoosenArena
  return (
    <Sheet
      isOpen={page.isShowPopUpChooseArena}
      title={say('DEFINIÇÕES DE JOGO', 'GAME SETTINGS')}
      OnClose={page.CloseChooseArenaOnClick}
      footer={<Button onClick={page.ConfirmArena}>{page.IsPlayNext ? say('Jogar', 'Play') : say('Guardar', 'Save')}</Button>}>
      <div class={css.arenas}>
        <Choice
          title={say('Com setas', 'With arrows')}
          detail={say('Quatro botões por baixo do tabuleiro', 'Four buttons below the board')}
          isChosen={chosen !== Steering.swipes}
          onClick={() => page.ChangeArenaOnClick(Steering.buttons)}
        />
        <Choice
          title={say('Com o dedo', 'With your finger')}
          detail={say('Deslize para onde a cobra deve ir', 'Swipe where the snake should go')}
          isChosen={chosen === Steering.swipes}
          onClick={() => page.ChangeArenaOnClick(Steering.swipes)}
        />
        {page.IsPlayNext && (
          <p>
            <b>{say('Aceda às definições ', 'Open the settings ')}</b>
            <CogIcon size={18} />
            {say(' sempre que pretender alterar o seu ', ' whenever you’d like ')}
            <b>{say('modo de jogo preferido', 'another way to play')}</b>
          </p>
        )}
      </div>
    </Sheet>
  )
}

/**
 * They stand side by side on the page and each opens by its own flag. Closing one by its cross
 * does the same as its button, so the entry and the level count as seen either way; the settings
 * differ, where closing undoes and the button keeps.
 */
const popups = (page: Snake) => {
  const { SnakeTimeFrame: texts } = page.Campaign,
    { SnakeMultipliersPopup: level } = page
  // Shared by the two level popups, which differ in their button and in what closing does: one
  // stores that the level was seen, the other just hides.
  const levelWords = {
    title: say(level.Title, level.Title_EN),
    picture: '/art/games/snake-level.svg',
    children: <p>{say(level.Description, level.Description_EN)}</p>,
  }
  // The text may carry tags, but the popup's title is given plain words: <b>Olá</b> becomes Olá.
  // The body keeps its markup and goes through SafeHtml.
  const title = say(texts.FirstEntryTittlePT, texts.FirstEntryTittleEN)
  return (
    <>
      <Popup_3Sections
        isOpen={page.isShowPopUpEntry}
        title={title.replace(/<[^>]*>/g, '')}
        picture="/art/games/snake-start.svg"
        OnClose={page.PopupEntryOnClick}
        footer={<Button onClick={page.PopupEntryOnClick}>{say('Vamos a isso', 'Let’s go')}</Button>}>
        <SafeHtml HtmlText={say(texts.FirstEntryTextPT, texts.FirstEntryTextEN)} lang={langOf(texts.FirstEntryTextEN)} />
      </Popup_3Sections>
      <Popup_3Sections
        {...levelWords}
        isOpen={page.IsShowPopUpMultiplicador}
        OnClose={page.PopupMultiplierOnClick}
        footer={<Button onClick={page.PopupMultiplierOnClick}>{say('Boa!', 'Great!')}</Button>}
      />
      <Popup_3Sections
        {...levelWords}
        isOpen={page.IsShowPopUpInformation}
        OnClose={page.PopupInformationOnClick}
        footer={<Understood onClick={page.PopupInformationOnClick} />}
      />
      {settings(page)}
      <BottomSheet_InfoLayout
        isOpen={page.IsRulesOpen}
        title={say('INSTRUÇÕES DE JOGO', 'GAME INSTRUCTIONS')}
        OnClose={page.BottomSheet_CloseSelectCard}>
        <SafeHtml HtmlText={say(texts.RulesTextPT, texts.RulesTextEN)} lang={langOf(texts.RulesTextEN)} />
      </BottomSheet_InfoLayout>
    </>
  )
}

/**
 * A function and not a constant, so that the language is chosen when the tutorial is shown and not
 * when the module loads.
 */
const tutorial = () => [
  <OnboardingPageContent
    picture="/art/games/snake-tour-1.svg"
    title={say('Guie a cobra até à fruta e junte pontos', 'Guide the snake to the fruit and collect points')}
  />,
  <OnboardingPageContent
    picture="/art/games/snake-tour-2.svg"
    title={say('Suba de nível: cada fruta passa a valer o dobro ou o triplo', 'Level up: every fruit counts double or triple')}
  />,
  <OnboardingPageContent
    picture="/art/games/snake-tour-3.svg"
    title={say('Troque os pontos por cupões na loja de cupões', 'Exchange your points in the coupon store')}
  />,
]

/**
 * The tutorial takes the place of the whole page, popups included, so none of them can lie over
 * it. EndTutorial brings the page back before the level popup may open.
 */
export default screen(Inputs, Snake, page =>
  page.IsInTutorial ? (
    <Layout_Blank IsInUse>
      <Onboarding pages={tutorial()} OnItemChange={place => page.AfterStepChange(place + 1)} OnFinish={page.EndTutorial} />
    </Layout_Blank>
  ) : (
    <Layout_Blank>
      <ColourGround class={css.page}>
        <Header
          title={say('Cobra das Frutas', 'Fruit snake')}
          start={<MenuIconBack BackEvent={page.GoBack} />}
          end={
            <IconButton label={say('Definições de jogo', 'Game settings')} onClick={() => page.OpenChooseArena(false)}>
              <CogIcon />
            </IconButton>
          }
        />
        {whenReadInGame(page.GetSnakeCampaignInformation, skeleton, () => points(page))}
        <div class={css.way}>
          <SnakeWay way={page.Way} />
          {star(page, 2)}
          {star(page, 3)}
        </div>
        <Panel class={css.panel}>
          {page.HasStoreMessage && (
            <div class={css.note}>
              <p>
                {say('Já tem pontos suficientes para trocar por cupões. ', 'You have enough points to exchange for coupons. ')}
                <b>{say('Troque agora!', 'Exchange them now!')}</b>
              </p>
              <IconButton label={say('Fechar', 'Close')} onClick={page.InformationCardCloseOnClick}>
                <CloseIcon size={20} />
              </IconButton>
            </div>
          )}
          <div class={css.pair}>
            <Button look="soft" onClick={page.ChangePoints_OnClick}>
              <TicketIcon size={20} />
              {say('Trocar pontos', 'Exchange points')}
            </Button>
            <Button look="soft" onClick={page.InstructionsOnClick}>
              <InfoIcon size={20} />
              {say('Como se joga', 'How to play')}
            </Button>
          </div>
          <Button onClick={page.Play}>{say('Jogar', 'Play')}</Button>
          <Button look="plain" onClick={page.GoToTermsAndConditions}>
            {say('Termos e condições', 'Terms and conditions')}
          </Button>
        </Panel>
      </ColourGround>
      {popups(page)}
    </Layout_Blank>
  ),
)
