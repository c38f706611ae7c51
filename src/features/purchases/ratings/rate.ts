/*
 * Sends a purchase's rating to the back end, copies it to the local purchase row, and reports
 * ratings to the usage log. The two functions share the RatingLogRec shape but don't call each
 * other, so a caller that wants both must call both.
 */
import type { RatingLog_Create } from '../../../contracts/endpoints/purchases'
import { RatingLogRec } from '../../../contracts/records/Velmora_Logs_CS'
import { sql } from '../../../localdb/query'
import { execute } from '../../../localdb/write'
import { SendTransactionRatingLog } from '../../../logging/usageLog'
import { type Of, say } from '../../../runtime'
import { SnackBar } from '../../../services/messages'
import { keepSaved } from '../../../sync/run'

/** Separates the reasons that were picked. */
export const reasonBreak = '; '

/** Rates a purchase: once the back end has it, nobody is asked again. A refusal says why and changes nothing. */
export async function ratePurchase(create: typeof RatingLog_Create, rating: Partial<Of<typeof RatingLogRec>>): Promise<boolean> {
  // One full record serves both the request and the local update, so the two carry the same Rating
  // and TransactionId.
  const Source = RatingLogRec(rating)
  const { Success, ErrorMessage } = await create({ Source })
  if (Success)
    await keepSaved(() =>
      execute(sql`update LocalTransaction set Rating = ${Source.Rating} where TransactionApiId = ${Source.TransactionId}`),
    )
  else
    SnackBar(ErrorMessage || say('Ocorreu um erro, por favor tente novamente mais tarde.', 'Something went wrong. Please try again later.'))
  // False means a refusal that was already shown; an error thrown by create reaches the caller
  // instead.
  return Success
}

/**
 * The score goes out as text, so 4 becomes '4', and a campaign without a name is logged as
 * 'Default'.
 */
export const logRating = ({ TransactionId, Rating, Reasons, Feedback }: Of<typeof RatingLogRec>, Store: string, CampaignName: string) =>
  SendTransactionRatingLog({
    TransactionId,
    RatingScore: String(Rating),
    RatingReasons: Reasons,
    RatingFeedback: Feedback,
    Store,
    Campaign: CampaignName || 'Default',
  })
