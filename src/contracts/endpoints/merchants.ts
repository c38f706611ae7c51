import { dataAction, doneOnce, serverAction } from '../../runtime/endpoint'
import { boolean, text } from '../../runtime/record'
import { PaymentMethodDTS_ResponseRec } from '../records/CreditCardPlugin_IS'
import { QRCodeComercianteRec } from '../records/Velmora_CS'

const payment = 'Velmora/UI_APPTrader/Payment'

/** The sale behind a merchant's code; empty where there is none, or no longer. */
export const GetPaymentInformation = dataAction(payment, 'GetPaymentInformation', { QRCodeContent: text() }, {
  QRCodeComerciante_out: QRCodeComercianteRec,
  /** By this cardholder, before. */
  IsPaid: boolean(),
  PaidWith: PaymentMethodDTS_ResponseRec,
})

/** Whether the pay service can pay now, and with which card. */
export const BrevantaPayAuth_ = dataAction(payment, 'BrevantaPayAuth_', { DeviceId: text() },
  { CanBrevantaPay: boolean(), ServiceUnavailable: boolean(), ActiveCardExpired: boolean(), ActiveCard: PaymentMethodDTS_ResponseRec })

/** Pays the sale as the back end knows it, once. */
export const Payments = doneOnce(serverAction(payment, 'Payments', { QRCodeComerciante: QRCodeComercianteRec, PurchaseId: text() }, {
  Success: boolean(),
  /** The merchant has taken it back, or somebody else has paid it. */
  IsSaleGone: boolean(),
  PaidWith: PaymentMethodDTS_ResponseRec,
}))
