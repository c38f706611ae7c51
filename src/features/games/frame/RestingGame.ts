/*
 * Holds the common part of screens for games that can't be played now. One kind reads its campaign
 * once from the game's endpoint and takes the campaign, the info sheet and the colours from that
 * one answer; the other has no campaign at all. Until the answer comes the game's own look stands
 * in.
 */
import type { SpinDaBottle_NoPlays } from '../../../contracts/endpoints/games'
import { Source } from '../../../runtime'
import { backFrom, GameScreen, type Origin } from './GameScreen'
import { type Look, lookOf } from './look'

/** A game with nothing left to play. Its campaign brings its own colour and picture. */
export abstract class RestingGame<I extends Origin = {}> extends GameScreen<I> {
  abstract get Server(): typeof SpinDaBottle_NoPlays
  abstract get OwnLook(): Look

  override get IsOver() {
    return true
  }

  /**
   * OnReady has painted the status bar before the answer came, so it is painted again with the
   * campaign's colour.
   */
  GetCampaign = new Source(this, undefined, () => this.Server.GetCampaign(), { then: () => this.Paint() })

  get Campaign() {
    return this.GetCampaign.answer?.GamingCampaign
  }
  get Info() {
    return this.GetCampaign.answer?.GamingAppInfo
  }
  get Look(): Look {
    return lookOf(this.GetCampaign.answer?.Screen.BackgroundColor, this.OwnLook)
  }

  override GoBack() {
    return this.backTo(backFrom(this.inputs))
  }
}

/** A game without a campaign. */
export abstract class ClosedGame<I extends Origin = {}> extends GameScreen<I> {
  get TermsPage() {
    return ''
  }
  get Campaign() {
    return undefined
  }
  get Info() {
    return undefined
  }

  override GoBack() {
    return this.backTo(backFrom(this.inputs))
  }
}
