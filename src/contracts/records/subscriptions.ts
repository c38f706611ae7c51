// The whole contract with the back end, also what this app doesn't read.

import { boolean, long, record, text, words } from '../../runtime/record'

/** A partner's page, as the partner describes it. */
export const SubscriptionDynamicRec = record({
  PageTitle: words(),
  PageImage: text(),
  PageButton: words(),
  PageButtonUrl: text(),
  /** Markup, encoded as text; empty without terms. */
  PageTerms: text(),
  PagePresentation: text(),
  /** The energy partner's, which is joined through its own sheet. */
  IsBottomSheetZovo: boolean(),
  /** The newspaper's, which the chain's pay service pays. */
  IsBPayGazetor: boolean(),
  /** What that one costs and how often, in words. */
  PagePrice: words(),
})

/** A partner's offer in the list. */
export const SubscriptionsRec = record({
  Id: long(),
  Label: words(),
  Title: words(),
  ImagePath: text(),
  /**
   * Its page, as JSON with the texts `PageTitle`, `PageImage`, `PageButton`, `PageButtonUrl`, `PageTerms`, `PagePresentation` and, where
   * the chain's pay service pays it, `PagePrice`; `IsBottomSheetZovo` and `IsBPayGazetor` are true or false.
   */
  JSONSubscription: text(),
})

/** Who signs up with the energy partner. Its own page asks for it, so the app doesn't send it. */
export const Subscriptions_ZovoEnergiaRec = record({ Name: text(), NIF: text(), Email: text(), MobilePhone: text(),
  Phone: text(), BrevantaCard: text() })
