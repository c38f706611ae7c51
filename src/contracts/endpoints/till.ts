import { dataAction, onOneBar, serverAction, untilAnswered } from '../../runtime/endpoint'
import { binary, boolean, decimal, list, record, text } from '../../runtime/record'
import { CustomerPreferencesRec, PaymentMethodDTS_ResponseRec } from '../records/CreditCardPlugin_IS'
import { CheckoutCodeStructRec } from '../records/Velmora_CS'

/** What the text `VouchersToUseListJSON` holds: the coupons chosen for this purchase. */
export const VouchersToUse = list(record({ CouponId: text(), VoucherId: text() }))

const till = 'Velmora/UI_UseCard/UseCardCode'

/** Whether the balance can be spent now. */
export const GetRebateStatus_ = dataAction(till, 'GetRebateStatus_', {}, { CanUseRebate: boolean() })

export const GetCustomerPreferencesAndCards_ = dataAction(till, 'GetCustomerPreferencesAndCards_', {},
  { CustomerPreferences: CustomerPreferencesRec, PaymentMethodsList: list(PaymentMethodDTS_ResponseRec) })

/** What is left on the meal card. */
export const GetCardKUBalance_ = dataAction(till, 'GetCardKUBalance_', {},
  { KuCardPayment: record({ Balance: decimal(), CardType: text() }), BalanceSuccess: boolean() })

/** A code holds until it runs out or is used, whatever others the cardholder gets. */
export const GenerateCheckout_ = untilAnswered(dataAction(till, 'GenerateCheckout_', {
  /** The chosen coupons, such as `[{"CouponId":"101"}]`. */
  VouchersToUseListJSON: text(),
}, {
  Response: CheckoutCodeStructRec,
  WasCodeGenerated: boolean(),
  IsBlockedAccount: boolean(),
  /** The barcode of `CheckoutCode` as an SVG picture: `data:image/svg+xml;base64,...` shows it. */
  Barcode: binary(),
  ErrorMessage: text(),
}, onOneBar))

/** Whether the chain's pay service can pay, and with which card. */
export const PaymentsAuthorizations = untilAnswered(serverAction(till, 'PaymentsAuthorizations',
  { QRCodeString: text(), DeviceId: text(), IsSoccerLeague: boolean() },
  { CanBrevantaPay: boolean(), ActiveCardExpired: boolean(), ServiceUnavailable: boolean(), ActiveCard: PaymentMethodDTS_ResponseRec }))

/** What was bought with a code. While no till has taken it: which of its coupons another purchase has used meanwhile. */
export const GetCheckoutPurchase = dataAction(till, 'GetCheckoutPurchase', { CheckoutCode: text() }, {
  IsDone: boolean(), Amount: decimal(), RetailStoreName: text(),
  /** What the card saved on it. */
  SavedAmount: decimal(),
  UsedCouponIds: list(text()),
})
