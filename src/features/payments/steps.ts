/*
 * Describes the payment of a sale to a merchant as a step: what is kept, how it is named and where
 * it is seen.
 */
import { step } from '../../app/steps/step'
import { Payments } from '../../contracts/endpoints/merchants'
import { decimal, formatMoney, go, say, text } from '../../runtime'

export const PaySale = step(Payments, {
  keeps: { Sale: text(), Merchant: text(), Amount: decimal() },
  about: ({ Sale }) => Sale,
  name: ({ Merchant, Amount }) => {
    const amount = formatMoney(Amount)
    return say(`Pagamento de ${amount} a ${Merchant}`, `Payment of ${amount} to ${Merchant}`)
  },
  // The card's digits come from the answer, since they aren't among what is kept.
  done: ({ Merchant, Amount }, { PaidWith }) => {
    const amount = formatMoney(Amount)
    return say(
      `Pagou ${amount} a ${Merchant} com o cartão •••• ${PaidWith.CardNumber}.`,
      `You paid ${Merchant} ${amount} with the card •••• ${PaidWith.CardNumber}.`,
    )
  },
  see: ({ Sale }) => go('Payment', { QRCodeContent: Sale }),
})
