import { OpenStep } from '../../../app/steps/openStep'
import { askEarlier } from '../../../app/steps/once'
import { ChangeStatusBarByHex } from '../../../app/theme'
import { Get_Snake_Ending_PopUp_Points, Snake_Arena, type ArenaCalls } from '../../../contracts/endpoints/snake'
import { logOf } from '../../../logging/usageLog'
import { isOnline } from '../../../platform/network'
import { boolean, type Long, long, type Of, record, say, Screen, Source } from '../../../runtime'
import { showNotice, SnackBar } from '../../../services/messages'
import { celebrate } from '../../../ui/celebrate'
import { catchOf } from '../steps'
import { arenaSize, Engine, phoneSize } from './engine'
import { cell, Painter, sprite } from './painter'
import { SnakeVariables } from './variables'

const Log = logOf('Snake')

export const Inputs = record({ GamingCampaignId: long(), IsFromDeepLink: boolean(), IsFromHomepage: boolean(), IsFromMore: boolean() })

export const waiting = () =>
  say('Os pontos estão guardados e juntam-se sozinhos aos seus.', 'Your points are safe, and will be added to the others by themselves.')

/** Milliseconds a step. */
const pace = 150

/** Where the snake is played. How it is turned is the matter of the two arenas. */
export abstract class Arena extends Screen<Of<typeof Inputs>> {
  override get flow() {
    return 'UI_Snake'
  }
  abstract get Server(): ArenaCalls
  abstract get IsSwipe(): boolean
  /** What stands between the pictures and the countdown. */
  abstract CheckIfSnakeImageIsLoaded(): unknown

  /** The points of an earlier game are added first. */
  LastPoints = new Source<unknown>(this, undefined, () => askEarlier(catchOf(this.Server)), { failsQuietly: true })
  GetSnakeTimeFrameSymbolsBySnakeCampaignId = new Source(
    this,
    [],
    async () => (await this.Server.GetSnakeTimeFrameSymbolsBySnakeCampaignId()).List,
    { after: this.LastPoints, then: () => this.GetCurrentSnakeCampaignOnAfterFetch() },
  )
  GetCurrentSnakeCampaign = new Source(this, Snake_Arena.GetCurrentSnakeCampaign.outputs(), () => this.Server.GetCurrentSnakeCampaign(), {
    after: this.LastPoints,
    then: () => this.GetCurrentSnakeCampaignOnAfterFetch(),
  })
  EndingWords = new Source(this, '', async () => (await Get_Snake_Ending_PopUp_Points()).SnakeEndingPopUpPoints, { failsQuietly: true })

  PhoneSize = phoneSize(innerWidth, innerHeight)
  /** The digit of the countdown; 0 when there is none. */
  Count = 0
  IsIntroOpen = false
  IsGameFinished = false
  ShowPopupArenaFinal = false
  /** Caught in this game, each fruit's worth times the level. */
  Earned = 0
  Caught = 0
  /** Those of games whose answer hasn't come. They are added by themselves, once there is a network. */
  Waiting = 0
  /** Why they won't be. */
  Refusal = ''
  /** The app was away: the snake waits until somebody steers again. */
  IsResting = false
  /** They lie on the phone from the first fruit on. */
  #catch: OpenStep | undefined = undefined
  /** How much each fruit counts in this game. */
  Factor = 1
  /** As they were when this visit began. */
  #oldPoints: Long = 0

  #canvas!: HTMLCanvasElement
  #painter!: Painter
  #game!: Engine
  #frame = 0
  #isPlaying = false
  #before = 0
  #movedelay = 0
  #stopCount = () => {}

  get HasFailed() {
    return [this.GetSnakeTimeFrameSymbolsBySnakeCampaignId, this.GetCurrentSnakeCampaign].some(
      ({ status, isReady }) => status === 'failed' && !isReady,
    )
  }
  get Size() {
    return arenaSize(this.PhoneSize, this.IsSwipe)
  }
  get Multiplier() {
    return Math.max(1, this.GetCurrentSnakeCampaign.answer.User_Multiplier)
  }
  get Points() {
    return this.GetCurrentSnakeCampaign.answer.Points + this.Waiting + (this.IsGameFinished ? 0 : this.Earned)
  }

  Attach(canvas: HTMLCanvasElement | null) {
    if (canvas) this.#canvas = canvas
  }

  OnReady() {
    ChangeStatusBarByHex('#367417', true)
    this.on(document, 'keydown', this.handleKeyDown)
    this.on(document, 'visibilitychange', this.Rest)
    this.untilLeft(() => cancelAnimationFrame(this.#frame))
    Log({ Functionality: 'Gaming Arena', ActionType: 'screenView' })
  }

  /** Begins once both answers are there. Every picture is there before the countdown, or is done without. */
  async GetCurrentSnakeCampaignOnAfterFetch() {
    if (this.#game || !this.GetSnakeTimeFrameSymbolsBySnakeCampaignId.isReady || !this.GetCurrentSnakeCampaign.isReady) return
    const { SnakeSymbol, SnakePath, Points } = this.GetCurrentSnakeCampaign.answer,
      [width, height] = this.Size
    this.#oldPoints = Points
    const worth = this.GetSnakeTimeFrameSymbolsBySnakeCampaignId.answer
    const fruits = SnakeSymbol.map(({ SymbolUrl, SymbolProbabibility }) => ({
      probability: SymbolProbabibility,
      tokens: worth.find(row => row.SymbolImagePath === SymbolUrl)?.Tokens ?? 1,
    }))
    this.#game = new Engine(width / cell, height / cell, fruits.length ? fruits : [{ probability: 1, tokens: 1 }])
    const painter = (this.#painter = new Painter(this.#canvas, width, height))
    const addresses = [SnakePath, ...SnakeSymbol.map(symbol => symbol.SymbolUrl)]
    let loadcount = 0
    const load = async (address: string) => {
      const picture = await sprite(address)
      painter.loading(
        ++loadcount,
        addresses.length,
        say(`A carregar ${loadcount} de ${addresses.length} imagens`, `Loading ${loadcount} of ${addresses.length} pictures`),
      )
      return picture
    }
    ;[painter.head, ...painter.fruits] = await Promise.all(addresses.map(load))
    if (this.left) return
    this.#game.newGame()
    painter.render(this.#game, 1)
    if (SnakeVariables.Snake_DontShowAgainPopup) await this.CheckIfSnakeImageIsLoaded()
    else this.IsIntroOpen = true
  }

  PopupDontShowAgain_OnClick(DontShowAnymore: boolean) {
    SnakeVariables.Snake_DontShowAgainPopup = DontShowAnymore
  }

  async CloseIntro() {
    this.IsIntroOpen = false
    await this.CheckIfSnakeImageIsLoaded()
  }

  /** With a countdown, or at once. */
  CountDown_JS(IsStart: boolean) {
    this.#stopCount()
    this.IsGameFinished = this.ShowPopupArenaFinal = this.IsResting = false
    this.Earned = this.Caught = 0
    this.Refusal = ''
    this.Factor = this.Multiplier
    this.#game.newGame()
    this.#painter.render(this.#game, 1)
    if (!IsStart) return this.Start()
    this.Count = 3
    let ticks = 0
    this.#stopCount = this.every(750, () => {
      ticks++
      if (ticks > 1) this.Count--
      if (ticks < 4) return
      this.#stopCount()
      this.Start()
    })
  }

  Start() {
    this.Count = 0
    this.#isPlaying = true
    // The countdown may have ended while the app was away.
    this.IsResting = document.hidden
    this.#Run()
  }

  #Run() {
    this.#movedelay = this.#before = 0
    cancelAnimationFrame(this.#frame)
    if (!this.IsResting) this.#frame = requestAnimationFrame(this.main)
  }

  /** A call comes in, or another app: nobody is there to steer. */
  Rest() {
    if (document.hidden && this.#isPlaying) this.IsResting = true
  }

  /** One display frame. */
  main(now: number) {
    if (this.IsResting) return
    const game = this.#game
    this.#movedelay += this.#before ? Math.min(now - this.#before, pace) : 0
    this.#before = now
    if (this.#movedelay >= pace) {
      this.#movedelay -= pace
      this.Step()
    }
    this.#painter.render(game, game.isdead ? 1 : this.#movedelay / pace)
    if (!game.isdead) this.#frame = requestAnimationFrame(this.main)
  }

  Step() {
    const game = this.#game
    game.move()
    if (game.SnakeSize !== this.Caught) {
      this.Caught = game.SnakeSize
      this.Earned = game.tokens * this.Factor
      void this.KeepCatch()
    }
    if (!game.isdead) return
    this.#isPlaying = false
    void this.run(this.GameOver)
  }

  KeepCatch() {
    const caught = {
      Points: this.Earned,
      Campaign: this.GetCurrentSnakeCampaign.answer.CampaignName,
      GamingCampaignId: this.inputs.GamingCampaignId,
    }
    this.#catch ??= new OpenStep(catchOf(this.Server), caught)
    return this.#catch.hold(caught)
  }

  Turn(direction: number) {
    if (!this.#isPlaying) return
    if (this.IsResting) {
      this.IsResting = false
      this.#Run()
    }
    this.#game.turn(direction)
  }

  handleKeyDown(key: KeyboardEvent) {
    const direction = ['ArrowUp', 'ArrowRight', 'ArrowDown', 'ArrowLeft'].indexOf(key.key)
    if (direction < 0) return
    key.preventDefault()
    this.Turn(direction)
  }

  async GameOver() {
    this.IsGameFinished = true
    // A finger that was about to turn still taps where the keys are, and would close the pop-up unread.
    const calm = this.pause(600)
    await this.SavePoints()
    await calm
    this.ShowPopupArenaFinal = true
    if (this.Earned && !this.Waiting && !this.Refusal) void celebrate()
  }

  /** One game's points count once. Nobody waits long for it. */
  async SavePoints() {
    const saving = this.#catch
    if (!saving) return
    const { Earned } = this
    this.#catch = undefined
    this.Waiting += Earned
    void saving.send()
    const added = saving.seen().then(({ outcome }) => this.PointsAdded(Earned, outcome))
    if (isOnline()) await this.busy(() => Promise.race([added, this.pause(3000)]))
  }

  PointsAdded(Earned: number, outcome?: { IsSuccess: boolean; ErrorMessage: string }) {
    const { GetCurrentSnakeCampaign: campaign } = this
    this.Waiting -= Earned
    this.Refusal = outcome?.ErrorMessage ?? ''
    if (outcome?.IsSuccess) campaign.answer = { ...campaign.answer, Points: campaign.answer.Points + Earned }
    // They may have reached a level, which counts from the next game on.
    void campaign.refresh().catch(() => {})
  }

  NextOnClick() {
    this.CountDown_JS(true)
    Log({ Functionality: 'Gaming Arena', Action: 'play again' })
  }

  PlayAgainOnClick() {
    this.CountDown_JS(false)
    Log({ Functionality: 'Gaming Arena', Action: 'play again' })
  }

  AndroidBackSingleTap() {
    if (this.IsGameFinished) return this.OnBack()
    SnackBar(say('Toque novamente para voltar atrás', 'Tap again to go back'), 1500)
  }

  AndroidBackDoubleTap() {
    return this.OnBack()
  }

  /** What was caught isn't lost to whoever leaves halfway. */
  async OnBack() {
    cancelAnimationFrame(this.#frame)
    this.#stopCount()
    this.#isPlaying = false
    this.IsGameFinished = true
    await this.SavePoints()
    const news = this.Waiting ? waiting() : this.Refusal
    if (news && !this.ShowPopupArenaFinal) showNotice({ Message: news, TimeElapsed: 6000, isKept: true })
    await this.backTo('Snake', { ...this.inputs, OldPoints: this.#oldPoints })
  }
}
