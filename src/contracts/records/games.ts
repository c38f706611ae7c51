import { boolean, date, integer, list, long, named, record, text } from '../../runtime/record'
import { ifSent } from './Velmora_CS'

export const GamingCampaignRec = record({
  Id: long(),
  /** Empty: the game's own title stands. */
  Name: text(),
  CampaignCode: long(),
  /** Nobody plays before they have said that they are of age. */
  IsValidateAge: boolean(),
  AgeValidationText: text(),
  AgeValidationTextEN: text(),
  TermsConditionsText: text(),
  /** Its ground is light, and takes dark words. */
  IsDark: boolean(),
})

/** One possible outcome. Its number is its place on the game's picture, from 1 on. */
export const GamingAwardInfoRec = record({ CustomId: integer(), IsSpinAgain: boolean(), IsNoReward: boolean() })

/** The outcome that is drawn for this play. */
export const GamingAwardWinnerRec = record({
  CustomId: integer(),
  IsSpinAgain: boolean(),
  IsNoReward: boolean(),
  Title: text(),
  Title_EN: text(),
  ImagePath: text(),
  /** The last day of its coupon. */
  DueDate: date(),
})

/** A play: all that may come out, and what does. An answer without a winner is no win, but a draw that failed. */
export const GamingAwardsGetRec = record({ GamingAwardsInfo: list(GamingAwardInfoRec), GamingAwardWinner: ifSent(GamingAwardWinnerRec) })

/** What a campaign tells in its game: the brand of the week, or how it is played. */
export const GamingInAppsRec = record({ Title: text(), Title_EN: text(), Description: text(), Description_EN: text(), ImagePath: text() })

/** How one screen of a campaign looks. */
export const GamingCampaignScreensRec = record({ BackgroundColor: text(), ImagePath: text(), ImagePath_ScratchBackground: text() })

/** Without an `Id` the campaign isn't running. */
export const GamingCampaignTimeFrameRec = record({ Id: long(), EndDate: date() })

/** A campaign that is over, */
export const GamingHistoricalCampaignRec = record({
  ImagePath: text(), Title: text(), Subtitle: text(), Subtitle_EN: text(), Description: text(), Description_EN: text(),
})
/** and as the cardholder reads of it. */
export const GamingHistoryRec = record({ ImagePath: text(), Title: text(), SubTitle: text(), Description: text() })

export const MGBoardRec = record({ Id: named('id', long()), ImgSource: named('image', text()) })

export const SnakeSymbolRec = record({
  SymbolName: text(), SymbolUrl: text(), SymbolColor: text(),
  /** How often it comes, against the others. */
  SymbolProbabibility: integer(),
  SnakeCampaignPeriodId: long(),
})
