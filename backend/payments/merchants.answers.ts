import { BrevantaPayAuth_, GetPaymentInformation, Payments } from '../../src/contracts/endpoints/merchants'
import { answer, answerOnce } from '../runtime/answer'
import { showAuthorization } from './payments'
import { paySale, saleFor } from './sales'

answer(GetPaymentInformation, ({ QRCodeContent }, { account }) => {
  const found = saleFor(account, QRCodeContent)
  return { QRCodeComerciante_out: found?.sale, IsPaid: found?.paidWith !== undefined, PaidWith: found?.paidWith }
})

answer(BrevantaPayAuth_, (_, caller) => showAuthorization(caller))

/** In euros. So much an open phone pays to whoever shows a code, as a contactless card does. */
const mostWithoutPin = 50

answerOnce(Payments, ({ QRCodeComerciante: { QRCodeIdentifier } }, caller) => {
  const { account, session } = caller,
    found = saleFor(account, QRCodeIdentifier)
  if (!found) return { IsSaleGone: true }
  if (!found.paidWith && Number(found.sale.Sale.SaleAmount) > mostWithoutPin) caller.demandProof()
  const PaidWith = paySale(account, QRCodeIdentifier, session.ShownCard)
  return { Success: PaidWith !== undefined, PaidWith }
})
