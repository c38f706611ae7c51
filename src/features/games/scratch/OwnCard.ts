import { boolean, record, type Of } from '../../../runtime/record'
import { ScratchCard } from './ScratchCard'

export const Inputs = record({ IsFromGamingArea: boolean() })

/** A card that is a game by itself: its age question, its instructions and its terms stand on it. */
export abstract class OwnCard extends ScratchCard<Of<typeof Inputs>> {
  get LogPage() { return 'LuckyCard' }
  get TermsPage() { return 'LuckyCardTermsConditions' }
  /** What isn't the card itself is logged under this name. */
  get SheetPage() { return 'ScratchCardHattrick' }
  override get PrizeLog() { return 'PrizeBottomSheet' }
  override get InfoLog() { return 'InAppBottomSheet' }

  LogReveal() { return this.Log({ Functionality: 'PrizeRevealed', Value: String(this.ScratchNumber), ActionType: 'screenView' }) }

  override async GoToTermsConditions() {
    await this.Log({ Functionality: 'Terms&Conditions' })
    await this.go('LuckyCardTermsConditions', { GamingCampaignId: this.Campaign?.Id })
  }
}
