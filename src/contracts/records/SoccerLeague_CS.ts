import { boolean, dateTime, long, record, text } from '../../runtime/record'

export const CompetitionRec = record({ Id: long() })

/** A game that the cardholder bought tickets or vouchers for. */
export const Sync_SoccerLeaguePurchaseGamesRec = record({
  Id: long(),
  GameId: text(),
  GameDate: dateTime(),
  SoccerHomeName: text(),
  SoccerHomeImage: text(),
  SoccerVisitorName: text(),
  SoccerVisitorImage: text(),
  IsFanEngagementStart: boolean(),
})
