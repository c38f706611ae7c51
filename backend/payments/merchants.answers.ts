/*
 * Lets a cardholder look up a merchant's sale, see the card that will pay and pay with it; the
 * card must be shown first, because the payment charges the one noted in the session.
 */
import { BrevantaPayAuth_, GetPaymentInformation, Payments } from '../../src/contracts/endpoints/merchants'
import { answer } from '../runtime/answer'
import { showAuthorization } from './payments'
import { paySale, saleFor } from './sales'

answer(GetPaymentInformation, ({ QRCodeContent }, { account }) => {
  const found = saleFor(account, QRCodeContent)
  return { QRCodeComerciante_out: found?.sale, IsPaid: found?.paidWith !== undefined, PaidWith: found?.paidWith }
})

answer(BrevantaPayAuth_, (_, caller) => showAuthorization(caller))

answer(Payments, ({ QRCodeComerciante: { QRCodeIdentifier } }, caller) => {
  // Has to come first: paySale takes for granted that the sale is found.
  if (!saleFor(caller.account, QRCodeIdentifier)) return { IsSaleGone: true }
  const PaidWith = paySale(caller, QRCodeIdentifier)
  return { Success: PaidWith !== undefined, PaidWith }
})
