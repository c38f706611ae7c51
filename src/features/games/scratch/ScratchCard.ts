import { claim, askEarlier } from '../../../app/steps/once'
import type { ScratchCardCalls } from '../../../contracts/endpoints/scratch'
import { GamingAwardsGetRec, GamingCampaignRec, GamingCampaignScreensRec, GamingInAppsRec } from '../../../contracts/records/games'
import { CommunicationError, type Long, Source } from '../../../runtime'
import { CheckCanPlay_All_GamificationV2 } from '../../../services/gaming'
import { PrizeGame, type Award } from '../frame/PrizeGame'
import { playOf } from '../steps'

const nothingYet = {
  GamingAwards: GamingAwardsGetRec(),
  GamingCampaign: GamingCampaignRec(),
  GamingInAppInfo: GamingInAppsRec(),
  HasOngoingCampaign: true,
  UserCanPlay: undefined,
  Out_ScreenGamePlay: GamingCampaignScreensRec(),
}

/** A card with a cover to scratch off. The third scratch plays: the drawn award stands there whole, and is received. */
export abstract class ScratchCard<I = {}> extends PrizeGame<I> {
  abstract get Server(): ScratchCardCalls

  override get Ends() {
    return [playOf(this.Server)]
  }

  /** Its campaign, where it has none of its own. */
  get Id(): Long {
    return 0
  }

  /** What the phone knows, until the back end has answered: this campaign's row, or any where the card names none. */
  CheckCanPlay = new Source(this, true, async () =>
    (await CheckCanPlay_All_GamificationV2()).Out_CanPlayScratch.some(row => row.CanPlay && (!this.Id || row.GamingCampaignId === this.Id)),
  )
  /** What was won before comes before another draw. */
  LastAward = new Source<unknown>(this, undefined, () => askEarlier(playOf(this.Server)))
  GetCampaignInfoAndWinnerAward = new Source(this, nothingYet, () => this.Draw(), {
    after: this.LastAward,
    then: () => this.AfterFetch_GetCampaignInfo(),
  })

  ScratchNumber = 0
  /** What lay below the cover is the cardholder's. */
  IsGiven = false

  get Campaign() {
    return this.GetCampaignInfoAndWinnerAward.isReady ? this.GetCampaignInfoAndWinnerAward.answer.GamingCampaign : undefined
  }
  get Info() {
    return this.Campaign && this.GetCampaignInfoAndWinnerAward.answer.GamingInAppInfo
  }
  get Award() {
    return this.GetCampaignInfoAndWinnerAward.answer.GamingAwards.GamingAwardWinner
  }
  get HasPlays() {
    const { isReady, answer } = this.GetCampaignInfoAndWinnerAward
    const { HasOngoingCampaign, UserCanPlay = isReady ? this.Award !== undefined : this.CheckCanPlay.answer } = answer
    return HasOngoingCampaign && UserCanPlay
  }
  get HasFailed() {
    return [this.LastAward, this.GetCampaignInfoAndWinnerAward].some(({ status }) => status === 'failed')
  }
  /** The card lies there whole: the third scratch has been made. */
  get IsUnveiled() {
    return this.ScratchNumber > 2
  }

  /** It was played elsewhere meanwhile: what lies below isn't the cardholder's. */
  get IsVoid() {
    return this.HasPrize && !this.IsGiven && !this.IsUnclaimed
  }

  /** An answer without an award is no win, but a draw that failed. */
  async Draw() {
    const answer = await this.Server.GetCampaignInfoAndWinnerAward({ GamingCampaignId: this.Id })
    if (answer.UserCanPlay && !answer.GamingAwards.GamingAwardWinner) throw new CommunicationError('Nothing was drawn')
    return answer
  }

  AfterFetch_GetCampaignInfo(): unknown {
    return this.AskAge()
  }
  DrawAgain() {
    return this.GetCampaignInfoAndWinnerAward.refresh()
  }
  Receive({ Title, Title_EN }: Award) {
    return claim(playOf(this.Server), { GamingCampaignId: this.Campaign!.Id, IsOver18: this.IsOver18, Title, Title_EN })
  }

  async Scratch() {
    this.ScratchNumber++
    if (this.ScratchNumber === 3) await this.Play()
  }

  /** A moment to see it whole. */
  async Turn() {
    await this.pause(1000)
    await this.LogReveal()
  }

  abstract LogReveal(): unknown

  override get Moment() {
    return this.HasPrize ? 2000 : 600
  }

  override BottomSheetOpenReward() {
    this.IsGiven = this.HasPrize
    super.BottomSheetOpenReward()
  }
}
