import { Roulette_QRCode as server } from '../../../contracts/endpoints/games'
import { GamingCampaignType } from '../../../contracts/records/tables'
import { record, screen } from '../../../runtime'
import { Wheel, wheelPage } from './Wheel'

/** The wheel that a code in the store leads to. The back end knows its campaign. */
class Roulette_QRCode extends Wheel {
  get Server() {
    return server
  }
  override get Kind() {
    return GamingCampaignType.rouletteQRCode
  }
  get LogPage() {
    return 'Roullette QRCode'
  }
  get TermsPage() {
    return 'RouletteQRCodeTermsConditions'
  }
  get DefaultTitle() {
    return 'Cor Rilo'
  }
}

export default screen(record({}), Roulette_QRCode, wheelPage)
