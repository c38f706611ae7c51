import { boolean, decimal, endDate, integer, list, long, markup, named, record, text, words, type Attribute } from '../../runtime/record'
import { ifSent } from './Velmora_CS'

/** As editors write it, "F0D272" or "#fff" too. Anything else is none, and the game has its own. */
export const colour: Attribute<string> = {
  ...text(),
  read(json) {
    const digits = /^\s*#?([\da-f]{3}|[\da-f]{6})\s*$/i.exec(String(json))?.[1] ?? ''
    return digits && `#${digits.length === 3 ? digits.replace(/./g, '$&$&') : digits}`
  },
}

export const GamingCampaignRec = record({
  Id: long(),
  /** Empty: the game's own title stands. */
  Name: words(),
  CampaignCode: long(),
  /** Nobody plays before they have said that they are of age. */
  IsValidateAge: boolean(),
  AgeValidationText: words(),
  AgeValidationTextEN: words(),
  TermsConditionsText: text(),
  /** The last day on which it can be played. */
  EndDate: endDate(),
  /** Its ground is light, and takes dark words. */
  IsDark: boolean(),
})

/** One possible outcome. Its number is its place on the game's picture, from 1 on. */
export const GamingAwardInfoRec = record({ CustomId: integer(), IsSpinAgain: boolean(), IsNoReward: boolean() })

const winner = {
  CustomId: integer(),
  IsSpinAgain: boolean(),
  IsNoReward: boolean(),
  Title: words(),
  Title_EN: words(),
  ImagePath: text(),
  /** The last day of its coupon. */
  DueDate: endDate(),
}

/** The outcome that is drawn for this play. */
export const GamingAwardWinnerRec = record(winner)

/** A play: all that may come out, and what does. An answer without a winner is no win, but a draw that failed. */
export const GamingAwardsGetRec = record({ GamingAwardsInfo: list(GamingAwardInfoRec), GamingAwardWinner: ifSent(GamingAwardWinnerRec) })

/** What a campaign tells in its game: the brand of the week, or how it is played. */
export const GamingInAppsRec = record({ Title: words(), Title_EN: words(), Description: words(), Description_EN: words(), ImagePath: text() })

/** How one screen of a campaign looks. */
export const GamingCampaignScreensRec = record({ BackgroundColor: colour, ImagePath: text(), ImagePath_ScratchBackground: text() })

/** Without an `Id` the campaign isn't running. */
export const GamingCampaignTimeFrameRec = record({ Id: long(), EndDate: endDate() })

/** A campaign that is over. */
export const GamingHistoricalCampaignRec = record({
  ImagePath: text(), Title: words(), Subtitle: words(), Subtitle_EN: words(), Description: words(), Description_EN: words(),
})
/** A campaign that is over, as the cardholder reads of it. */
export const GamingHistoryRec = record({ ImagePath: text(), Title: text(), SubTitle: text(), Description: text() })

export const MGBoardRec = record({ Id: named('id', long()), ImgSource: named('image', text()) })

export const SnakeSymbolRec = record({
  SymbolName: text(), SymbolUrl: text(), SymbolColor: text(),
  /** How often it comes, against the others. */
  SymbolProbabibility: integer(),
  SnakeCampaignPeriodId: long(),
})

/** A prize of the memory game. */
export const GamingAwardRec = record({
  ...winner,
  Guid: text(),
  /** The most turns with which it is won. */
  MaxFlips: integer(),
})

/** What a game for practice is answered with. */
export const MemoryGame_FunModeRec = record({ Title: words(), Title_EN: words(), Description: words(), Description_EN: words() })

/** Somebody's best game for practice; without a position there is none yet. */
export const MG_Ranking_With_SelfeRec = record({ Position: integer(), Name: text(), Plays: integer(), Time: decimal(), IsSelf: boolean() })

/** Without an `Id` no campaign runs. */
export const SnakeCampaignsTimeFramesRec = record({
  Id: long(), FirstEntryTittlePT: words(), FirstEntryTittleEN: words(), FirstEntryTextPT: markup(), FirstEntryTextEN: markup(),
  RulesTextPT: markup(), RulesTextEN: markup(),
})

/** A level from which on each fruit counts twice or three times. */
/** From so many points of the campaign on, each fruit counts more. */
export const SnakeTimeFrameMultipliersRec = record({ MultiplierFactor: integer(), From: integer(), Title: words(), Title_EN: words(),
  Description: words(), Description_EN: words() })

export const EnvironmentalSustainabilityRec = record({
  Id: long(),
  TermsAndConditions: text(),
  EndDate: endDate(),
  /** Real trees, planted for those that have grown here. */
  PlantedTrees: integer(),
})

export const EnvironmentalSustainability_BehaviourRec = record({
  Id: long(),
  /** An `EnvironmentalSustainability_Behaviour_Type`: it has a picture, and leads to where the habit is taken up. */
  TypeId: integer(),
  InstructionsPT: words(),
  InstructionsEN: words(),
})

/** Something worth knowing about trees and paper. */
export const EnvironmentalSustainability_GimmickRec = record({ TextPT: words(), TextEN: words() })
