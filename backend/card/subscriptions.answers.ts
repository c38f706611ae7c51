/*
 * Shows the partners' subscriptions and hands the cardholder over to the partner's own site. The
 * newspaper takes two steps: the first checks that the card can pay and keeps a short-lived token
 * for the account, the second puts that token into the address.
 */
import { randomUUID } from 'node:crypto'
import * as server from '../../src/contracts/endpoints/subscriptions'
import { addMinutes, now, nullMoment } from '../../src/runtime/dates'
import { accountPart } from '../runtime/accountPart'
import { answer } from '../runtime/answer'
import { switches } from '../development/switches'
import { authorization } from '../payments/payments'
import { subscriptions } from './subscriptions.content'

const partnersOf = accountPart('subscriptions', () => ({
  /** The energy partner knows the cardholder by it. */
  EnergyGuid: randomUUID() as string,
  /** The newspaper's leave to charge the card, which it has to take up soon. */
  Newspaper: { Token: '', Until: nullMoment },
}))

answer(server.GetSubscriptions, (_, { say }) => ({ Success: true, Subscriptions: subscriptions(say) }))

// An id that isn't on the list gives an answer without a subscription.
for (const endpoint of Object.values(server.GetSubscriptionById))
  answer(endpoint, ({ SubscriptionId }, { say }) => ({ Subscription: subscriptions(say).find(({ Id }) => Id === SubscriptionId) }))

answer(server.GenerateGazetorAuth, (_, { account, session }) => {
  if (!authorization(account, session.ShownCard).CanBrevantaPay || switches.IsPaymentRefused) return { IsSuccess: false }
  // Replaces an earlier token, so only the latest one goes into the address. A refusal above
  // leaves the earlier one as it was.
  partnersOf(account).Newspaper = { Token: randomUUID(), Until: addMinutes(now(), 10) }
  return { IsSuccess: true }
})

answer(server.PaymentsSubscriptionURL_Step2, (_, { account }) => {
  const { Token, Until } = partnersOf(account).Newspaper
  // Reading doesn't use the token up: asking again within the ten minutes gives the same address.
  return Until > now() ? { Success: true, URL: `https://gazetor.example/assinar?leave=${Token}` } : { Success: false }
})

answer(server.Get_ZovoEnergia_URL_Subscription, () => ({ Url: 'https://energia.zovo.example/aderir?cliente=' }))
answer(server.GetGuid, (_, { account }) => ({ Guid: partnersOf(account).EnergyGuid }))
