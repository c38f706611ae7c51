import { follow, once } from '../../../app/steps/once'
import * as server from '../../../contracts/endpoints/league'
import { BL_FixturesRec, ReservationRec } from '../../../contracts/records/SoccerLeague_BL'
import { boolean, clock, integer, type Of, record, say, Source, text } from '../../../runtime'
import { Check_ShowLigaPopup, Create_FootballLeague_Popup } from './notice'
import { SnackBar, SnackBar_Hide } from '../../../services/messages'
import { sideOf } from '../match'
import { Log } from '../flow'
import { PayingScreen } from '../payment/PayingScreen'
import { HoldPlaces, PayVouchers } from '../payment/steps'
import type { Voucher } from '../tickets/tickets'

export const PurchaseInputs = record({
  GameId: text(),
  /** The side that was chosen, where the supporters sit apart. */
  TeamID: integer(),
  /** Back from the card form: the payment goes on. */
  IsFromAddCardAndCardAdded: boolean(),
  /** The cardholder has said that they go on with what is reserved. */
  IsToGoOn: boolean(),
  /** What was wished before the card form. */
  Vouchers: integer(),
  MemberVouchers: integer(),
  IsFromDeepLink: boolean(),
  IsFromHomepage: boolean(),
})

/** Places at one match: chosen, held for ten minutes, paid. What they cost and how many there may be is the back end's. */
export abstract class VoucherPurchase extends PayingScreen<Of<typeof PurchaseInputs>, Of<typeof server.PayVouchers.outputs>> {
  abstract get Calls(): server.PurchaseCalls
  /** The match is sold as places in the stadium, not as vouchers for them. */
  abstract get IsTicket(): boolean
  /** What the log calls one voucher less. */
  get RemoveAction() {
    return 'remove voucher'
  }

  GetFixtures = new Source(this, server.purchases.FootballLeague_Detail.GetFixtures.outputs(), () => this.Calls.GetFixtures(this.Game), {
    then: () => this.GetFixturesOnAfterFetch(),
  })

  VouchersSelected = Math.max(1, this.inputs.Vouchers)
  Reservation = ReservationRec()
  VoucherList: Voucher[] = []
  /** Tells once for each game what a voucher is. */
  Liga_popup_DontShowAnymore = false
  /** Asked once: whoever comes back with a card, or has answered already, goes on at once. */
  IsToGoOn = this.inputs.IsFromAddCardAndCardAdded || this.inputs.IsToGoOn

  get Payment() {
    return PayVouchers
  }
  get Match() {
    return this.GetFixtures.answer.GetFixturesList[0] ?? BL_FixturesRec()
  }
  /** So many this phone may hold: what it holds already is chosen anew. */
  get Allowance() {
    const { VouchersLimit, VouchersBoughtReserved, NumberOfVouchersReservedToDeviceId } = this.GetFixtures.answer
    return Math.max(0, VouchersLimit - VouchersBoughtReserved + NumberOfVouchersReservedToDeviceId)
  }
  get CanBuy() {
    return this.Match.Id !== 0 && this.Allowance > 0 && !this.Match.IsSoldOut
  }
  get HeldElsewhere() {
    return this.GetFixtures.answer.NumberOfVouchersReservedTotal - this.GetFixtures.answer.NumberOfVouchersReservedToDeviceId
  }
  /** What the phone is to hold. */
  get Wish() {
    return { Vouchers: this.VouchersSelected, MemberVouchers: 0 }
  }
  get Held() {
    return this.Reservation.Vouchers + this.Reservation.MemberVouchers
  }

  get Amount() {
    return this.Reservation.Amount
  }
  get Side() {
    return sideOf(this.Match, this.IsInPayment ? this.Reservation.TeamId : this.inputs.TeamID)
  }
  get CardFormInputs() {
    const { GameId, TeamID, IsFromHomepage, IsFromDeepLink } = this.inputs
    return { GameId, TeamID, IsFromHomepage, IsFromDeepLink, TicketsSelected: this.Held }
  }

  override OnReady() {
    this.onBack(this.OnBackClick)
    const readAgain = () => {
      this.IsInPayment = false
      return this.GetFixtures.refresh()
    }
    follow(this, [HoldPlaces, PayVouchers], readAgain, this.Game)
    return super.OnReady()
  }

  async GetFixturesOnAfterFetch() {
    this.Hold(this.GetFixtures.answer.Reservation)
    this.BoundChoice()
    if (this.IsInPayment) return
    const goesOn = this.IsToGoOn
    this.IsToGoOn = false
    if (this.Held && goesOn) return this.EnterPayment()
    if (this.Held) {
      // Whoever has chosen another side since chooses anew.
      if (this.Reservation.TeamId === this.inputs.TeamID) this.Popup = 'VouchersStillReserved'
      else this.PutOff()
    } else if (goesOn && this.CanBuy) {
      // They waited while a card was added, and no longer.
      SnackBar_Hide()
      this.Popup = 'VouchersExpired'
    } else if (this.CanBuy) await this.AskLigaPopup()
  }

  Hold(reservation: Of<typeof ReservationRec>) {
    this.Reservation = reservation
    this.HoldFor(reservation.SecondsLeft)
  }

  async AskLigaPopup() {
    if (this.IsTicket) return
    this.Liga_popup_DontShowAnymore = (await Check_ShowLigaPopup(this.inputs.GameId)).Show_PopUp
  }

  /** No more than may still be bought. */
  BoundChoice() {
    this.VouchersSelected = Math.max(1, Math.min(this.VouchersSelected, this.Allowance))
  }

  BeginAgain() {
    this.VouchersSelected = 1
  }

  QuantityInputValueChangedEvent({ Value }: { Value: number }) {
    const Action = this.VouchersSelected > Value ? this.RemoveAction : 'add voucher'
    this.VouchersSelected = Value
    Log({ Functionality: 'MatchDetail', Action, Value: String(Value) })
  }

  GoToPayment() {
    return this.busy(async () => {
      const wish = this.Wish,
        cards = this.AskForCards()
      const outcome = await once(HoldPlaces, { ...this.Game, ...wish, TeamId: this.inputs.TeamID, Match: this.MatchName })
      if (!outcome) return
      const { Reservation, IsOutOfStock, IsNotAllAvailable, IsNotTogether } = outcome
      this.Hold(Reservation)
      this.keepInputs(wish)
      const trouble = IsOutOfStock
        ? 'OutOfStock'
        : IsNotAllAvailable
          ? 'NotAllVouchersAvailable'
          : IsNotTogether
            ? 'NotTogether'
            : undefined
      if (!trouble) return this.EnterPayment(cards)
      if (IsOutOfStock) {
        // They may all be the cardholder's own, held on another phone: then the page says that.
        await this.GetFixtures.refresh()
        if (!this.Allowance) return
        if (wish.MemberVouchers && !this.GetFixtures.answer.CanBuyMember)
          return SnackBar(
            say('O seu lugar de sócio já foi escolhido noutro telemóvel.', 'Your member’s seat has already been taken on another phone.'),
            6000,
          )
      }
      this.Popup = trouble
      Log({ Functionality: `PopUp_${trouble}`, ActionType: 'screenView' })
    })
  }

  /** The answer to each question about what is held: go on with it, unless it ran out while the question stood there. */
  KeepReserved() {
    return this.busy(async () => {
      if (clock() >= this.HeldUntil) {
        this.Popup = 'VouchersExpired'
        return
      }
      this.PutOff()
      this.keepInputs(this.Wish)
      await this.EnterPayment()
    })
  }

  /** Frees what this phone holds, and begins the choice anew. What isn't freed runs out by itself. */
  Remove_ReserverdVouchers() {
    return this.busy(async () => {
      await this.Calls.RemoveReserverdTickets({ GameId: String(this.Game.GameId), DeviceId: this.DeviceId })
      await this.GetFixtures.refresh()
    })
  }

  async CloseReserverdVouchers() {
    this.Popup = undefined
    this.BeginAgain()
    await this.Remove_ReserverdVouchers()
  }

  /** The question goes: what is held stays so, and stands chosen. */
  PutOff() {
    this.Popup = undefined
    this.VouchersSelected = this.Held
  }

  async CloseNotTogether() {
    this.Popup = undefined
    await this.Remove_ReserverdVouchers()
    Log({ Functionality: 'PopUp_VouchersStillReserved', Action: 'open' })
  }

  async #Close(functionality: string) {
    this.Popup = this.Open = undefined
    this.IsInPayment = false
    await this.busy(() => this.GetFixtures.refresh())
    Log({ Functionality: functionality, Action: 'close' })
  }

  CloseOutOfStock() {
    this.BeginAgain()
    return this.#Close('PopUp_OutOfStock')
  }
  /** As many as before are wished. */
  CloseVouchersExpired() {
    return this.#Close('PopUp_VouchersExpired')
  }

  async PopupDontShowAgain_Understand_OnClick() {
    this.Liga_popup_DontShowAnymore = false
    await Create_FootballLeague_Popup(this.inputs.GameId)
  }

  ShowBought({ VoucherList }: { VoucherList: Voucher[] }) {
    this.VoucherList = VoucherList
  }

  /** From the choice it goes back to the one before: of a side, or of the match. */
  OnBackClick(): unknown {
    if (this.IsInConfirmation) return this.ConcluirOnClick()
    if (this.IsInPayment && !this.IsUnsettled()) return this.LeavePayment()
    return this.inputs.TeamID ? this.ChangeSide() : this.ToMatch()
  }

  /** What is held stays so for its ten minutes, and can be changed. */
  LeavePayment() {
    this.IsInPayment = false
  }

  async LoseAllVouchers() {
    this.Popup = undefined
    this.IsInPayment = false
    await this.Remove_ReserverdVouchers()
  }

  ChangeSide() {
    const { GameId, IsFromDeepLink, IsFromHomepage } = this.inputs
    return this.backTo('FootballLeague_SelectTeam', { GameId, IsFromDeepLink, IsFromHomepage })
  }
}
