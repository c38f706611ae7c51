import type { Sync_CarouselQuickActionsDetailsRec } from '../contracts/records/Velmora_AppCarousels_CS'
import type * as core from '../contracts/records/Velmora_CS'
import { AppFeatures, Balance, UserPreferences } from '../localdb/documents'
import {
  LocalAccountBalanceItem,
  LocalAccountBalanceItemsDetail,
  LocalAccountInfo,
  LocalCampaignRating,
  LocalCampaignRatingFeedbackOptions,
  LocalCarousel,
  LocalCarousel_,
  LocalCarouselBanner,
  LocalCarouselBanner_,
  LocalCarouselCoupon,
  LocalCarouselQuickActions,
  LocalContextualHelp,
  LocalEndPoint,
  LocalExternalApp,
  LocalInformation,
  LocalInsignia,
  LocalInsigniaExtended,
  LocalMapMarker,
  LocalRelationship,
  LocalSoccerLeaguePurchaseGames,
  LocalStampBook,
  LocalStore,
  LocalTopUp,
  LocalTransaction,
  LocalUserInfo,
  LocalVoucher,
} from '../localdb/entities'
import { sql } from '../localdb/query'
import { execute, transaction } from '../localdb/write'
import { type Day, nullMoment, type Of, sum, today } from '../runtime'

export const UpdateLocal_Carousels = LocalCarousel.replaceAll
export const UpdateLocal_Carousels_ = LocalCarousel_.replaceAll
export const UpdateLocal_CarouselBanners = LocalCarouselBanner.replaceAll
export const UpdateLocal_CarouselBanners_ = LocalCarouselBanner_.replaceAll
export const UpdateLocal_CarouselCoupons = LocalCarouselCoupon.replaceAll
export const UpdateLocal_EndPoints = LocalEndPoint.replaceAll
export const UpdateLocal_ExternalApps = LocalExternalApp.replaceAll
export const UpdateLocal_StampsBook = LocalStampBook.replaceAll
export const UpdateLocal_Transactions = LocalTransaction.replaceAll
export const Update_SoccerLeaguePurchaseGames = LocalSoccerLeaguePurchaseGames.replaceAll

/** Another card for the same place begins on another day, and nobody has seen it yet. Its words may only have changed their language. */
export const UpdateLocal_ContextualHelp = (cards: Of<typeof core.ContextualHelpDetailRec>[]) =>
  transaction(() => {
    for (const { ContextId, StartDate } of cards)
      void execute(sql`update LocalContextualHelp set IsWatched = false where ContextId = ${ContextId} and StartDate <> ${StartDate}`)
    void LocalContextualHelp.replaceAll(cards)
  })

export const UpdateLocal_Information = (rows: Of<typeof core.Sync_InformationDetailRec>[]) =>
  LocalInformation.replaceAll(rows.map(row => ({ ...row, Id: row.InformationId })))

export const UpdateLocal_Relationships = (rows: Of<typeof core.Sync_RelationshipDetailRec>[]) =>
  LocalRelationship.replaceAll(rows.map(row => ({ ...row, Id: row.RelationshipId })))

/** Coupons of no brand, or of one that the phone doesn't know yet, are the programme's own: every list has them under a brand. */
function signCoupons() {
  void execute(sql`update LocalVoucher set InsigniaId = -1 where InsigniaId is null`)
  void execute(sql`
    insert into LocalInsignia (Id, Name, ImagePath, ThumbnailPath, Priority)
    select distinct InsigniaId, 'Velmora', '/art/velmora.svg', '/art/velmora.svg', 999 from LocalVoucher where InsigniaId not in (select Id from LocalInsignia)`)
}

export const UpdateLocal_Vouchers = (rows: Of<typeof core.Sync_VouchersDetailRec>[]) =>
  transaction(() => {
    void LocalVoucher.replaceAll(rows)
    signCoupons()
  })

/** A coupon filter that names a brand holds for the brands under it, new ones among them, and for coupons of no brand. */
export const UpdateLocal_Insignias = (rows: Of<typeof core.InsigniaDetailRec>[]) =>
  transaction(() => {
    void execute(sql`delete from LocalInsignia where Id > 0 and Id not in ${rows.map(({ Id }) => Id)}`)
    void LocalInsignia.renewAll(rows)
    void execute(
      sql`update LocalInsignia set CouponsFilter = true where InsigniaId_Parent in (select Id from LocalInsignia where CouponsFilter)`,
    )
    void LocalInsigniaExtended.replaceAll(rows)
    signCoupons()
  })

/**
 * Purchases and distances name their store by its code: one without a code gets one of its own, or it had those of others. Where a store
 * has moved, the closed one may still be sent under the same code: the open one has it.
 */
const byCode = (stores: Of<typeof core.Sync_StoreRec>[]) => {
  const coded = stores.map(store => ({ ...store, RentalStoreID: store.RentalStoreID || `Id ${store.Id}` }))
  const openLast = coded.sort((one, other) => Number(one.IsActive) - Number(other.IsActive))
  return [...new Map(openLast.map(store => [store.RentalStoreID, store])).values()]
}

/** The phone's own marker stays, and so does a store that is gone where something was bought there: the purchase has its name from it. */
export const UpdateLocal_StoresAndMarkers = ({ Sync_Store }: Of<typeof core.Sync_StoresRec>) =>
  transaction(() => {
    const stores = byCode(Sync_Store)
    const isGone = sql`Id not in ${stores.map(({ Id }) => Id)}`
    void execute(sql`
    delete from LocalStore where ${isGone} and (RentalStoreID in ${stores.map(({ RentalStoreID }) => RentalStoreID)}
      or RentalStoreID not in (select RetailStoreId from LocalTransaction))`)
    void execute(sql`update LocalStore set IsActive = false where ${isGone}`)
    void LocalStore.renewAll(stores)
    void execute(sql`delete from LocalMapMarker where not IsMe`)
    void LocalMapMarker.createOrUpdateAll(stores.map(store => LocalMapMarker(store)))
  })

export const UpdateLocal_CampaignRatings = (campaigns: Of<typeof core.Campaign_ForsyncRec>[]) =>
  transaction(() => {
    void LocalCampaignRating.replaceAll(campaigns.map(campaign => ({ ...campaign, Id: campaign.ID })))
    void LocalCampaignRatingFeedbackOptions.replaceAll(
      campaigns.flatMap(({ ID, Campaign_MoreFeedback }) =>
        Campaign_MoreFeedback.map(option => ({ ...option, LocalCampaignRating: ID, CampaignId: ID })),
      ),
    )
  })

/** No day comes after it: what begins then isn't shown. */
const never: Day = '9999-12-31'

/** One that is withdrawn leaves its place behind, for the day on which it is sent again. */
export const UpdateLocal_CarouselQuickActions_byQA = (actions: Of<typeof core.Sync_QuickActionsDetailsRec>[]) =>
  transaction(() => {
    void execute(sql`update LocalCarouselQuickActions set StartDate = ${never}, ContextId = null`)
    void LocalCarouselQuickActions.renewAll(actions)
  })

/** Places the quick actions, those to come among them, unless the cardholder has placed them. */
export const UpdateLocal_CarouselQuickActions = (places: Of<typeof Sync_CarouselQuickActionsDetailsRec>[]) =>
  transaction(() => {
    const isFree = sql`not exists (select 1 from LocalCarouselQuickActions where UpdatedByClientAt <> ${nullMoment})`
    void execute(
      sql`update LocalCarouselQuickActions set QuickActionPosition = 0, CarouselId = null, CarouselQuickActionsId = null where ${isFree}`,
    )
    for (const { QuickActionId, QuickActionPosition, CarouselId, CarouselQuickActionsId } of places)
      void execute(sql`
    insert into LocalCarouselQuickActions (QuickActionId, StartDate, QuickActionPosition, CarouselId, CarouselQuickActionsId)
    select ${QuickActionId}, ${never}, ${QuickActionPosition}, ${CarouselId}, ${CarouselQuickActionsId} where ${isFree}
    on conflict (QuickActionId) do update set QuickActionPosition = excluded.QuickActionPosition, CarouselId = excluded.CarouselId,
    CarouselQuickActionsId = excluded.CarouselQuickActionsId`)
  })

/** A balance that couldn't be fetched leaves the last one standing and says so. */
export async function UpdateLocal_AccountBalance({ Sync_BalanceDetails, Success }: Of<typeof core.Sync_BalanceRec>) {
  if (!Success) {
    if (await Balance.find())
      await Balance.change(balance => {
        Object.assign(balance, { InSync: false, LastSyncSuccess: false })
      })
    return
  }
  const { Sync_AccountBalanceItemList, BalanceItemsDetailList } = Sync_BalanceDetails
  await transaction(() => {
    void LocalAccountBalanceItem.replaceAll(Sync_AccountBalanceItemList)
    void LocalAccountBalanceItemsDetail.replaceAll(BalanceItemsDetailList)
    const Value = sum(Sync_AccountBalanceItemList.map(({ Value }) => Value))
    void Balance.write({ Value, InSync: false, LastSyncSuccess: true, Day: today() })
  })
}

export const UpdateLocal_UserInfo = ({ UserId, Name, UserInfo }: Of<typeof core.UserProfileRec>) =>
  transaction(() => {
    void LocalUserInfo.replaceAll([{ ...UserInfo, UserProfile_UserId: UserId, UserProfile_UserName: Name }])
    void UserPreferences.write(UserInfo.Preferences)
    void AppFeatures.write(UserInfo.AppFeatures)
  })

/** The phone keeps its mailing token where the account comes without one. */
export const CreateOrUpdateLocal_AccountInfo = (account: Of<typeof core.Sync_AccountInfoRec>) =>
  transaction(() => {
    void LocalAccountInfo.replaceAll([account])
    if (account.MailingToken) void execute(sql`update LocalAccountInfo set MailingToken = ${account.MailingToken}`)
  })

export const UpdateLocal_TopUp = (topUp: Of<typeof core.Sync_TopUpRec>) =>
  LocalTopUp.replaceAll(topUp.TopUpLevelCode ? [{ ...topUp, Id: 1 }] : [])
