/*
 * Runs the shared purchase flow against the voucher endpoints. IsTicket being false lets
 * AskLigaPopup look up whether the league's notice was read, and one voucher less keeps the base
 * class's log name.
 */
import { FootballLeaguePayment } from '../../../contracts/endpoints/payments'
import { purchases } from '../../../contracts/endpoints/league'
import { screen } from '../../../runtime'
import { PurchaseInputs, VoucherPurchase } from './purchase'
import { purchasePage } from './purchasePage'

class FootballLeague_Detail_Voucher extends VoucherPurchase {
  get Calls() {
    return purchases.FootballLeague_Detail_Voucher
  }
  get IsTicket() {
    return false
  }
  get PaymentCalls() {
    return FootballLeaguePayment.FootballLeague_Detail_Voucher
  }
}

export default screen(PurchaseInputs, FootballLeague_Detail_Voucher, purchasePage)
