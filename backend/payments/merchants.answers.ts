import { BrevantaPayAuth_, GetPaymentInformation, Payments } from '../../src/contracts/endpoints/merchants'
import { answer, answerOnce } from '../runtime/answer'
import { showAuthorization } from './payments'
import { paySale, saleFor } from './sales'

answer(GetPaymentInformation, ({ QRCodeContent }, { account }) => {
  const found = saleFor(account, QRCodeContent)
  return { QRCodeComerciante_out: found?.sale, IsPaid: found?.isPaid }
})

answer(BrevantaPayAuth_, (_, caller) => showAuthorization(caller))

answerOnce(Payments, ({ QRCodeComerciante: { QRCodeIdentifier } }, { account, session }) => {
  if (!saleFor(account, QRCodeIdentifier)) return { IsSaleGone: true }
  return { Success: paySale(account, QRCodeIdentifier, session.ShownCard) }
})
