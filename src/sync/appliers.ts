import type { Sync_CarouselQuickActionsDetailsRec } from '../contracts/Velmora_AppCarousels_CS'
import type * as core from '../contracts/Velmora_CS'
import { AppFeatures, Balance, DataStructure_BalanceRec, GetDataKeys, UserPreferences } from '../localdb/documents'
import {
  LocalAccountBalanceItem, LocalAccountBalanceItemsDetail, LocalAccountInfo, LocalCampaignRating, LocalCampaignRatingFeedbackOptions, LocalCarousel,
  LocalCarousel_, LocalCarouselBanner, LocalCarouselBanner_, LocalCarouselCoupon, LocalCarouselQuickActions, LocalContextualHelp, LocalData,
  LocalEndPoint, LocalExternalApp, LocalInformation, LocalInsignia, LocalInsigniaExtended, LocalMapMarker, LocalRelationship,
  LocalSoccerLeaguePurchaseGames, LocalStampBook, LocalStore, LocalTopUp, LocalTransaction, LocalUserInfo, LocalVoucher,
} from '../localdb/entities'
import type { Entity } from '../localdb/entity'
import { sql } from '../localdb/query'
import { execute, transaction } from '../localdb/write'
import { nullMoment } from '../runtime/dates'
import { sum } from '../runtime/numbers'
import { toJSON, type Of } from '../runtime/record'

/** Makes a table hold what the back end has. Rows that stay keep their keys and what is the phone's own. */
const renew = <Row>(entity: Entity<Row>) => (rows: Partial<Row>[]) => entity.replaceAll(rows.map(row => entity(row)))

export const UpdateLocal_Carousels = renew(LocalCarousel)
export const UpdateLocal_Carousels_ = renew(LocalCarousel_)
export const UpdateLocal_CarouselBanners = renew(LocalCarouselBanner)
export const UpdateLocal_CarouselBanners_ = renew(LocalCarouselBanner_)
export const UpdateLocal_CarouselCoupons = renew(LocalCarouselCoupon)
export const UpdateLocal_EndPoints = renew(LocalEndPoint)
export const UpdateLocal_ExternalApps = renew(LocalExternalApp)
export const UpdateLocal_ContextualHelp = renew(LocalContextualHelp)
export const UpdateLocal_StampsBook = renew(LocalStampBook)
export const UpdateLocal_Transactions = renew(LocalTransaction)
export const UpdateLocal_Vouchers = renew(LocalVoucher)
export const Update_SoccerLeaguePurchaseGames = renew(LocalSoccerLeaguePurchaseGames)

export const UpdateLocal_Information = (rows: Of<typeof core.Sync_InformationDetailRec>[]) =>
  renew(LocalInformation)(rows.map(row => ({ ...row, Id: row.InformationId })))

export const UpdateLocal_Relationships = (rows: Of<typeof core.Sync_RelationshipDetailRec>[]) =>
  renew(LocalRelationship)(rows.map(row => ({ ...row, Id: row.RelationshipId })))

export const UpdateLocal_Insignias = (rows: Of<typeof core.InsigniaDetailRec>[]) => transaction(() => {
  void renew(LocalInsignia)(rows)
  void renew(LocalInsigniaExtended)(rows)
})

/** The phone's own marker stays. */
export const UpdateLocal_StoresAndMarkers = ({ Sync_Store }: Of<typeof core.Sync_StoresRec>) => transaction(() => {
  void renew(LocalStore)(Sync_Store)
  void execute(sql`delete from LocalMapMarker where not IsMe`)
  void LocalMapMarker.createOrUpdateAll(Sync_Store.map(store => LocalMapMarker(store)))
})

export const UpdateLocal_CampaignRatings = (campaigns: Of<typeof core.Campaign_ForsyncRec>[]) => transaction(() => {
  void renew(LocalCampaignRating)(campaigns.map(campaign => ({ ...campaign, Id: campaign.ID })))
  void renew(LocalCampaignRatingFeedbackOptions)(campaigns.flatMap(({ ID, Campaign_MoreFeedback }) =>
    Campaign_MoreFeedback.map(option => ({ ...option, LocalCampaignRating: ID, CampaignId: ID }))))
})

export const UpdateLocal_CarouselQuickActions_byQA = renew(LocalCarouselQuickActions)

/** Places the quick actions, unless the cardholder has placed them. */
export const UpdateLocal_CarouselQuickActions = (places: Of<typeof Sync_CarouselQuickActionsDetailsRec>[]) => transaction(() => {
  const isFree = sql`not exists (select 1 from LocalCarouselQuickActions where UpdatedByClientAt <> ${nullMoment})`
  void execute(sql`update LocalCarouselQuickActions set QuickActionPosition = 0, CarouselId = null, CarouselQuickActionsId = null where ${isFree}`)
  for (const place of places) void execute(sql`
    update LocalCarouselQuickActions
    set QuickActionPosition = ${place.QuickActionPosition}, CarouselId = ${place.CarouselId}, CarouselQuickActionsId = ${place.CarouselQuickActionsId}
    where QuickActionId = ${place.QuickActionId} and ${isFree}`)
})

/** A balance that couldn't be fetched leaves the last one standing and says so. */
export async function UpdateLocal_AccountBalance({ Sync_BalanceDetails, Success }: Of<typeof core.Sync_BalanceRec>) {
  if (!Success) {
    await Balance.change(balance => { Object.assign(balance, { InSync: false, LastSyncSuccess: false }) })
    return
  }
  const { Sync_AccountBalanceItemList, BalanceItemsDetailList } = Sync_BalanceDetails
  const balance = { Value: sum(Sync_AccountBalanceItemList.map(({ Value }) => Value)), InSync: false, LastSyncSuccess: true }
  await transaction(() => {
    void renew(LocalAccountBalanceItem)(Sync_AccountBalanceItemList)
    void renew(LocalAccountBalanceItemsDetail)(BalanceItemsDetailList)
    void LocalData.createOrUpdate({ Key: GetDataKeys().Keys.Balance, Value: toJSON(DataStructure_BalanceRec, balance) })
  })
}

export async function UpdateLocal_UserInfo({ UserId, Name, UserInfo }: Of<typeof core.UserProfileRec>) {
  await renew(LocalUserInfo)([{ ...UserInfo, UserProfile_UserId: UserId, UserProfile_UserName: Name }])
  await UserPreferences.write(UserInfo.Preferences)
  await AppFeatures.write(UserInfo.AppFeatures)
}

/** The phone keeps its mailing token where the account comes without one. */
export const CreateOrUpdateLocal_AccountInfo = (account: Of<typeof core.Sync_AccountInfoRec>) => transaction(() => {
  void renew(LocalAccountInfo)([account])
  if (account.MailingToken) void execute(sql`update LocalAccountInfo set MailingToken = ${account.MailingToken}`)
})

export const UpdateLocal_TopUp = (topUp: Of<typeof core.Sync_TopUpRec>) => renew(LocalTopUp)(topUp.TopUpLevelCode ? [{ ...topUp, Id: 1 }] : [])
