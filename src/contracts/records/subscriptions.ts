// The whole contract with the back end, also what this app doesn't read.

import { boolean, long, record, text } from '../../runtime/record'

/** A partner's page, as the partner describes it. */
export const SubscriptionDynamicRec = record({
  PageTitle: text(),
  PageImage: text(),
  PageButton: text(),
  PageButtonUrl: text(),
  /** Markup, encoded as text; empty without terms. */
  PageTerms: text(),
  PagePresentation: text(),
  /** The energy partner's, which is joined through its own sheet. */
  IsBottomSheetZovo: boolean(),
  /** The newspaper's, which the chain's pay service pays. */
  IsBPayGazetor: boolean(),
  /** What that one costs and how often, in words. */
  PagePrice: text(),
})

/** A partner's offer in the list, with its page as a text. */
export const SubscriptionsRec = record({ Id: long(), Label: text(), Title: text(), ImagePath: text(), JSONSubscription: text() })

/** Who signs up with the energy partner. Its own page asks for it, so the app doesn't send it. */
export const Subscriptions_ZovoEnergiaRec = record({ Name: text(), NIF: text(), Email: text(), MobilePhone: text(),
  Phone: text(), BrevantaCard: text() })
