/*
 * Runs a game of pairs in two modes on one board: practice, whose result goes to the ranking, and
 * a game for the prize, where the number of turns picks the award. Shuffle deals, Flip turns cards
 * and counts, and once all pairs are found Open_Result branches by mode. IsTrainingMode steers
 * that branch and whether the cards are kept in ForThePrize, so it must be set before Shuffle or
 * Flip runs. The functions after the class draw the page and its popups from the game's fields.
 */
import { MenuIconBack } from '../../../app/frames/headerIcons'
import { Layout } from '../../../app/frames/layouts'
import { claim, askEarlier } from '../../../app/steps/once'
import { DontShowAgain, Popup_3Sections } from '../../../blocks/Popup'
import * as server from '../../../contracts/endpoints/memory'
import { MemoryGame_FunModeRec, type GamingAwardRec } from '../../../contracts/records/games'
import { GamingCampaignType } from '../../../contracts/records/tables'
import { DevicePreferences } from '../../../localdb/documents'
import { ShowPopup_TrainingMode_SET } from '../../../localdb/preferences'
import { NavigationLog } from '../../../logging/NavigationLog'
import { boolean, formatLength, long, type Of, record, say, screen, Source, today } from '../../../runtime'
import { CheckCanPlay_All_GamificationV2, SetCanPlay_LocalGamingCampaign } from '../../../services/gaming'
import { keepSaved } from '../../../sync/run'
import { Button, IconButton } from '../../../ui/Button'
import { ColourGround } from '../../../ui/ColourGround'
import { EasyPlaceholder } from '../../../ui/EasyPlaceholder'
import { Facts } from '../../../ui/Facts'
import { readOn } from '../../../ui/focus'
import { Header } from '../../../ui/Header'
import { RetryIcon } from '../../../ui/icons'
import { Sheet } from '../../../ui/Sheet'
import { Words } from '../../../ui/Words'
import { closed } from '../frame/closed'
import { darkButtons, prizeSheets, whenReadInGame } from '../frame/gamePage'
import { PrizeGame, type Award } from '../frame/PrizeGame'
import { MissMemory, PlayMemory } from '../steps'
import { deal, MemoryGame_Get_Award, MemoryGame_Get_FunMode, type Card } from './board'
import css from './MemoryGame.module.css'
import { MemoryGameCard, nameOf } from './MemoryGameCard'
import { ranking, turnsOf } from './ranking'
import { ForThePrize } from './variables'

const Inputs = record({ GamingCampaignId: long(), IsFromDeepLink: boolean() })

/** Pairs to find: once a day for a prize, which fewer turns make better, and for practice as often as one likes. */
class MemoryGame extends PrizeGame<Of<typeof Inputs>> {
  /**
   * The two steps that can finish a game for the prize: Receive claims the first, EndPrizeGame the
   * second. LastAward asks about the same two, so another ending would have to be added there as
   * well.
   */
  override get Ends() {
    return [PlayMemory, MissMemory]
  }
  get Look() {
    return { ground: this.Theme.ground, disc: this.Theme.light, ink: '#1B2C42' }
  }
  get LogPage() {
    return 'MemoryGame'
  }
  get TermsPage() {
    return 'MemoryGameTermsConditions'
  }
  override get TermsLog() {
    return { ...super.TermsLog, Action: 'open' }
  }
  override get PrizeLog() {
    return 'BottomSheetPrizeMode'
  }

  /** Nothing while the phone doesn't know the campaign: it may be new. */
  CheckCanPlay = new Source<boolean | undefined>(this, undefined, () => this.ReadCanPlay())
  /**
   * Holds campaign codes as strings, which is why CampaignCode goes through String both where it
   * is looked up and where it is stored.
   */
  TrainingModeShown = new Source<string[]>(this, [], async () => (await DevicePreferences.read()).TrainingModeShown)
  /** What was won before comes before another game for the prize. */
  LastAward = new Source<unknown>(this, undefined, () => Promise.all([askEarlier(PlayMemory), askEarlier(MissMemory)]), {
    failsQuietly: true,
  })
  GetGamingCampaign = new Source(this, server.GetGamingCampaign.outputs(), () => server.GetGamingCampaign(this.inputs), {
    after: this.LastAward,
    then: () => this.GetGamingCampaignOnAfterFetch(),
  })
  GetAwards = new Source(this, [], async () => (await server.GetAwards(this.inputs)).GamingAward, {
    after: this.LastAward,
    then: awards => this.OnAfterFetch_GetAwards(awards),
  })
  /**
   * Only the words of the practice result depend on this, and Open_Result has a default record for
   * when none are found, so a failure needn't disturb the game.
   */
  GetFunMode = new Source(this, [], async () => (await server.GetFunMode(this.inputs)).FunModeList, { failsQuietly: true })
  /**
   * Read when asked for: OnClick_PlayAgain refreshes it whenever it opens the ranking.
   */
  Get_Ranking = new Source(this, server.Get_Ranking.outputs(), () => server.Get_Ranking(this.inputs), { onDemand: true })

  /**
   * Practice comes first, so the board dealt behind the opening popups doesn't count.
   * OnClick_PlayNow switches to the prize.
   */
  IsTrainingMode = true
  ShowPopupPlayPrize = false
  ShowPopupPlayTraining = false
  DontShowAgain = false
  IsFunModeOpen = false
  /** As far as is known. Who practises on the way does so without a network too. */
  IsRanked = true
  IsResultsOpen = false
  IsTryAgainOpen = false
  IsShuffleAsked = false
  FunMode = MemoryGame_FunModeRec()
  /**
   * Set by EndPrizeGame before it calls Play, because Award and Receive read the prize from here.
   */
  GamingAward_Result: Of<typeof GamingAwardRec> | undefined = undefined

  MGBoard: Card[] = []
  /** The places that lie face up: the turn's own one or two, and the pairs found. */
  Turned: number[] = []
  Found: number[] = []
  /** What the last tap has turned up, for those who don't see it. */
  News = ''
  /**
   * Counts turns of two cards, not single cards: eight pairs found without a mistake make 8.
   */
  Flips = 0
  Seconds = 0
  /**
   * This and #stopEnd start as functions that do nothing, so Shuffle can call them before any card
   * has been turned.
   */
  #turnBack = () => {}
  /**
   * Undefined means that no clock runs. Flip relies on that to start just one.
   */
  #stopClock: (() => void) | undefined
  #stopEnd = () => {}

  get Campaign() {
    return this.GetGamingCampaign.answer.GamingCampaign[0]
  }
  get Info() {
    return undefined
  }
  get Award() {
    return this.GamingAward_Result
  }
  /** It counts for the day on which it began, also when the campaign ends or another phone plays meanwhile: the back end has the last word. */
  get IsAtPrizeGame() {
    // Begins with the first complete turn, not the first card, and ends as soon as there is a
    // Result.
    return !this.IsTrainingMode && this.Flips > 0 && !this.Result
  }
  get HasPlays() {
    // Only a plain true counts, so an unknown campaign gives no play. The second half keeps a game
    // under way alive when a refresh answers false in the middle of it.
    return this.CheckCanPlay.answer === true || this.IsAtPrizeGame
  }
  get Theme() {
    // The Id picks the theme, so a campaign looks the same at each visit: Id 7 gives 7 % 3 = 1,
    // the second one. Until the campaign is there, 2 picks the third.
    return themes[Number(this.Campaign?.Id ?? 2) % themes.length]!
  }

  async ReadCanPlay() {
    const rows = (await CheckCanPlay_All_GamificationV2()).Out_CanPlayMemoryGame,
      { GamingCampaignId } = this.inputs
    // Without an id in the inputs the first row stands for the game. An id that no row has gives
    // undefined, which means unknown and not "already played".
    return (GamingCampaignId ? rows.find(row => row.GamingCampaignId === GamingCampaignId) : rows[0])?.CanPlay
  }

  async GetGamingCampaignOnAfterFetch() {
    if (!this.Campaign) return
    this.Paint()
    this.Shuffle()
    // Cards that are turned later show their pictures without a network too.
    for (const picture of this.GetGamingCampaign.answer.ImageList) new Image().src = picture
    // The phone's own data has come long before; after a failure it is asked again.
    await Promise.all([this.CheckCanPlay.refresh(), this.TrainingModeShown.refresh()])
    // Decided only after both refreshes, since the popup depends on their answers. The prize goes
    // before practice, and the practice popup needs a definite false: while it is unknown whether
    // one can play, neither opens.
    if (this.CanPlay) this.ShowPopupPlayPrize = true
    else
      this.ShowPopupPlayTraining =
        this.CheckCanPlay.answer === false && !this.TrainingModeShown.answer.includes(String(this.Campaign?.CampaignCode))
  }

  /** Whoever practises meanwhile goes on. */
  override PlayEnded() {
    return this.CheckCanPlay.refresh()
  }

  override async OnSyncComplete() {
    await super.OnSyncComplete()
    // The screen may have been left while the line above was waiting.
    if (!this.left) await this.CheckCanPlay.refresh()
  }

  /** The sheet shows its prize without waiting. */
  OnAfterFetch_GetAwards(awards: Award[]) {
    for (const { ImagePath } of awards) if (ImagePath) new Image().src = ImagePath
  }

  /** What it may win has to be there before: then a result counts without a network too. */
  async OnClick_PlayNow() {
    if (!this.GetAwards.isReady) await this.busy(() => this.GetAwards.refresh())
    // The mode changes before Shuffle, which reads it to choose between the kept turns and nought.
    // #GoOn comes after Shuffle, or the new deal would replace the cards that it brings back.
    this.IsTrainingMode = false
    this.ShowPopupPlayPrize = false
    this.Shuffle()
    this.#GoOn()
    // The heading changes its words with the mode, so it is looked up a tick later and not at
    // once.
    this.after(0, () => readOn(document.querySelector('main h2')))
    this.Log({ Functionality: 'CanPlayPopUp', Action: 'PrizeMode' })
  }

  /**
   * Can_Play only tells the log which popup was answered. Both are closed in either case.
   */
  OnClick_PractiseFirst(Can_Play: boolean) {
    this.IsTrainingMode = true
    this.ShowPopupPlayTraining = this.ShowPopupPlayPrize = false
    this.Log({ Functionality: Can_Play ? 'CanPlayPopUp' : 'CannotPlayPopUp', Action: 'FunMode' })
  }

  async OnChange_chbDontShowAgain() {
    this.DontShowAgain = !this.DontShowAgain
    this.Log({ Functionality: 'CannotPlayPopUp', Action: 'DontRemind', Value: this.DontShowAgain ? 'True' : 'False' })
    // Stores the code that GetGamingCampaignOnAfterFetch looks for at the next visit. The popup
    // then closes by itself, as its question has been answered.
    await ShowPopup_TrainingMode_SET(String(this.Campaign?.CampaignCode))
    this.ShowPopupPlayTraining = false
    this.IsTrainingMode = true
  }

  /** A new board. Its clock starts with the first card. */
  Shuffle() {
    // Whatever the old board still has pending stops first. Otherwise its timer could turn back
    // cards of the new board, its clock would run before the first tap, or its result would open
    // over a fresh deal.
    this.#turnBack()
    this.#StopClock()
    this.#stopEnd()
    // Without a play left, a new board can only be for practice. This has to come before goesOn,
    // which reads the mode.
    if (!this.CanPlay) this.IsTrainingMode = true
    this.MGBoard = deal(this.GetGamingCampaign.answer.ImageList)
    this.Turned = []
    this.Found = []
    this.News = ''
    // Turns and time outlive a new deal in a game for the prize: with 9 turns and 40 seconds kept
    // today, the new board starts at 9 and 40. Practice, or what was kept on another day, starts
    // at nought.
    const goesOn = !this.IsTrainingMode && ForThePrize.Day === today()
    this.Flips = goesOn ? ForThePrize.Flips : 0
    this.Seconds = goesOn ? ForThePrize.Seconds : 0
  }

  /** Whoever left a game for the prize finds its cards as they lay. */
  #GoOn() {
    const { Day, MGBoard, Turned, Found } = ForThePrize
    // EndPrizeGame empties the kept board, so a finished game isn't brought back and the fresh
    // deal stays.
    if (this.IsTrainingMode || Day !== today() || !MGBoard.length) return
    this.MGBoard = MGBoard
    this.Turned = Turned
    this.Found = Found
    // The game may have been left between its last pair and its result. Then all cards are already
    // found, no tap is possible any more, and the end has to be started from here.
    this.#EndIfFound()
  }

  #Keep() {
    // Flip moves a found pair to Found before it calls this, so two cards in Turned are a wrong
    // pair here. A single open card is kept as it lies.
    const { Flips, Seconds, MGBoard, Turned, Found } = this
    // A wrong pair has turned back by then.
    Object.assign(ForThePrize, { Day: today(), Flips, Seconds, MGBoard, Turned: Turned.length < 2 ? Turned : [], Found })
  }

  #EndIfFound() {
    // Both lists count cards: 16 cards are done when Found holds 16 places, that is 8 pairs.
    if (this.Found.length < this.MGBoard.length) return
    this.#StopClock()
    // The last pair stays in sight for 700 ms before the result covers it. The stop function is
    // kept so that Shuffle can call the result off.
    this.#stopEnd = this.after(700, this.Open_Result)
  }

  #StopClock() {
    this.#stopClock?.()
    this.#stopClock = undefined
  }

  /** In a game for the prize new cards cost the pairs found, and the turns still count: nobody loses them by a slip. */
  ShuffleOnClick() {
    // Practice, or a game without a complete turn, has nothing to lose and is dealt again at once.
    // Otherwise the question comes first, but not in the short wait after the last pair, when the
    // result is already on its way.
    if (this.IsTrainingMode || !this.Flips) this.RefreshOnClick()
    else this.IsShuffleAsked = this.Found.length < this.MGBoard.length
  }

  CloseShuffle() {
    this.IsShuffleAsked = false
  }

  RefreshOnClick() {
    this.IsShuffleAsked = false
    this.Shuffle()
    this.Log({ Functionality: 'Refresh', Action: 'FunMode' })
  }

  /** Who knows where to go on needn't wait until a wrong pair has turned back. */
  Flip(place: number) {
    // A card that already lies face up costs nothing, so a double tap can't count as a turn or
    // match a card with itself.
    if (this.Found.includes(place) || this.Turned.includes(place)) return
    // Clears the wrong pair first, so Turned never grows beyond two.
    if (this.Turned.length === 2) this.#turnBack()
    // Starts with the first card and is left alone by later ones. Seconds in which the page is
    // hidden don't count.
    this.#stopClock ??= this.every(1000, () => {
      if (!document.hidden) this.Seconds++
    })
    this.Turned = [...this.Turned, place]
    const [one, other] = this.Turned,
      card = this.MGBoard[place]!
    // Compared with undefined because place 0 is a valid second card, which a plain truth test
    // would miss. With cards of the same Id at places 3 and 0, one is 3, other is 0, and the pair
    // is found.
    const isFound = other !== undefined && this.MGBoard[one!]!.Id === card.Id
    this.News = nameOf({ place, card, isTurned: true, isFound })
    if (other !== undefined) this.Flips++
    if (isFound) {
      // Found and Turned change together, before #Keep, so a kept game never has a pair in both or
      // in neither.
      this.Found = [...this.Found, ...this.Turned]
      this.Turned = []
    }
    // Kept after every card and before the end is started, so a game left at any moment can go on
    // from its last tap.
    if (!this.IsTrainingMode) this.#Keep()
    if (isFound) this.#EndIfFound()
    else if (other !== undefined) {
      // A wrong pair lies open for 1100 ms, unless the next tap or a new deal turns it back
      // sooner.
      const stop = this.after(1100, () => this.#turnBack())
      // Stops its own timer, or a pair turned back early would later take the first card of the
      // next turn with it. Then it replaces itself with a function that does nothing, so another
      // call has no effect.
      this.#turnBack = () => {
        stop()
        this.#turnBack = () => {}
        this.Turned = []
        this.News = ''
      }
    }
  }

  async Open_Result() {
    // From here on only practice is left: a game for the prize never reaches the ranking.
    if (!this.IsTrainingMode) return this.EndPrizeGame()
    this.FunMode = MemoryGame_Get_FunMode(this.GetFunMode.answer) ?? MemoryGame_FunModeRec()
    // The popup opens before the server answers and expects the best. If the request fails,
    // IsRanked turns false and the text in the open popup changes to say so.
    this.IsFunModeOpen = this.IsRanked = true
    const result = { Plays: this.Flips, Time: this.Seconds, GamingCampaignId: this.inputs.GamingCampaignId }
    this.IsRanked = await server.CreateUpdateMemoryGame_Rank(result).then(
      () => true,
      () => false,
    )
  }

  async EndPrizeGame() {
    // If there is another one today, it begins at nought, also for whoever leaves now.
    Object.assign(ForThePrize, { Flips: 0, Seconds: 0, MGBoard: [] })
    // Fewer turns give the better award. Without a GamingAward the other two are needed: the
    // compensation, if there is one, and the record that stands for no prize.
    const { GamingAward, CompensationAward, NoReward } = MemoryGame_Get_Award(this.GetAwards.answer, this.Flips)
    if (GamingAward) {
      this.GamingAward_Result = GamingAward
      return this.Play()
    }
    // Stays on until the miss has been answered, and is taken off before anything opens.
    this.IsSpinning = true
    const missing = claim(MissMemory, {
      GamingCampaignId: this.Campaign!.Id,
      AwardGuid: CompensationAward?.Guid,
      NoAwardGuid: NoReward.Guid,
    })
    const outcome = await this.Await(missing)
    this.IsSpinning = false
    // Another try needs both a success and a campaign not yet played. Any other answer, or none,
    // shows the sheet without a prize, and no answer counts as not given.
    if (outcome?.Success && !outcome.AllreadyPlay) this.IsTryAgainOpen = true
    else await this.Show(NoReward, outcome?.Success ?? false)
  }

  Receive({ Title, Title_EN }: Award) {
    // Needs GamingAward_Result and the campaign, both of which are there by the time EndPrizeGame
    // calls Play.
    return claim(PlayMemory, { GamingCampaignId: this.Campaign!.Id, AwardGuid: this.GamingAward_Result!.Guid, Title, Title_EN })
  }
  /** The play is over before its prize is known. */
  async Turn() {}
  async DrawAgain() {}

  async SetPlayed() {
    // Falls back to the campaign's own Id when the screen was opened without one, just as
    // ReadCanPlay then takes the first row.
    const id = this.inputs.GamingCampaignId || (this.Campaign?.Id ?? 0)
    await keepSaved(() => SetCanPlay_LocalGamingCampaign(id, GamingCampaignType.memoryGame, false))
    // Asked again after the change is saved, since HasPlays goes by the answer held here and not
    // by what was stored.
    await this.CheckCanPlay.refresh()
  }

  override async Show(award: Award, isGiven: boolean) {
    super.Show(award, isGiven)
    // The next game for a prize is tomorrow’s.
    await this.SetPlayed()
    // Played on another phone.
    if (!isGiven) this.Shuffle()
  }

  /**
   * This game is over and counts no more: whether there is another one for the prize today, the phone knows by now. The sheet tells of the
   * prize until it is out of sight.
   */
  override BottomSheetClose() {
    super.BottomSheetClose()
    // All three steps wait 400 ms, and their order matters. With Result gone and Flips still above
    // 0, IsAtPrizeGame would be true again and the finished game would count as one under way, so
    // Flips goes to nought before the new deal.
    this.after(400, () => {
      this.Result = undefined
      this.Flips = 0
      this.RefreshOnClick()
    })
  }

  CloseFunMode() {
    this.IsFunModeOpen = false
    this.Log({ Functionality: 'BottomSheetFunMode', Action: 'close' })
    this.RefreshOnClick()
  }

  OnClick_PlayAgain_BottomSheet() {
    // The mode isn't touched: if there is still a play, the new board is for the prize again. Its
    // turns start at nought because EndPrizeGame has cleared the kept ones.
    this.IsTryAgainOpen = false
    this.Log({ Functionality: 'BottomSheetTryAgain', Action: 'close' })
    this.RefreshOnClick()
  }

  /** The results held so far stand there until the new ones come. */
  async OnClick_PlayAgain() {
    // Opens before the request, so the sheet is there at once. The two opening popups hide while
    // it is open and return afterwards, as their own flags stay set.
    this.IsResultsOpen = true
    this.Log({ Functionality: 'SeeResultsBottomSheet', Action: 'open' })
    await this.Get_Ranking.refresh()
  }

  BottomSheet_CloseResults() {
    this.IsResultsOpen = false
    this.Log({ Functionality: 'SeeResultsBottomSheet', Action: 'close' })
  }

  override async GoBack() {
    this.Log({ Action: 'go back' })
    await this.backTo(this.inputs.IsFromDeepLink ? 'HomePage' : 'NewGamingArea')
  }
}

/** A campaign has one of them. */
const themes = [
  { ground: '#43976A', light: '#DAEBB6', board: '#1F5E3B' },
  { ground: '#F0D272', light: '#F2D989', board: '#7A4B12' },
  { ground: '#6CACB5', light: '#A4D1CF', board: '#1B6675' },
]

/**
 * Without a campaign there is nothing to play, so a notice and a way to the other games take the
 * place of the cards.
 */
const board = (game: MemoryGame) =>
  game.Campaign ? (
    <ul class={css.cards} data-theme="light">
      {game.MGBoard.map((card, place) => {
        // Found cards stay face up for good, so they count as turned as well. Only an unmatched
        // pair can be wrong, because a match has left Turned by the time this is drawn.
        const isFound = game.Found.includes(place),
          isTurned = isFound || game.Turned.includes(place)
        return (
          <li key={place}>
            <MemoryGameCard
              place={place}
              card={card}
              cover={game.GetGamingCampaign.answer.ImageCover}
              isTurned={isTurned}
              isFound={isFound}
              isWrong={game.Turned.length === 2 && game.Turned.includes(place)}
              onClick={() => game.Flip(place)}
            />
          </li>
        )
      })}
    </ul>
  ) : (
    <p class={css.over}>
      {closed()}{' '}
      <Button look="plain" onClick={game.ToOtherGames}>
        {say('Ver os outros jogos', 'See the other games')}
      </Button>
    </p>
  )

/**
 * Sixteen blank cards in the same list style as the board, to hold its place while the campaign
 * loads.
 */
const skeleton = (
  <EasyPlaceholder>
    <ul class={css.cards}>
      {Array.from({ length: 16 }, (_, place) => (
        <li key={place}>
          <span class={css.card}>
            <span class={css.view} />
          </span>
        </li>
      ))}
    </ul>
  </EasyPlaceholder>
)

const mainButton = (game: MemoryGame) => {
  // While a result waits to be sent, this note takes the button's place, so no second game for the
  // prize is offered from here.
  if (game.Waiting)
    return <p class={css.kept}>{say('O resultado está guardado e segue sozinho.', 'Your result is safe, and will be sent by itself.')}</p>
  // For whoever chose to practise first: it goes away once the game for the prize begins, or when
  // there is no play left.
  return (
    game.Campaign &&
    game.IsTrainingMode &&
    game.CanPlay && (
      <Button look="gold" onClick={game.OnClick_PlayNow}>
        {say('Jogar pelo prémio', 'Play for the prize')}
      </Button>
    )
  )
}

/**
 * Closing a popup counts as an answer: the prize popup becomes practice, the practice result deals
 * a new board, and the question about shuffling keeps the game as it is.
 */
const popups = (game: MemoryGame) => (
  <>
    <Popup_3Sections
      isOpen={game.ShowPopupPlayPrize && !game.IsResultsOpen}
      title={say('Hoje joga por um prémio', 'Play for a prize today')}
      picture="/art/games/memory-start.svg"
      OnClose={() => game.OnClick_PractiseFirst(true)}
      footer={
        <>
          <Button onClick={game.OnClick_PlayNow}>{say('Jogar pelo prémio', 'Play for the prize')}</Button>
          <Button look="plain" onClick={() => game.OnClick_PractiseFirst(true)}>
            {say('Treinar primeiro', 'Practise first')}
          </Button>
        </>
      }>
      <p>
        {say(
          'Quanto menos jogadas, melhor o prémio. Quer aquecer primeiro?',
          'The fewer turns, the better the prize. Want to warm up first?',
        )}
      </p>
      <Facts
        facts={game.GetAwards.answer.map(
          ({ Title, Title_EN, MaxFlips, IsNoReward }) =>
            !IsNoReward && [say(`Até ${MaxFlips}`, `Up to ${MaxFlips}`), <Words pt={Title} en={Title_EN} />],
        )}
      />
    </Popup_3Sections>
    <Popup_3Sections
      isOpen={game.ShowPopupPlayTraining && !game.IsResultsOpen}
      title={say('Hoje já jogou pelo prémio', 'You’ve played for today’s prize')}
      picture="/art/games/memory-start.svg"
      OnClose={() => game.OnClick_PractiseFirst(false)}
      footer={
        <>
          <Button onClick={() => game.OnClick_PractiseFirst(false)}>{say('Treinar', 'Practise')}</Button>
          <DontShowAgain isOn={game.DontShowAgain} onClick={game.OnChange_chbDontShowAgain} />
        </>
      }>
      <p>
        {game.IsLastDay
          ? say('Pode treinar à vontade.', 'Practise as much as you like.')
          : say(
              'Treine à vontade, e volte amanhã para jogar a valer.',
              'Practise as much as you like, and come back tomorrow for a game that counts.',
            )}
      </p>
    </Popup_3Sections>
    <Popup_3Sections
      isOpen={game.IsFunModeOpen}
      title={say(game.FunMode.Title, game.FunMode.Title_EN)}
      picture="/art/games/memory-start.svg"
      OnClose={game.CloseFunMode}
      footer={
        <>
          <Button onClick={game.CloseFunMode}>{say('Jogar outra vez', 'Play again')}</Button>
          <Button look="plain" onClick={game.OnClick_PlayAgain}>
            {say('Ver classificação', 'See the ranking')}
          </Button>
        </>
      }>
      <p>
        <b>
          {turnsOf(game.Flips)}, {formatLength(game.Seconds)}
        </b>
        <br />
        {game.IsRanked
          ? say(game.FunMode.Description, game.FunMode.Description_EN)
          : say('Não chegou resposta: este jogo não entrou na classificação.', 'No answer came, so this game isn’t in the ranking.')}
      </p>
    </Popup_3Sections>
    <Popup_3Sections
      isOpen={game.IsShuffleAsked}
      title={say('Baralhar de novo?', 'Shuffle again?')}
      picture="/art/games/memory-start.svg"
      OnClose={game.CloseShuffle}
      footer={
        <>
          <Button onClick={game.CloseShuffle}>{say('Continuar a jogar', 'Keep playing')}</Button>
          <Button look="plain" onClick={game.RefreshOnClick}>
            {say('Baralhar', 'Shuffle')}
          </Button>
        </>
      }>
      <p>
        {say(
          'As cartas voltam todas a ficar por virar, mas as jogadas feitas contam.',
          'All cards will be face down again, but your turns still count.',
        )}
      </p>
    </Popup_3Sections>
    <Popup_3Sections
      isOpen={game.IsTryAgainOpen}
      title={say('Foi por pouco!', 'So close!')}
      picture="/art/games/memory-start.svg"
      OnClose={game.OnClick_PlayAgain_BottomSheet}
      footer={<Button onClick={game.OnClick_PlayAgain_BottomSheet}>{say('Tentar outra vez', 'Try again')}</Button>}>
      <p>
        {say(
          'Foram jogadas a mais para um prémio, mas tem outra tentativa.',
          'That was too many turns for a prize, but you have another try.',
        )}
      </p>
    </Popup_3Sections>
    <Sheet isOpen={game.IsResultsOpen} title={say('Classificação', 'Ranking')} OnClose={game.BottomSheet_CloseResults}>
      {game.IsResultsOpen && ranking(game.Get_Ranking)}
    </Sheet>
    {prizeSheets(game)}
  </>
)

export default screen(Inputs, MemoryGame, game => {
  // The dark buttons below depend on the exact value of the second theme's ground. Whoever changes
  // that colour in themes has to change it in the comparison too, or the buttons lose their dark
  // look.
  const { ground, light, board: dark } = game.Theme
  return (
    <Layout OnSyncComplete={game.OnSyncComplete}>
      <NavigationLog Page="MemoryGame" />
      <ColourGround
        class={css.page}
        style={{ '--ground': ground, '--light': light, '--board': dark, '--ink': '#1B2C42', ...(ground === '#F0D272' && darkButtons) }}>
        <Header title={say('Jogo da Memória', 'Memory game')} start={<MenuIconBack LogAction="" BackEvent={game.GoBack} />} />
        <img class={css.flags} src="/art/games/memory-flags.svg" alt="" />
        <div class={css.tally}>
          <p>
            <b>{game.Flips}</b> {game.Flips === 1 ? say('jogada', 'turn') : say('jogadas', 'turns')}
          </p>
          <IconButton label={say('Baralhar de novo', 'Shuffle again')} onClick={game.ShuffleOnClick}>
            <RetryIcon />
          </IconButton>
          <p>
            <b>{formatLength(game.Seconds)}</b> {say('tempo', 'time')}
          </p>
        </div>
        <section class={css.board}>
          <h2>{game.IsTrainingMode ? say('Treino', 'Practice') : say('A valer', 'For the prize')}</h2>
          <p class="spoken" role="status">
            {game.News}
          </p>
          {whenReadInGame(game.GetGamingCampaign, skeleton, () => board(game))}
        </section>
        <div class={css.links}>
          {mainButton(game)}
          <Button look="plain" onClick={game.OnClick_PlayAgain}>
            {say('Ver classificação', 'See the ranking')}
          </Button>
          <Button look="plain" disabled={!game.Campaign} onClick={game.GoToTermsConditions}>
            {say('Termos e condições', 'Terms and conditions')}
          </Button>
        </div>
      </ColourGround>
      {popups(game)}
    </Layout>
  )
})
