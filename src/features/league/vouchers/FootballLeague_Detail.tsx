/*
 * Runs the shared purchase flow against the ticket endpoints. IsTicket being true makes
 * AskLigaPopup return at once, so the league's notice isn't looked up here, and one ticket less is
 * logged under its own name.
 */
import { FootballLeaguePayment } from '../../../contracts/endpoints/payments'
import { purchases } from '../../../contracts/endpoints/league'
import { screen } from '../../../runtime'
import { PurchaseInputs, VoucherPurchase } from './purchase'
import { purchasePage } from './purchasePage'

class FootballLeague_Detail extends VoucherPurchase {
  get Calls() {
    return purchases.FootballLeague_Detail
  }
  get IsTicket() {
    return true
  }
  get PaymentCalls() {
    return FootballLeaguePayment.FootballLeague_Detail
  }
  override get RemoveAction() {
    return 'remove bilhete'
  }
}

export default screen(PurchaseInputs, FootballLeague_Detail, purchasePage)
