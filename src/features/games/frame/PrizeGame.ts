import type { GamingAwardWinnerRec } from '../../../contracts/records/games'
import { CommunicationError, DoneBefore, NotConfirmed, type Of, say } from '../../../runtime'
import { SnackBar } from '../../../services/messages'
import { TriggerOfflineDataSync } from '../../../sync/run'
import { celebrate } from '../../../ui/celebrate'
import { GameScreen } from './GameScreen'

export type Award = Of<typeof GamingAwardWinnerRec>

/** Tells of a play whose end nobody has seen. */
export const tellLate = () =>
  SnackBar(
    say(
      'A última jogada ficou feita. Se ganhou, o prémio está nos seus cupões.',
      'Your last turn went through. If you won, the prize is in your coupons.',
    ),
    6000,
  )

/**
 * A game whose outcome is drawn before it is played. The game itself only shows how it comes about: it says what was drawn
 * (`Award`), how that is received (`Receive`, with `once`) and how it moves (`Turn`). Who may play, the age, what
 * happens when the answer is lost and the sheet with the prize are the same for all.
 */
export abstract class PrizeGame<I = {}> extends GameScreen<I> {
  /** What is drawn for the next play; nothing until it has come. */
  abstract get Award(): Award | undefined
  /** As far as is known: the back end has the last word. */
  abstract get HasPlays(): boolean
  abstract Receive(): Promise<{ Success: boolean }>
  /** Resolves when it stands on the award. */
  abstract Turn(award: Award): Promise<unknown>
  /** Another draw, after one that gives another turn. */
  abstract DrawAgain(): Promise<unknown>
  /** The prize's sheet, in the log. */
  get PrizeLog() {
    return 'PrizeAwardedBottomSheet'
  }

  IsSpinning = false
  /** What the last turn came to rest on. */
  Result: Award | undefined = undefined
  /** The play is over, but nobody knows yet whether the prize has arrived. It can be asked for again. */
  IsUnclaimed = false
  IsOpenBottomSheet = false
  /** From the moment the prize is given until its sheet is closed. */
  IsWinning = false
  /** How long the end of the game is seen before the sheet covers it. */
  get Moment() {
    return 0
  }

  get CanPlay() {
    return this.HasPlays && (!this.Result || this.Result.IsSpinAgain)
  }
  get IsPlayButtonBlocked() {
    return !this.CanPlay || !this.Award || !this.IsOfAge || this.IsSpinning
  }
  get HasPrize() {
    return this.Result !== undefined && !this.Result.IsSpinAgain && !this.Result.IsNoReward
  }

  /** The prize is received while the game still moves: whoever leaves has it all the same. */
  async Play() {
    const { Award } = this
    if (this.IsPlayButtonBlocked || !Award) return
    this.IsSpinning = true
    try {
      const receiving = Award.IsSpinAgain ? undefined : this.Claim()
      receiving?.catch(() => {}) // it is heard below
      await this.Turn(Award)
      // A moment to see it. For whoever has left, nothing follows.
      await new Promise<void>(done => this.after(700, done))
      if (receiving) await this.busy(async () => this.Show(Award, await receiving))
      else {
        this.Result = Award
        await this.DrawAgain()
      }
    } finally {
      this.IsSpinning = false
    }
  }

  /** Whether it was given; nothing when the answer is lost. */
  async Claim(): Promise<boolean | undefined> {
    try {
      const { Success } = await this.Receive()
      if (this.left && Success) {
        TriggerOfflineDataSync('Vouchers')
        tellLate()
      }
      return Success
    } catch (error) {
      if (error instanceof DoneBefore) return this.Claim()
      if (!(error instanceof CommunicationError || error instanceof NotConfirmed)) throw error
    }
  }

  ClaimAgain() {
    return this.busy(async () => {
      if (this.Result) this.Show(this.Result, await this.Claim())
    })
  }

  /** No prize is shown that wasn't given. */
  Show(award: Award, isGiven: boolean | undefined) {
    this.Result = award
    this.IsUnclaimed = isGiven === undefined && !award.IsNoReward
    if (isGiven) {
      TriggerOfflineDataSync('Vouchers')
      this.BottomSheetOpenReward()
    } else if (isGiven === false)
      SnackBar(say('Esta jogada já não conta. Veja os seus cupões.', 'This turn no longer counts. See your coupons.'), 6000)
  }

  /** Confetti falls on the game itself, and the sheet comes after it. */
  BottomSheetOpenReward() {
    this.IsWinning = this.HasPrize
    if (this.HasPrize) void celebrate()
    this.after(this.Moment, async () => {
      this.IsOpenBottomSheet = true
      this.LogReward()
    })
  }

  LogReward(): void {
    this.Log({ Functionality: this.PrizeLog, Value: this.Result?.Title, ActionType: 'screenView' })
  }

  BottomSheetClose() {
    this.IsOpenBottomSheet = this.IsWinning = false
    this.Log({ Functionality: this.PrizeLog, Action: 'close' })
  }
}
