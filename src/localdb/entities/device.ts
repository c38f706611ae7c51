import { boolean, date, dateTime, integer, long, text } from '../../runtime/record'
import { secret } from '../columns'
import { entity } from '../entity'

/** What the cardholder has seen and done on this phone, one row. What is shown once is True until then. */
export const LocalSettings = entity('LocalSettings', {
  Id: long(),
  /** Restores the session. */
  Token: secret('LocalSettings.Token'),
  LastRetryConnect: dateTime(),
  FlowIsCompleted: boolean(),
  IsBetaTester: boolean(),
  IsActiveBetaTester: boolean(),
  IsInTutorialDashboard: boolean(true),
  IsShowTopUpTutorial: boolean(true),
  IsShowPopupCouponStore: boolean(true),
  IsShowPaymentTutorial: boolean(true),
  IsShowParkingLotTutorial: boolean(true),
  IsShowSaveThePlanetTutorial: boolean(true),
  IsShowFootballLeague: boolean(true),
  IsShowFootballLeagueMember: boolean(true),
  IsShowTutorialChristmas: boolean(true),
  IsShowTutorialClubZEFI: boolean(true),
  IsShowProductExpTutorial: boolean(true),
  IsShowTutorialHalvesta: boolean(true),
  IsShowPeddyPaper: boolean(true),
  ShowLocationInApp: boolean(true),
  ShowOrbellePopup: boolean(true),
  SnakeIsShowTutorial: boolean(true),
  SnakeIsShowMultiplierX2: boolean(true),
  SnakeIsShowMultiplierX3: boolean(true),
  SnakeLastEntryCampaignId: long(),
  AskedPermission_Notification: boolean(),
  HasUserRejected_Notification: boolean(),
  UserRejected_NotifCount: integer(),
  UserRejected_NotifDate: date(),
})

/** Documents as JSON, under the names of `GetDataKeys`. */
export const LocalData = entity('LocalData', {
  Key: text(),
  Value: text(),
})

/** Which version of each of the server's data sets the phone holds, one row. */
export const LocalDataSyncControl = entity('LocalDataSyncControl', {
  Id: long(),
  LastSyncCarouselsGUID: text(),
  LastSyncInsigniaGUID: text(),
  LastSyncExternalAppsGUID: text(),
  LastSyncCampaignRatingGuid: text(),
  LastSyncCarouselCouponsGUID: text(),
  LastSyncQuickActionsGuid: text(),
  LastSyncVouchersGUID: text(),
  LastSyncStoresGUID: text(),
  LastSyncStampsBookGUID: text(),
  LastSyncContextualHelpGUID: text(),
  LastSyncInformationsGUID: text(),
  LastSyncRelationshipsGUID: text(),
  LastSyncCarouselBannersGUID: text(),
  LastSyncEndPointsGUID: text(),
  LastSyncCarouselQuickActionsGUID: text(),
})
