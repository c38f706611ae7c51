import type { OpenStep } from '../../../app/steps/openStep'
import { seeCoupon, type WonCoupon } from '../../../app/wonCoupon'
import type { GamingAwardWinnerRec } from '../../../contracts/records/games'
import type { Of } from '../../../runtime'
import { SnackBar } from '../../../services/messages'
import { celebrate } from '../../../ui/celebrate'
import { noLongerCounts } from '../steps'
import { GameScreen } from './GameScreen'

export type Award = Of<typeof GamingAwardWinnerRec>

/** What was won goes by it later. Editors name a turn without a prize too ("Sem prémio"), and not every prize. */
function nameOf({ IsNoReward, Title, Title_EN }: Award) {
  if (IsNoReward) return { Title: '', Title_EN: '' }
  return Title ? { Title, Title_EN } : { Title: 'Um prémio', Title_EN: 'A prize' }
}

/**
 * A game whose outcome is drawn before it is played. The game itself only shows how it comes about: it says what was drawn
 * (`Award`), how that is received (`Receive`, with `claim`) and how it moves (`Turn`). Who may play, the age, what
 * happens without an answer and the sheet with the prize are the same for all.
 */
export abstract class PrizeGame<I = {}> extends GameScreen<I> {
  /** What is drawn for the next play; nothing until it has come. */
  abstract get Award(): Award | undefined
  /** As far as is known: the back end has the last word. */
  abstract get HasPlays(): boolean
  abstract Receive(award: Award): OpenStep<any, { Success: boolean } & WonCoupon>
  /** Resolves when it stands on the award. */
  abstract Turn(award: Award): Promise<unknown>
  /** Another draw, after one that gives another turn. */
  abstract DrawAgain(): Promise<unknown>
  /** The prize's sheet, in the log. */
  get PrizeLog() {
    return 'PrizeAwardedBottomSheet'
  }

  /** What the last turn came to rest on. */
  Result: Award | undefined = undefined
  Coupon: WonCoupon = { CouponId: '', InsigniaId: 0 }
  IsOpenBottomSheet = false
  /** From the moment the prize is given until its sheet is closed. */
  IsWinning = false
  /** How long the end of the game is seen before the sheet covers it. */
  get Moment() {
    return 0
  }

  get CanPlay() {
    return this.HasPlays && !this.Waiting && (!this.Result || this.Result.IsSpinAgain)
  }
  override get IsOver() {
    return !this.CanPlay && !this.IsSpinning && !this.IsUnclaimed && !this.IsWinning && !this.IsOpenBottomSheet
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
      const receiving = Award.IsSpinAgain ? undefined : this.Receive({ ...Award, ...nameOf(Award) })
      await this.Turn(Award)
      // A moment to see it.
      await this.pause(700)
      if (receiving) {
        const outcome = await this.Await(receiving, Award)
        if (outcome) this.Coupon = outcome
        return this.Show(Award, outcome?.Success ?? false)
      }
      this.Result = Award
      await this.DrawAgain()
    } finally {
      this.IsSpinning = false
    }
  }

  /** The outcome has mostly come by now. Where it hasn't, the play is over all the same, and whoever stays sees it when it comes. */
  async Await<O>(receiving: OpenStep<any, O>, award?: Award) {
    if (!receiving.end) await this.busy(() => Promise.race([receiving.ended, this.pause(1500)]))
    // Where it has come, the game stands as it is until the prize is shown: nothing says meanwhile that today's turn is over.
    if (!receiving.end) {
      this.Result = award
      this.IsSpinning = false
    }
    return (await receiving.seen()).outcome
  }

  /** No prize is shown that wasn't given. */
  Show(award: Award, isGiven: boolean) {
    this.Result = award
    if (isGiven) this.BottomSheetOpenReward()
    else SnackBar(noLongerCounts(), 6000)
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
    // It may have stood there over night.
    this.run(this.TurnToNewDay)
  }

  SeeCoupon() {
    return this.busy(() => seeCoupon(this.Coupon))
  }
}
