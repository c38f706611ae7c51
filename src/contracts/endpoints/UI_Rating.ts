import { serverAction } from '../../runtime/endpoint'
import { boolean, integer, list, long, text } from '../../runtime/record'
import { Campaign_MoreFeedbackRec, CampaignMoreFeedbackRec, CampaignUserRatingsRec } from '../records/Velmora_CS'
import { createRatingLogAt } from './UI_Transactions'

const area = 'Velmora/UI_Rating/RatingArea'

/** The reasons that go with a score, and how they are asked for. */
export const GetCampaignFeedbackInfo = serverAction(area, 'GetCampaignFeedbackInfo', { CampaignId: long(), GivenRating: integer() },
  { OptionsList: list(Campaign_MoreFeedbackRec), MoreFeedback: CampaignMoreFeedbackRec })

export const RatingLog_Create = createRatingLogAt(area)

/** Keeps how the app was rated. A refusal says why. */
const createAt = (place: string) =>
  serverAction(`Velmora/UI_Rating/${place}`, 'CampaignUserRatings_Create', { CampaingUserRatings: CampaignUserRatingsRec }, { IsSuccess: boolean(), ErrorMessage: text() })
export const CampaignUserRatings_Create = { APP_CampaignRating: createAt('APP_CampaignRating'), Rating_MoreFeedback: createAt('Rating_MoreFeedback') }
