// The whole contract with the back end, also what this app doesn't read.

import { boolean, date, decimal, endDate, integer, long, record, text, words } from '../../../runtime/record'
import { asItCame } from '../asItCame'

// The back end's small tables, as their rows travel. The rows that code knows by name stand in ../tables.ts.

const row = { Id: integer(), Label: text() }
const ordered = { ...row, Order: integer(), Is_Active: boolean() }
const orderedByText = { ...ordered, Id: text() }

/** A place of the app; as a quick action it has a caption and a picture of its own. */
export const ContextRec = record({ ...row, Primary: boolean(), QuickActionLabel: text(), CanBeQuickAction: boolean(true),
  QuickActionClassFont: text() })

export const AccountTransactionTypeRec = record(row)
export const RelationshipTypeRec = record(row)
export const EndPointTypeRec = record(row)
export const InformationTypeRec = record(row)
export const DataSyncControlTypeRec = record(row)
export const ApplicationLogCategoryRec = record({ Id: text(), Label: text() })

/** A tier of the fashion club, with its colours. */
export const ZefiTierRec = record({
  ...ordered,
  Color_Light: text(),
  Color_Dark: text(),
  Color_Locked_Light: text(),
  Color_Locked_Dark: text(),
  URL: text(),
})
export const ZefiTierPrizesRec = record({ Id: integer(), Label_PT: text(), Label_EN: text(), Order: integer(),
  Is_Active: boolean(), ZefiTierId: integer() })
export const DefaultDateRec = asItCame
/** Where a cardholder stands in the club, what was spent since the last update, and what is left to rise, or to stay at the top. */
export const ZefiSegmentsRec = record({ ZefiTierId: integer(), SpentAmount: decimal(), NextAmount: decimal(), FutureUpdateDate: date() })

/** A product that the cardholder tries in a store, and what reading its code wins. */
export const ProductExperimentationRec = record({
  Id: long(),
  Name: words(),
  Name_EN: words(),
  /** Where its code is. */
  Description: words(),
  Description_EN: words(),
  ImagePath: text(),
  EndDate: endDate(),
  /** In words as short as a price. */
  Prize: words(),
  PrizeDescription: words(),
  PrizeDescription_EN: words(),
  /** The cardholder has won it. */
  IsPlayed: boolean(),
})
export const ProductExperimentation_BarcodeRec = record({ Id: long(), ProductExperimentationId: long(), Barcode: text() })
/** With the store brand that offers it. */
export const ProductExperimentationInsigniaRec = record({ InsigniaImagePath: text(), InsigniaDarkImagePath: text(),
  ProductExperimentation: ProductExperimentationRec })

/** The savings that come with top-ups, and the badges of each level. */
export const TopUpLevelCodeRec = record(ordered)
export const TopUpBadgeImagesRec = record({
  ...row,
  Start: integer(),
  End: integer(),
  /** "5P" is a discount of 5 %, "5" are 5 € of balance. */
  Winnings: text(),
  TopUpLevelCodeId: integer(),
})

/** Airline miles that card balance buys. */
export const MilesRotaRec = record({ ...ordered, Prices: decimal(), Miles: integer(), ArticleCode: text(),
  ArticleFamily: text(), OperationCode: text() })

export const MyAccounMenuRec = record({ ...ordered, Title: text(), RequiresPin: boolean(), ShowInTopMenu: boolean(true) })
export const MyAccounMenu_SubMenuRec = record({ ...ordered, MyAccounMenuId: integer(), RequiresPin: boolean() })

export const ExternalAppRec = record({ ...row, Order: integer() })
export const ScreensRec = record({ ...ordered, ScreenName: text(), IsMobile: boolean() })

export const FeedbackTypeRec = record(ordered)
export const RatingScaleRec = record(ordered)
export const FileScopeRec = record(ordered)
export const UploadTypeRec = record(ordered)
export const PageDisplayTypeRec = record(ordered)
export const StampsImageTypesRec = record(ordered)
export const CountingMethodRec = record(orderedByText)
export const RegionRec = record(orderedByText)

/** A quick action that the cardholder can have, under the id of `LocalCarouselQuickActions.QuickActionId`. */
export const QuickActionRec = record({ Id: long(), Name: text(), NameEN: text(), ShowAppEditMode: boolean(),
  AllowsPersonalization: boolean(), ContextId: integer() })
