import { claim, askEarlier } from '../../../app/steps/once'
import * as server from '../../../contracts/endpoints/games'
import { CommunicationError, type Long, Source } from '../../../runtime'
import { CheckCanPlay_ByGamingCampaignId } from '../../../services/gaming'
import { move } from './move'
import { playOf } from '../steps'
import { PrizeGame, type Award } from './PrizeGame'

/** Where a turn ends: some rounds on, at this angle. */
export const turnTo = (from: number, angle: number, rounds = 5) => from + rounds * 360 + ((((angle - from) % 360) + 360) % 360)

/** A game with the usual three calls, in which something turns until an award's place on the board is reached. */
export abstract class DrawnGame<I extends { GamingCampaignId?: Long } = {}> extends PrizeGame<I> {
  abstract get Server(): server.DrawnGame
  /** Of the table `GamingCampaignType`. */
  abstract get Kind(): number
  override get Ends() {
    return [playOf(this.Server)]
  }
  /** The angle at which an award is reached; `place` counts from 0 to 1 around the board. */
  abstract AngleOf(place: number): number

  get Id() {
    return this.inputs.GamingCampaignId ?? 0
  }

  /** What the phone knows, until the back end has answered. */
  CheckCanPlay = new Source(this, true, async () => !this.Id || (await CheckCanPlay_ByGamingCampaignId(this.Id, this.Kind)).CanPlay)
  /** What was won before comes before another draw. */
  LastAward = new Source<unknown>(this, undefined, () => askEarlier(playOf(this.Server)))
  GetGamingCampaign = new Source(
    this,
    server.Roulette.GetGamingCampaign.outputs(),
    () => this.Server.GetGamingCampaign({ GamingCampaignId: this.Id }),
    { then: () => this.AskAge() },
  )
  GetGamingAwards = new Source(this, server.Roulette.GetGamingAwards.outputs(), () => this.Draw(), {
    after: this.LastAward,
    then: () => this.AfterFetchGetGamingAwards(),
  })

  Angle = 0
  #turning: Element | null = null

  get Campaign() {
    return this.GetGamingCampaign.answer.GamingCampaign[0]
  }
  get Info() {
    return this.GetGamingCampaign.answer.GamingAppInfo[0]
  }
  get Award() {
    return this.GetGamingAwards.answer.GamingAwards.GamingAwardWinner
  }
  get HasPlays() {
    const { isReady, answer } = this.GetGamingAwards
    const { UserCanPlay = isReady || this.CheckCanPlay.answer } = this.GetGamingCampaign.answer
    return UserCanPlay && answer.WithAwards
  }
  get HasFailed() {
    return [this.LastAward, this.GetGamingCampaign, this.GetGamingAwards].some(({ status }) => status === 'failed')
  }

  /** An answer without an award is no win, but a draw that failed. */
  async Draw() {
    const answer = await this.Server.GetGamingAwards({ GamingCampaignId: this.Id })
    if (answer.WithAwards && !answer.GamingAwards.GamingAwardWinner) throw new CommunicationError('Nothing was drawn')
    return answer
  }

  AfterFetchGetGamingAwards(): unknown {
    return
  }

  DrawAgain() {
    return this.GetGamingAwards.refresh()
  }

  Receive({ Title, Title_EN }: Award) {
    return claim(playOf(this.Server), { GamingCampaignId: this.Campaign!.Id, IsOver18: this.IsOver18, Title, Title_EN })
  }

  Attach(part: Element | null) {
    this.#turning = part
  }

  async Turn({ CustomId }: Award) {
    const from = this.Angle
    this.Angle = turnTo(from, this.AngleOf((CustomId - 1) / this.GetGamingAwards.answer.GamingAwards.GamingAwardsInfo.length))
    await move(this, this.#turning, { rotate: [`${from}deg`, `${this.Angle}deg`] }, 4500)
  }
}
