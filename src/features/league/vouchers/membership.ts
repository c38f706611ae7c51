import { Introduction } from '../../../services/introduction'
import { Log } from '../flow'
import { VoucherPurchase } from './purchase'

/** A club's member has a place of their own, and takes others along. */
export abstract class MemberPurchase extends VoucherPurchase {
  MemberInfo = new Introduction(this, 'IsShowFootballLeagueMember', isOpen => {
    if (isOpen) Log({ Functionality: 'MemberInfo', ActionType: 'screenView' })
  })

  override VouchersSelected = this.inputs.Vouchers
  VouchersSelected_Member = this.inputs.Vouchers && !this.inputs.MemberVouchers ? 0 : 1
  /** So many of the vouchers that are held already come along. */
  NumberOfVouchersReserved = 0

  get HasRight() {
    return this.GetFixtures.answer.CanBuyMember
  }
  get MostVouchers() {
    return Math.max(0, this.Allowance - this.VouchersSelected_Member - this.NumberOfVouchersReserved)
  }
  get MostReserved() {
    return Math.max(0, Math.min(this.Reservation.Vouchers, this.Allowance - this.VouchersSelected_Member - this.VouchersSelected))
  }
  override get Wish() {
    return { Vouchers: this.VouchersSelected + this.NumberOfVouchersReserved, MemberVouchers: this.VouchersSelected_Member }
  }
  get Places() {
    return this.Wish.Vouchers + this.Wish.MemberVouchers
  }
  get Price() {
    return this.Wish.Vouchers * this.Match.Price + this.Wish.MemberVouchers * this.Match.MemberPrice
  }

  async CompreendiOnClick() {
    await this.MemberInfo.Close()
    Log({ Functionality: 'MemberInfo', Action: 'close' })
  }

  /** The member's own words say it here. */
  override async AskLigaPopup() {}

  override BoundChoice() {
    this.VouchersSelected_Member = Math.min(this.VouchersSelected_Member, this.HasRight && this.Allowance ? 1 : 0)
    this.GiveWay()
    // Whoever has the member's place already comes for others.
    if (!this.HasRight && !this.Places) this.VouchersSelected = Math.min(1, this.MostVouchers)
  }

  GiveWay() {
    this.VouchersSelected = Math.min(this.VouchersSelected, this.MostVouchers)
    this.NumberOfVouchersReserved = Math.min(this.NumberOfVouchersReserved, this.MostReserved)
  }

  override BeginAgain() {
    this.VouchersSelected = this.VouchersSelected_Member = this.NumberOfVouchersReserved = 0
  }

  /** The member's own place comes first: where it fills the allowance, one of the others gives way. */
  QuantityInputValueChangedEvent_Member({ Value }: { Value: number }) {
    const isLess = this.VouchersSelected_Member > Value
    this.VouchersSelected_Member = Value
    Log({
      Functionality: 'MatchDetail',
      ...(isLess
        ? { Action: 'remove member voucher', Value: String(Value) }
        : { Action: 'add voucher', Value: String(this.VouchersSelected) }),
    })
    this.GiveWay()
  }

  QuantityInputValueChangedEvent_Reserved({ Value }: { Value: number }) {
    const isLess = this.NumberOfVouchersReserved > Value
    this.NumberOfVouchersReserved = Value
    Log({ Functionality: 'MatchDetail', Action: isLess ? 'remove voucher' : 'add voucher', Value: String(Value) })
  }

  /** What is held stays so, and stands chosen below. */
  override PutOff() {
    this.Popup = undefined
    this.VouchersSelected = 0
    this.VouchersSelected_Member = this.Reservation.MemberVouchers
    this.NumberOfVouchersReserved = this.Reservation.Vouchers
  }

  /** Whoever goes back from the payment is asked first. */
  override LeavePayment() {
    this.Popup = 'LoseAllVouchers'
  }
}
