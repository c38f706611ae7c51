import { boolean, date, dateTime, integer, long, text } from '../../runtime/record'
import { own, reference, unique } from '../columns'
import { entity } from '../entity'

/** Campaigns of two kinds may have the same id. */
export const LocalGamingCampaigns = entity('LocalGamingCampaigns', {
  Id: long(),
  GamingCampaignId: long(),
  GamingCampaignTypeId: reference(integer()),
  ContextId: reference(integer()),
  BannerImagePath: text(),
  CanPlay: boolean(),
  EAN: text(),
  ShowCarousel: boolean(),
  Order: integer(),
})

/** A request to rate the app or a purchase, under the back end's campaign id. */
export const LocalCampaignRating = entity('LocalCampaignRating', {
  Id: long(),
  CampaignName: text(),
  Title: text(),
  Description: text(),
  Button_Text: text(),
  ScaleMaximumRating: integer(),
  Morefeedback: boolean(),
  /** The screen that asks, as the layouts name it. */
  Screen: text(),
  IsPostTransaction: boolean(),
  IsHomepage: boolean(),
  IsRated: own(boolean()),
})

export const LocalCampaignRatingFeedbackOptions = entity('LocalCampaignRatingFeedbackOptions', {
  Id: long(),
  LocalCampaignRating: reference(),
  CampaignId: reference(),
  OptionId: long(),
  Value: text(),
  IsMandatoryText: boolean(),
})

/** The tasks of the sustainability tree. */
export const LocalSustainability = entity('LocalSustainability', {
  Id: long(),
  EnvSustainabilityId: reference(),
  EnvSustainabilityBehaviourID: reference(),
  EAN: long(),
  Order: integer(),
  IsCompleted: boolean(),
  CompletedAt: dateTime(),
})

export const LocalStampBook = entity('LocalStampBook', {
  Id: long(),
  CampaignName: text(),
  Conditions: text(),
  LMCampaignType: text(),
  Description: text(),
  ImagePath: text(),
  StartDate: date(),
  EndDate: date(),
  StampsAvailable: integer(),
  StampsPerBook: integer(),
  /** Full books whose award waits to be received. */
  AwardsAvailable: integer(),
  AwardName: text(),
  IsDematerialized: boolean(),
  /** The brands whose purchases give stamps, joined with ",". */
  InsigniaIds: text(),
  /** The same in English. */
  CampaignName_EN: text(),
  Conditions_EN: text(),
  Description_EN: text(),
  AwardName_EN: text(),
})

/** The league games that the cardholder bought tickets or vouchers for. */
export const LocalSoccerLeaguePurchaseGames = entity('LocalSoccerLeaguePurchaseGames', {
  Id: long(),
  GameId: text(),
  GameDate: dateTime(),
  SoccerHomeName: text(),
  SoccerHomeImage: text(),
  SoccerVisitorName: text(),
  SoccerVisitorImage: text(),
  IsFanEngagementStart: boolean(),
})

/** The league games whose information was shown. */
export const LocalFootballLeaguePopup = entity('LocalFootballLeaguePopup', {
  GameId: text(),
})

/** The challenges of the food festival that were answered. */
export const LocalFoodFestChallenges_Played = entity('LocalFoodFestChallenges_Played', {
  Id: long(),
  ChallengeId: unique(long()),
})
