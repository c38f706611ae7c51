/*
 * Binds the shared wheel to one endpoint, its log and terms names and its fallback title, with the
 * campaign id taken from the screen's inputs.
 */
import { Roulette as server } from '../../../contracts/endpoints/games'
import { long, type Of, record, screen } from '../../../runtime'
import { Wheel, wheelPage } from './Wheel'

const Inputs = record({ GamingCampaignId: long() })

class Roulette extends Wheel<Of<typeof Inputs>> {
  get Server() {
    return server
  }
  get LogPage() {
    return 'Roulette'
  }
  get TermsPage() {
    return 'RouletteTermsConditions'
  }
  get DefaultTitle() {
    return 'Tavrelo'
  }
}

export default screen(Inputs, Roulette, wheelPage)
