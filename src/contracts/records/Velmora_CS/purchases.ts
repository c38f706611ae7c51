import { boolean, date, decimal, integer, long, record, text } from '../../../runtime/record'

/** A payment at the labs store that failed. */
export const TransactionsRec = record({ Date: date(), Amount: decimal(), RetailStoreName: text() })

/** How a campaign asks for more than a score. */
export const CampaignMoreFeedbackRec = record({ CampaignId: long(), HasMoreFeedback: boolean(), Title: text() })

/** What a cardholder answered to a request to rate the app: stars, reason and words may come one after the other. */
export const CampaignUserRatingsRec = record({ CampaignId: long(), Rating: integer(), Reason: text(), Feedback: text(), Platform: text() })
