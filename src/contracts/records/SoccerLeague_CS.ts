// The whole contract with the back end, also what this app doesn't read.

import { binary, boolean, dateTime, decimal, integer, long, record, text, words } from '../../runtime/record'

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

/** A ticket in the cart of a cup game, and who will hold it. */
export const BL_CupGameTicketRec = record({
  TicketId: integer(),
  Name: text(),
  /** The number of the holder's document ... */
  CC: text(),
  /** ... which is a citizen's card, or a passport. */
  IsCitizenCard: boolean(),
  IsNameValid: boolean(),
  IsCCValid: boolean(),
  IsCCUsed: boolean(),
})

export const CupGameSectorRec = record({
  Sector: integer(),
  Name: words(),
  Name_EN: words(),
  Floor: words(),
  Floor_EN: words(),
  Price: decimal(),
  PlacesLeft: integer(),
  CupTicketTypeId: integer(),
  CupGameTeamTicketId: integer(),
})

/** A document that holds a ticket already. */
export const CupGamesBlackListRec = record({ ClientId: text() })

const CupGamesTeamTicketRec = record({ Id: long() })
const TeamRec = record({ Id: long(), Label: text() })
const CupGamesRec = record({ Id: long(), Label: text() })

/** One side of a cup game. */
export const CupGamesTeamTicketTeamCupGamesRecord = record({ CupGamesTeamTicket: CupGamesTeamTicketRec,
  Team: TeamRec, CupGames: CupGamesRec })

/** How somebody found the show in the stadium, from 1 to 5. */
export const FanExperienceRatingRec = record({ GameId: long(), Rating: integer(), Comment: text() })

// What the league's back office keeps, exports and uploads. The app reads none of it.

export const CompetitionTypeRec = record({ Id: integer(), Label: text(), Order: integer(), Is_Active: boolean() })
export const MatchweekRec = record({
  Id: integer(), CompetitionTypeId: integer(), ShortName: text(), FullName: text(), ShortName_EN: text(), FullName_EN: text(),
  Order: integer(), Is_Active: boolean(),
})
export const ExportSoldTicketsRec = record({ TicketCode: text(), TeamA: text(), TeamB: text(), ClientID: text(), Name: text() })
export const ExportMembersRec = record({ IdTeam: text(), AccountNumber: text(), IdMember: text() })
export const UploadBlackListStrctRec = record({ ClientId: text() })
export const CupGamesImagesStrcRec = record({
  Filename: text(), MineType: text(), Content: binary(), ImagePath: text(), IsDelete: boolean(), IsHomeStadium: boolean(),
  IsAwayStadium: boolean(), IsGameIcon: boolean(),
})
export const Fix_CupBarcodesRec = record({ Barcode_Old: text(), Barcode_New: text() })
