// The whole contract with the back end, also what this app doesn't read.

import { apart, boolean, date, dateTime, decimal, endDate, integer, list, long, markup, orElse, record, rows, text, type Attribute, words } from '../../../runtime/record'
import { UserProfileRec } from './identity'
import { Sync_InformationDetailRec } from './information'
import { CaseTypificationDetailRec, Sync_AppVersionRec } from './orders'

/** What the back end leaves out wasn't fetched: no empty set, and nothing to write. */
export const ifSent = <T>(set: Attribute<T>): Attribute<T | undefined> =>
  ({ ...orElse(set, () => undefined), fresh: () => undefined, write: value => value && set.write(value) })

// The rows of the synchronisation carry what the phone keeps of them, under the same names.

export const Sync_StoreRec = record({
  Id: long(),
  RentalStoreID: text(),
  Address: words(),
  Latitude: decimal(),
  Longitude: decimal(),
  Name: words(),
  OpeningAndClosingHourDescrip: text(),
  Telephone: text(),
  InsigniaId: long(),
  IsPaymentWithAppEnabled: boolean(),
  IsActive: boolean(),
  IsAdministrativeStore: boolean(),
  IsParkingLotEnabled: boolean(),
  /** The store's marker on the map, as JSON with single quotes: `{'icon':'/art/pins/zefi.svg'}`. */
  MarkerOptions: text(),
})

/** One store by itself. */
export const StoreDetailRec = Sync_StoreRec

/** A store brand with its rules for recovered purchases and ratings. */
export const InsigniaDetailRec = record({
  Id: long(),
  Name: text(),
  Label: text(),
  Code_Upper: text(),
  Color: text(),
  Priority: integer(),
  ImagePath: text(),
  ThumbnailPath: text(),
  DarkImagePath: text(),
  DarkThumbnailPath: text(),
  NumberOfStores: long(),
  InsigniaId_Parent: long(),
  CanReturnReceipt: boolean(),
  FaviconLightPath: text(),
  FaviconDarkPath: text(),
  RecoveryTransactions: boolean(),
  RecoveryCoupons: boolean(),
  RecoveryDays: integer(),
  RecoveryTimes: integer(),
  RecoveryInterval: integer(),
  ShowCouponVerifier: boolean(),
  HasPostTransactionRating: boolean(),
})

/** An advantage or a partner brand. */
export const Sync_RelationshipDetailRec = record({
  RelationshipId: long(),
  RelationshipTypeId: integer(),
  Title: words(),
  Subtitle: words(),
  Label: words(),
  Description: text(),
  ImagePath: text(),
})

export const ContextualHelpDetailRec = record({
  ContextId: integer(),
  Title: words(),
  SubTilte: words(),
  ImagePath: text(),
  Text: words(),
  ButtonPrimary: words(),
  LinkPrimary: integer(),
  ButtonSecondary: words(),
  LinkSecondary: integer(),
  StartDate: date(),
  EndDate: date(),
  IsActive: boolean(),
})

/** The holder of the card account. */
export const Sync_AccountInfoRec = record({
  AccountAddress: text(),
  AccountNumber: long(),
  City: text(),
  DateOfBirth: date(),
  Email: text(),
  FamilySize: integer(),
  PhonePrefix: text(),
  MobilePhoneNumber: text(),
  Name: text(),
  PhoneNumber: text(),
  PostalCode: text(),
  /** "Feminino" or "Masculino". */
  Sex: text(),
  UrlPortalSite: text(),
  /** Empty where the back end hasn't got it at hand; the phone keeps the one it has. */
  MailingToken: text(),
})

export const Sync_AccountBalanceItemRec = record({ Code: text(), Description: text(), DescriptionEN: text(), Value: decimal() })

export const BalanceItemsDetailRec = record({
  Code: text(),
  Description: text(),
  DescriptionEN: text(),
  Amount: decimal(),
  AmountUseable: decimal(),
  /** Until then the usable amount can be spent; from then on the rest, where there is one. */
  Date: dateTime(),
})

export const Sync_BalanceDetailsRec = record({
  /** Together they are the balance. */
  Sync_AccountBalanceItemList: list(Sync_AccountBalanceItemRec),
  /** The parts of it that can only be spent until a day, or from a moment on. */
  BalanceItemsDetailList: list(BalanceItemsDetailRec),
})

export const Sync_VouchersDetailRec = record({
  CouponId: text(),
  StartDate: date(),
  VoucherId: text(),
  DueDate: endDate(),
  Amount: decimal(),
  /** How `Amount` counts: "Percentage", "Euros" or "EurosALitre". With any other one, `CouponTitle` names the saving. */
  Type: text(),
  /** What it is kept for: mostly nothing, else "AppExclusive", "XmasExclusive", "WeekendOnly" or "OnlineOnly". */
  CouponType: text(),
  Description: words(),
  DescriptionExtTitle: words(),
  DescriptionMessage: words(),
  CouponTitle: words(),
  IsRebateAuthorized: boolean(),
  InsigniaId: long(),
  DiscountPath: text(),
  IsVariableValue: boolean(),
  Discont_SymbolImagePath: text(),
})

export const Sync_TransactionsDetailsRec = record({
  Date: date(),
  Amount: decimal(),
  TransactionApiId: text(),
  RetailStoreId: text(),
  TransactionTypeLabel: text(),
  TransactionTypeId: integer(),
  TransactionReason: text(),
  PosID: text(),
  Rating: decimal(),
  Message: text(),
})

export const ExternalAppDetailsRec = record({
  ExternalAppId: integer(),
  Title: words(),
  Description: words(),
  AndroidEndpoint: text(),
  AndroidEndpointNotInstalled: text(),
  iOSEndpoint: text(),
  iOSEndpointNotInstalled: text(),
  Order: integer(),
  IsActive: boolean(),
  ImagePath: text(),
  AndroidScheme: text(),
  iOSScheme: text(),
})

export const Sync_StampsBookDetailsRec = record({
  Id: long(),
  CampaignName: words(),
  Conditions: markup(),
  /** "Stamps", or another kind of loyalty campaign. */
  LMCampaignType: text(),
  Description: words(),
  ImagePath: text(),
  StartDate: date(),
  EndDate: endDate(),
  StampsAvailable: integer(),
  StampsPerBook: integer(),
  AwardsAvailable: integer(),
  AwardName: words(),
  IsDematerialized: boolean(),
  /** The brands whose purchases give stamps, their ids joined with ",". */
  InsigniaIds: text(),
  /** The same in English. */
  CampaignName_EN: words(),
  Conditions_EN: markup(),
  Description_EN: words(),
  AwardName_EN: words(),
})

/** A reason that the cardholder can pick after rating. */
export const Campaign_MoreFeedbackRec = record({ OptionId: long(), Value: text(), IsMandatoryText: boolean() })

/** A request to rate the app or a purchase. */
export const Campaign_ForsyncRec = record({
  ID: long(),
  CampaignName: text(),
  Title: words(),
  Description: words(),
  Button_Text: words(),
  ScaleMaximumRating: integer(),
  Morefeedback: boolean(),
  Screen: text(),
  IsPostTransaction: boolean(),
  IsHomepage: boolean(),
  Campaign_MoreFeedback: list(Campaign_MoreFeedbackRec),
})

/** A quick action that the cardholder can have. */
export const Sync_QuickActionsDetailsRec = record({
  QuickActionId: long(),
  Name: words(),
  NameEN: words(),
  ShowAppEditMode: boolean(),
  AllowsPersonalization: boolean(),
  StartDate: date(),
  EndDate: date(),
  ContextId: integer(),
  Context_QA_label: text(),
  /** Its sign: "Bag", "Card", "Euro", "Games", "Heart", "Info", "Stamp", "Store", "Ticket" or "Wallet". */
  Context_QA_ClassFont: text(),
})

export const Sync_TopUpRec = record({ TopUpLevelCode: text(), TopUpEndDate: date(), IsRecurrent: boolean(), Value: integer() })

// A data set travels with its version, a text that changes whenever the set does. An empty version is none: the phone keeps what it has.

export const Sync_StoresRec = record({ Sync_Store: rows(Sync_StoreRec), SyncControlGUID: text() })
export const Sync_InsigniasRec = record({ InsigniaDetail: rows(InsigniaDetailRec), LastSyncInsigniasGUID: text() })
export const Sync_InformationRec = record({ InformationDetail: rows(Sync_InformationDetailRec), LastSyncInformationsGUID: text() })
export const Sync_RelationshipRec = record({ RelationshipDetail: rows(Sync_RelationshipDetailRec), LastSyncRelationshipsGUID: text() })
export const Sync_ContextualHelpRec = record({ ContextualHelpDetail: rows(ContextualHelpDetailRec), LastSyncContextualHelpGUID: text() })
export const Sync_ExternalAppsRec = record({ ExternalAppDetails: rows(ExternalAppDetailsRec), LastSyncExternalAppGUID: text() })
export const Sync_StampsBookCampaignRec = record({ Sync_StampsBookDetails: rows(Sync_StampsBookDetailsRec), SyncControlGUID: text() })
export const Sync_CampaignRatingsRec = record({ Sync_CampaignRatings: rows(Campaign_ForsyncRec), LastSyncCampaignRatingsGUID: text() })
export const Sync_QuickActionsRec = record({ Sync_QuickActionsDetails: rows(Sync_QuickActionsDetailsRec),
  LastSyncQuickActionsGUID: text() })

export const Sync_CaseTypificationsRec = record({ CaseTypificationDetail: rows(CaseTypificationDetailRec),
  LastSyncCaseTypificationsGUID: text() })

// `Success` is false when the back end couldn't fetch the set.

export const Sync_VouchersRec = record({ Sync_VouchersDetails: rows(Sync_VouchersDetailRec),
  LastSyncVouchersGUID: text(), Success: boolean(true) })
export const Sync_TransactionsRec = record({ Sync_TransactionsDetails: rows(Sync_TransactionsDetailsRec), Success: boolean(true) })
export const Sync_BalanceRec = record({ Sync_BalanceDetails: Sync_BalanceDetailsRec, Success: boolean(true) })

export const Sync_OperationsFlagsRec = record({ ResetPin: boolean(), RemoveAccount: boolean(), UnblockNumber: boolean() })
export const Sync_BetaTesterStatusRec = record({ IsBetaTester: boolean(), IsActiveBetaTester: boolean() })
export const Sync_PaymentStatusRec = record({ IsBlockedDigitalPayments: boolean() })

export const Sync_Selective_CSRec = record(apart({
  Sync_Stores: Sync_StoresRec,
  Sync_Insignias: Sync_InsigniasRec,
  Sync_Information: Sync_InformationRec,
  Sync_Relationship: Sync_RelationshipRec,
  Sync_ContextualHelp: Sync_ContextualHelpRec,
  Sync_AccountInfo: ifSent(Sync_AccountInfoRec),
  Sync_Balance: orElse(Sync_BalanceRec, () => Sync_BalanceRec({ Success: false })),
  Sync_Vouchers: orElse(Sync_VouchersRec, () => Sync_VouchersRec({ Success: false })),
  Sync_Transactions: orElse(Sync_TransactionsRec, () => Sync_TransactionsRec({ Success: false })),
  Sync_OperationsFlags: Sync_OperationsFlagsRec,
  UserProfile: UserProfileRec,
  Sync_ExternalApps: Sync_ExternalAppsRec,
  Sync_AppVersion: Sync_AppVersionRec,
  Sync_StampsBookCampaign: Sync_StampsBookCampaignRec,
  Sync_BetaTesterStatus: ifSent(Sync_BetaTesterStatusRec),
  Sync_PaymentStatus: Sync_PaymentStatusRec,
  Sync_CampaignRatings: Sync_CampaignRatingsRec,
  Sync_QuickActions: Sync_QuickActionsRec,
  Sync_TopUp: ifSent(Sync_TopUpRec),
}))
