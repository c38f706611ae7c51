/*
 * Describes the donation as a step: the request to send, the few values kept with it, and the
 * texts built from those values alone, without the screen's state.
 */
import { step } from '../../../app/steps/step'
import { CreatePayVouchers } from '../../../contracts/endpoints/charity'
import { go, integer, long, say, shortMoney, text } from '../../../runtime'

export const Donate = step(CreatePayVouchers, {
  keeps: { OrganizationId: long(), Organization: text(), Amount: integer() },
  about: ({ OrganizationId }) => String(OrganizationId),
  name: ({ Organization, Amount }) =>
    say(`Doação de ${shortMoney(Amount)}: ${Organization}`, `Donation of ${shortMoney(Amount)}: ${Organization}`),
  done: ({ Organization, Amount }) =>
    say(
      `Obrigado! ${Organization} vai receber a sua doação de ${shortMoney(Amount)}.`,
      `Thank you! ${Organization} will receive your donation of ${shortMoney(Amount)}.`,
    ),
  brings: ['Balance'],
  // Only the id is passed, so the screen opens without vouchers chosen.
  see: ({ OrganizationId }) => go('ChristmasMission_Detail', { OrganizationId }),
})
