/*
 * Holds sample inputs under three names, checked against `Examples` without widening their types;
 * the subscription one is a record turned into JSON text through the same `SubscriptionDynamicRec`
 * that builds it, with the tags in `PageTerms` written as entities.
 */
import { SubscriptionDynamicRec } from '../../contracts/records/subscriptions'
import { type Examples, toJSON } from '../../runtime'

export default {
  QrCodeConfirmation: { Amount: 23.4, SavedAmount: 2.35, RetailStoreName: 'Brevanta Solum' },
  TopUp: { IsFromOutSide: true },
  SubscriptionsDynamic: {
    JSONSubscription: toJSON(
      SubscriptionDynamicRec,
      SubscriptionDynamicRec({
        PageTitle: 'O jornal do dia, ao pequeno-almoço',
        PageImage: '/art/subscriptions/newspaper.svg',
        PageButton: 'Subscrever',
        IsBPayGazetor: true,
        PagePrice: '4,99 € por mês',
        PagePresentation: 'Leia o Gazetor no telemóvel todas as manhãs.',
        PageTerms: '&lt;p&gt;4,99 € por mês.&lt;/p&gt;',
      }),
    ),
  },
} satisfies Examples
