import { dataAction, serverAction, withFreshPin } from '../../runtime/endpoint'
import { boolean, list, long, text } from '../../runtime/record'
import { SubscriptionsRec } from '../records/subscriptions'

export const GetSubscriptions = dataAction('Velmora/UI_More/Subscriptions', 'GetSubscriptions', {},
  { Success: boolean(), Subscriptions: list(SubscriptionsRec) })

const subscriptionAt = (screen: string) => serverAction(`Velmora/UI_DigitalPayments/${screen}`, 'GetSubscriptionById',
  { SubscriptionId: long() }, { Subscription: SubscriptionsRec })
export const GetSubscriptionById = {
  PaymentCardList: subscriptionAt('PaymentCardList'),
  NewPaymentMethod_Adyen: subscriptionAt('NewPaymentMethod_Adyen'),
}

const page = 'Velmora/UI_More/SubscriptionsDynamic'

/** Lets the newspaper charge the active card. */
export const GenerateGazetorAuth = withFreshPin('subscription', dataAction(page, 'GenerateGazetorAuth', {}, { IsSuccess: boolean() }))

/** Where the newspaper goes on, once it may charge. */
export const PaymentsSubscriptionURL_Step2 = serverAction(page, 'PaymentsSubscriptionURL_Step2', {}, { Success: boolean(), URL: text() })

const energy = 'Velmora/BottomSheets/BottomSheet_SubscriptionZovo'
export const Get_ZovoEnergia_URL_Subscription = serverAction(energy, 'Get_ZovoEnergia_URL_Subscription', {}, { Url: text() })
/** Names the cardholder towards the energy partner, and is good for nothing else. */
export const GetGuid = dataAction(energy, 'GetGuid', {}, { Guid: text() })
