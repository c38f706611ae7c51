// The whole contract with the back end, also what this app doesn't read.

import { boolean, date, dateTime, decimal, integer, list, long, record, text, words } from '../../runtime/record'

export const BL_CompetitionRec = record({
  Id: integer(),
  Name: text(),
  Type: text(),
  TermsAndConditions: text(),
  HasGames: boolean(),
  IsCup: boolean(),
})

export const BL_MatchWeekRec = record({
  MatchWeek_Id: integer(),
  MatchWeek_Shortname: words(),
  MatchWeek_Fullname: words(),
  MatchWeekShortName_EN: words(),
  MatchWeekFullName_EN: words(),
})

/** A match of the league, or a game of the cup. */
export const BL_FixturesRec = record({
  Id: long(),
  CompetitionId: integer(),
  MatchWeekId: integer(),
  TeamHomeId: integer(),
  TeamHomeLabel: text(),
  TeamHomeImage: text(),
  TeamAwayId: integer(),
  TeamAwayLabel: text(),
  TeamAwayImage: text(),
  MatchDate: dateTime(),
  Stadium: text(),
  StartSelling_Date: dateTime(),
  EndSelling_Date: dateTime(),
  Price: decimal(),
  /** What the member of a club pays for the one place that is theirs. */
  MemberPrice: decimal(),
  IsSoldOut: boolean(),
  /** It is sold as places in the stadium; else as vouchers, which are exchanged for them there. */
  IsTicket: boolean(),
})

/** A game that the cardholder has vouchers or tickets for. */
export const BL_TicketsInfoRec = record({
  GameId: text(),
  CupGameId: text(),
  IsCup: boolean(),
  IsTicket: boolean(),
  TeamA: text(),
  TeamAImage: text(),
  TeamB: text(),
  TeamBImage: text(),
  MatchWeekPT: words(),
  MatchWeekEN: words(),
  MatchDate: dateTime(),
  Stadium: text(),
  Quantity: integer(),
})

/** What a phone holds for a game while its owner pays. */
export const ReservationRec = record({
  Vouchers: integer(),
  MemberVouchers: integer(),
  /** Where the supporters sit apart: whose side it is. */
  TeamId: integer(),
  Amount: decimal(),
  /** The phone counts them itself: its clock may differ from the back end's. */
  SecondsLeft: integer(),
})

export const VoucherListRec = record({
  Id: text(),
  GameId: text(),
  /** What the bars say. */
  Code: text(),
  /** The bars, as an SVG picture. */
  BarcodeImage: text(),
  /** Empty without a club. */
  MembershipNumber: text(),
  /** It opens the gate itself; a voucher is exchanged for a ticket first. */
  IsTicket: boolean(),
  /** Whose supporters sit there; empty where everybody does. */
  Side: text(),
})

/** A place at a cup game, in its holder's name. */
export const TicketListRec = record({
  Id: text(),
  CupGameId: text(),
  Code: text(),
  /** The code as an SVG picture. */
  QrCodeImage: text(),
  MatchDate_WeekDay: text(),
  MatchDate_Day: date(),
  MatchDate_Time: text(),
  Name: text(),
  Sector: text(),
  Row: text(),
  Seat: text(),
  /** Whose supporter the holder is. */
  Side: text(),
})

// What the league's back office keeps. The app reads none of it.

export const BL_CompetitionGamesRec = record({ CompetitionId: integer(), CountGames: long() })
export const BL_CompetitionsRec = record({ IdCompeticao: text(), Competicao: text() })
export const BL_SeasonRec = record({ IdEpoca: long(), Epoca: text(), CodigoEpoca: text(), Competicoes: list(BL_CompetitionsRec) })
export const BL_CupGamesWrongTicketsRec = record({ OldBarCode: text(), NewBarCode: text(), AccountNumber: integer(50) })
