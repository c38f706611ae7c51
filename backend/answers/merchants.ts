/*
 * Lets a cardholder pay a merchant's sale from its QR code. One reply finds the sale, one reports
 * what the account may pay with, and the payment goes through answerOnce, so that a repeated
 * request doesn't pay twice.
 */
import { BrevantaPayAuth_, GetPaymentInformation, Payments } from '../../src/contracts/endpoints/UI_APPTrader'
import { answer, answerOnce } from '../answer'
import { authorization } from '../payments'
import { paySale, saleFor } from '../sales'

answer(GetPaymentInformation, ({ QRCodeContent }, { account }) => {
  // Without a sale both outputs stay undefined.
  const found = saleFor(account, QRCodeContent)
  return { QRCodeComerciante_out: found?.sale, IsPaid: found?.isPaid }
})

answer(BrevantaPayAuth_, (_, { account }) => authorization(account))

answerOnce(Payments, ({ QRCodeComerciante: { QRCodeIdentifier } }, { account }) => {
  // Looked up anew, since the sale may have gone after the app first asked about it.
  if (!saleFor(account, QRCodeIdentifier)) return { IsSaleGone: true }
  return { Success: paySale(account, QRCodeIdentifier) }
})
