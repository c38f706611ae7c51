/*
 * Joins the member's purchase flow to its own endpoints and to the page with the member's place.
 * Although IsTicket is false, no league notice is asked for, because MemberPurchase overrides
 * AskLigaPopup with an empty method.
 */
import { FootballLeaguePayment } from '../../../contracts/endpoints/payments'
import { purchases } from '../../../contracts/endpoints/league'
import { screen } from '../../../runtime'
import { MemberPurchase } from './membership'
import { membershipPage } from './membershipPage'
import { PurchaseInputs } from './purchase'

class FootballLeague_Detail_Membership_Voucher extends MemberPurchase {
  get Calls() {
    return purchases.FootballLeague_Detail_Membership_Voucher
  }
  get PaymentCalls() {
    return FootballLeaguePayment.FootballLeague_Detail_Membership_Voucher
  }
  get IsTicket() {
    return false
  }
}

export default screen(PurchaseInputs, FootballLeague_Detail_Membership_Voucher, membershipPage)
