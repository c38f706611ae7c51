import { originOf } from '../../../app/destinations'
import { follow, openOne } from '../../../app/steps/once'
import type { Step } from '../../../app/steps/step'
import { ChangeStatusBarByHex } from '../../../app/theme'
import type { GamingCampaignRec, GamingInAppsRec } from '../../../contracts/records/games'
import { SendNavigationLog, type Navigation } from '../../../logging/usageLog'
import { boolean, CommunicationError, type Of, Screen, type ScreenName, screenInView, today } from '../../../runtime'
import { isTextLight, type Look } from './look'

/** Where a game was opened from. */
export const origin = { IsFromGamingArea: boolean(), IsFromDeepLink: boolean(), IsFromHomePage: boolean() }
export interface Origin {
  IsFromGamingArea?: boolean
  IsFromDeepLink?: boolean
  IsFromHomePage?: boolean
}

/** The way back leads there; without any of them to the menu. */
export const backFrom = (inputs: Origin) => (inputs.IsFromGamingArea ? 'NewGamingArea' : (originOf(inputs) ?? 'More'))

/** What every screen of a game has: its colour, its campaign with what it tells and its terms, and the way back. */
export abstract class GameScreen<I = {}> extends Screen<I> {
  override get flow() {
    return 'UI_Gamification'
  }

  abstract get Look(): Look
  /** The game's name in the log. */
  abstract get LogPage(): string
  /** Which of its screens this is, in the log. */
  get LogFunctionality() {
    return ''
  }
  /** Of the terms, in the log; empty where there are none. */
  abstract get TermsPage(): string
  /** Nothing until it has come. */
  abstract get Campaign(): Of<typeof GamingCampaignRec> | undefined
  /** The brand of the week, or how it is played. */
  abstract get Info(): Of<typeof GamingInAppsRec> | undefined
  /** The sheet that tells it, in the log. */
  get InfoLog() {
    return 'InstructionsBottomSheet'
  }

  IsInfoOpen = false
  ShowAgeVerificationPopup = false
  IsOver18 = false

  get IsOfAge() {
    return this.Campaign !== undefined && (!this.Campaign.IsValidateAge || this.IsOver18)
  }

  /** The steps that end its play. */
  get Ends(): Step[] {
    return []
  }
  /** From the tap until it is clear how the play has ended, or that it takes longer. */
  IsSpinning = false
  /** A play of this visit or an earlier one is over, and its end on its way. It comes by itself, also to whoever leaves. */
  get Waiting() {
    return this.IsSpinning ? undefined : this.Ends.map(step => openOne(step)).find(one => one)
  }
  /** A prize comes with it. */
  get IsUnclaimed() {
    return Boolean(this.Waiting?.sent.Title)
  }

  readonly #day = today()
  /** Nothing is left to play today, and nothing under way. */
  get IsOver() {
    return false
  }
  /** Where the game begins. */
  get Start(): ScreenName {
    return screenInView()!
  }

  OnReady() {
    this.Paint()
    this.onBack(this.GoBack)
    follow(this, this.Ends, this.PlayEnded)
  }

  /** What can't be read while a prize is on its way needs no other word. */
  OnError(error: unknown) {
    if (!this.Waiting || !(error instanceof CommunicationError)) throw error
  }

  /** One of an earlier visit. */
  PlayEnded(): unknown {
    return this.readSources()
  }

  /** Who finds the game still open on the next day finds that day's. */
  async TurnToNewDay() {
    if (this.IsOver && this.#day !== today()) await this.backTo(this.Start, this.inputs as {}, 'None')
  }

  /** The phone knows by now who may play. */
  OnSyncComplete() {
    return this.TurnToNewDay()
  }

  /** The phone's own bar takes the colour too. */
  Paint() {
    ChangeStatusBarByHex(this.Look.ground, isTextLight(this.Look))
  }

  Log(log: Partial<Navigation>) {
    SendNavigationLog({ Page: this.LogPage, ...log })
  }

  /** There is no turn after today's. */
  get IsLastDay() {
    return this.Campaign?.EndDate === today()
  }

  ToOtherGames() {
    return this.backTo('NewGamingArea')
  }

  /** The step after the campaign has come. */
  AskAge() {
    this.ShowAgeVerificationPopup = this.Campaign?.IsValidateAge === true && !this.IsOver18
  }

  ConfirmAgeOnClick(ConfirmedOver18: boolean) {
    this.IsOver18 = ConfirmedOver18
    if (!ConfirmedOver18) return this.backTo()
    this.ShowAgeVerificationPopup = false
    this.Log({ Action: 'ConfirmsAge' })
  }

  BottomSheetOpen_InApp() {
    if (!this.Campaign) return
    this.IsInfoOpen = true
    this.Log({ Functionality: this.InfoLog, ActionType: 'screenView' })
  }

  BottomSheetClose_InApp() {
    this.IsInfoOpen = false
    this.Log({ Functionality: this.InfoLog, Action: 'close' })
  }

  /** Whoever asks for the terms, in the log. */
  get TermsLog(): Partial<Navigation> {
    return { Functionality: 'Terms&Conditions' }
  }

  async GoToTermsConditions() {
    this.Log(this.TermsLog)
    await this.go('GamingTermsConditions', { PageName: this.TermsPage, Html: this.Campaign?.TermsConditionsText })
  }

  /** The header's icon and the back key alike. */
  GoBack(): unknown {
    return this.backTo()
  }
}
