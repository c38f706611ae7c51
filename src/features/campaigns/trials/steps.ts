import { step } from '../../../app/steps/step'
import { ProductExperimentation_PlayChallenge } from '../../../contracts/endpoints/trials'
import { go, long, say, text } from '../../../runtime'

/** The code has been read beside the product: what it wins is sent for until it comes. */
export const TryProduct = step(ProductExperimentation_PlayChallenge, {
  isClaim: true,
  keeps: { QRCode_Result: text(), ProductExperimentationID: long(), Name: text(), Prize: text() },
  name: ({ Name }) => Name,
  done: ({ Prize }) => say(`Ganhou ${Prize}: o prémio está nos seus cupões.`, `You’ve won ${Prize}: the prize is in your coupons.`),
  untouched: () => say('Este código não deu prémio.', 'This code won nothing.'),
  brings: ['Vouchers'],
  see: () => go('Coupons_List'),
})
