import { boolean, integer, long, record, text } from '../../runtime/record'

/** How a purchase was rated. Each has one rating: a later one takes its place. */
export const RatingLogRec = record({
  Id: long(),
  TransactionId: text(),
  CampaignId: long(),
  Rating: integer(),
  /** The reasons that were picked, with ";" between. */
  Reasons: text(),
  Feedback: text(),
  WishToBeContacted: boolean(),
})
