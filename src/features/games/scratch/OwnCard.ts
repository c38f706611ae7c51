import { boolean, type Of, record } from '../../../runtime'
import { ScratchCard } from './ScratchCard'

export const Inputs = record({ IsFromGamingArea: boolean() })

/** A card that is a game by itself: its age question, its instructions and its terms stand on it. */
export abstract class OwnCard extends ScratchCard<Of<typeof Inputs>> {
  get LogPage() {
    return 'ScratchCardHattrick'
  }
  get TermsPage() {
    return 'LuckyCardTermsConditions'
  }
  override get PrizeLog() {
    return 'PrizeBottomSheet'
  }
  override get InfoLog() {
    return 'InAppBottomSheet'
  }

  LogReveal() {
    this.Log({ Page: 'LuckyCard', Functionality: 'PrizeRevealed', Value: String(this.ScratchNumber), ActionType: 'screenView' })
  }

  override async GoToTermsConditions() {
    this.Log(this.TermsLog)
    await this.go('LuckyCardTermsConditions', { GamingCampaignId: this.Campaign?.Id })
  }
}
