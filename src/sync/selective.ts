import * as server from '../contracts/Velmora_MCS'
import type { DataSet } from '../contracts/Velmora_MCS'
import { DevicePreferences } from '../localdb/documents'
import { LocalDataSyncControl } from '../localdb/entities'
import { Settings_Change } from '../localdb/settings'
import { transaction } from '../localdb/write'
import { GetFeatureToggleById } from '../logging/featureToggles'
import { LogMessage } from '../logging/messageLog'
import { InvalidSession } from '../runtime/errors'
import type { Of } from '../runtime/record'
import {
  CreateOrUpdateLocal_AccountInfo, Update_SoccerLeaguePurchaseGames, UpdateLocal_AccountBalance, UpdateLocal_CampaignRatings, UpdateLocal_CarouselBanners,
  UpdateLocal_CarouselBanners_, UpdateLocal_CarouselCoupons, UpdateLocal_CarouselQuickActions, UpdateLocal_CarouselQuickActions_byQA, UpdateLocal_Carousels,
  UpdateLocal_Carousels_, UpdateLocal_ContextualHelp, UpdateLocal_EndPoints, UpdateLocal_ExternalApps, UpdateLocal_Information, UpdateLocal_Insignias,
  UpdateLocal_Relationships, UpdateLocal_StampsBook, UpdateLocal_StoresAndMarkers, UpdateLocal_TopUp, UpdateLocal_Transactions, UpdateLocal_UserInfo,
  UpdateLocal_Vouchers,
} from './appliers'
import { CreateOrUpdateAll_LocalEnvSustainability, CreateOrUpdateAll_LocalGamingCampaigns } from './gaming'
import { UpdateLocal_HomePageCarouselCoupons } from './homeCoupons'
import { GetLocalDataSyncControls } from './queries'
import { Velmora_MCS } from './variables'

/** Where the phone keeps the versions of the sets that have one. */
const versions = {
  Carousels: 'LastSyncCarouselsGUID',
  CarouselBanners: 'LastSyncCarouselBannersGUID',
  CarouselCoupons: 'LastSyncCarouselCouponsGUID',
  CarouselQuickActions: 'LastSyncCarouselQuickActionsGUID',
  EndPoints: 'LastSyncEndPointsGUID',
  Vouchers: 'LastSyncVouchersGUID',
  Insignias: 'LastSyncInsigniaGUID',
  Stores: 'LastSyncStoresGUID',
  ExternalApps: 'LastSyncExternalAppsGUID',
  CampaignRatings: 'LastSyncCampaignRatingGuid',
  QuickActions: 'LastSyncQuickActionsGuid',
  ContextualHelp: 'LastSyncContextualHelpGUID',
  Information: 'LastSyncInformationsGUID',
  Relationships: 'LastSyncRelationshipsGUID',
  StampsBook: 'LastSyncStampsBookGUID',
} as const satisfies Partial<Record<DataSet, keyof Held>>
type Versioned = keyof typeof versions
type Held = Of<typeof LocalDataSyncControl>

const onHomePage: DataSet[] = ['Carousels', 'CarouselBanners', 'CarouselCoupons', 'Vouchers']

/** Fetches data sets with one call and writes those that have changed. `OfflineDataSync` sees to it that no two of these run at once. */
export async function Sync_Selective(asked: Set<DataSet>) {
  const { LocalDataSyncControl: held } = await GetLocalDataSyncControls.first()
  const answer = await server.Sync_Selective({
    Sync_Control: [...asked].map(DataSet => ({ DataSet, LastSyncGUID: DataSet in versions ? held[versions[DataSet as Versioned]] : '' })),
  })
  const { Sync_AppVersion, UserProfile } = answer.Sync_Selective_CS
  if (!UserProfile.Valid) throw new InvalidSession('The session is over')
  Velmora_MCS.LastSyncServerDateTime = answer.ServerDateTime
  Log_SetDiffMinutesServerClient()

  const isNewCarousel = GetFeatureToggleById('VL_APP_CarouselNewVersion')
  const written = await write(answer, asked, held, isNewCarousel)
  if (onHomePage.some(set => asked.has(set))) await renewHomePage()
  const hasWritten = (...sets: DataSet[]) => sets.some(set => written.has(set))
  return {
    VouchersCalled: answer.VouchersCalled,
    VouchersUpdated: hasWritten('Vouchers', 'Insignias', 'CarouselCoupons') || (hasWritten('Carousels') && !isNewCarousel),
    BannersUpdated: hasWritten('Carousels', 'CarouselBanners'),
    // Also a balance that couldn't be fetched is news: screens wait for it.
    BalanceUpdated: asked.has('Balance'),
    AppVersionInfo: Sync_AppVersion,
    UserInfo: UserProfile,
  }
}

/** A set that didn't come, that the back end couldn't fetch or whose version is empty leaves the phone's as it is. */
async function write(answer: Of<typeof server.Sync_Selective.outputs>, asked: Set<DataSet>, held: Held, isNewCarousel: boolean): Promise<Set<DataSet>> {
  const written = new Set<DataSet>()

  /** A set is written in one piece with its version: a page that is closed at any moment leaves both old or both new. */
  async function renew(set: Versioned, version: string, write: () => unknown) {
    if (!asked.has(set) || !version || version === held[versions[set]]) return
    held = { ...held, Id: 1, [versions[set]]: version }
    await transaction(() => {
      write()
      void LocalDataSyncControl.createOrUpdate(held)
    })
    written.add(set)
  }

  const {
    UserProfile, Sync_AccountInfo, Sync_TopUp, Sync_BetaTesterStatus, Sync_Balance, Sync_Transactions, Sync_Vouchers, Sync_Insignias, Sync_Stores, Sync_StampsBookCampaign,
    Sync_QuickActions, Sync_ExternalApps, Sync_ContextualHelp, Sync_CampaignRatings, Sync_Information, Sync_Relationship,
  } = answer.Sync_Selective_CS
  const { Sync_Carousels, Sync_CarouselBanners, Sync_CarouselCoupons, Sync_CarouselQuickActions, Sync_EndPoints } = answer.Sync_Selective_Carousels_CS
  const { Sync_Selective_CMS_CS, Sync_Selective_Gaming_CS, Sync_Selective_Env_Sustainability, Sync_SoccerLeaguePurchaseGames } = answer

  if (asked.has('UserProfile') && UserProfile.Success) await UpdateLocal_UserInfo(UserProfile)
  if (asked.has('AccountInfo') && Sync_AccountInfo) await CreateOrUpdateLocal_AccountInfo(Sync_AccountInfo)
  if (asked.has('TopUp') && Sync_TopUp) await UpdateLocal_TopUp(Sync_TopUp)
  if (asked.has('BetaTesterStatus') && Sync_BetaTesterStatus) await Settings_Change(row => { Object.assign(row, Sync_BetaTesterStatus) })
  if (asked.has('Balance')) await UpdateLocal_AccountBalance(Sync_Balance)

  if (Sync_Selective_CMS_CS) {
    const { Carousels, Banners } = Sync_Selective_CMS_CS
    await renew('Carousels', Sync_Carousels.LastSyncCarouselsGUID, () => {
      if (isNewCarousel) void UpdateLocal_Carousels_(Carousels)
      void UpdateLocal_Carousels(Sync_Carousels.CarouselDetail)
    })
    await renew('CarouselBanners', Sync_CarouselBanners.LastSyncCaroucelBannersGUID, () => {
      void UpdateLocal_CarouselBanners_(Banners)
      void UpdateLocal_CarouselBanners(Sync_CarouselBanners.Sync_CarouselBannersDetail)
    })
  }
  await renew('Insignias', Sync_Insignias.LastSyncInsigniasGUID, () => UpdateLocal_Insignias(Sync_Insignias.InsigniaDetail))
  if (Sync_Vouchers.Success) await renew('Vouchers', Sync_Vouchers.LastSyncVouchersGUID, () => UpdateLocal_Vouchers(Sync_Vouchers.Sync_VouchersDetails))
  await renew('CarouselCoupons', Sync_CarouselCoupons.LastSyncCaroucelCouponsGUID, () => UpdateLocal_CarouselCoupons(Sync_CarouselCoupons.Sync_CaroucelcouponsDetail))
  await renew('EndPoints', Sync_EndPoints.LastSyncEndPointsGUID, () => UpdateLocal_EndPoints(Sync_EndPoints.EndPoints))
  await renew('QuickActions', Sync_QuickActions.LastSyncQuickActionsGUID, () => UpdateLocal_CarouselQuickActions_byQA(Sync_QuickActions.Sync_QuickActionsDetails))
  await renew('CarouselQuickActions', Sync_CarouselQuickActions.LastSyncCarouselQuickActionsGUID, () =>
    UpdateLocal_CarouselQuickActions(Sync_CarouselQuickActions.Sync_CarouselQuickActionsDetails))
  if (asked.has('GamingCampaigns') && Sync_Selective_Gaming_CS) await CreateOrUpdateAll_LocalGamingCampaigns(Sync_Selective_Gaming_CS)
  if (asked.has('Env_Sustainability') && Sync_Selective_Env_Sustainability) await CreateOrUpdateAll_LocalEnvSustainability(Sync_Selective_Env_Sustainability)
  if (asked.has('SoccerLeaguePurchaseGames') && Sync_SoccerLeaguePurchaseGames) await Update_SoccerLeaguePurchaseGames(Sync_SoccerLeaguePurchaseGames)
  await renew('StampsBook', Sync_StampsBookCampaign.SyncControlGUID, () => UpdateLocal_StampsBook(Sync_StampsBookCampaign.Sync_StampsBookDetails))
  if (asked.has('Transactions') && Sync_Transactions.Success) await UpdateLocal_Transactions(Sync_Transactions.Sync_TransactionsDetails)
  await renew('Stores', Sync_Stores.SyncControlGUID, () => UpdateLocal_StoresAndMarkers(Sync_Stores))
  await renew('ContextualHelp', Sync_ContextualHelp.LastSyncContextualHelpGUID, () => UpdateLocal_ContextualHelp(Sync_ContextualHelp.ContextualHelpDetail))
  await renew('ExternalApps', Sync_ExternalApps.LastSyncExternalAppGUID, () => UpdateLocal_ExternalApps(Sync_ExternalApps.ExternalAppDetails))
  await renew('CampaignRatings', Sync_CampaignRatings.LastSyncCampaignRatingsGUID, () => UpdateLocal_CampaignRatings(Sync_CampaignRatings.Sync_CampaignRatings))
  await renew('Information', Sync_Information.LastSyncInformationsGUID, () => UpdateLocal_Information(Sync_Information.InformationDetail))
  await renew('Relationships', Sync_Relationship.LastSyncRelationshipsGUID, () => UpdateLocal_Relationships(Sync_Relationship.RelationshipDetail))
  return written
}

/** Other coupons may be due even where nothing changed, since it is another day. */
async function renewHomePage() {
  await UpdateLocal_HomePageCarouselCoupons()
  if ((await DevicePreferences.read()).HomepageCarouselsSyncing) await DevicePreferences.change(device => { device.HomepageCarouselsSyncing = false })
}

/** A clock that is wrong explains coupons and codes that seem over. */
function Log_SetDiffMinutesServerClient() {
  const minutes = Math.round((Date.now() - Date.parse(Velmora_MCS.LastSyncServerDateTime)) / 60_000)
  if (minutes) void LogMessage(`The phone's clock is ${minutes} minutes ahead`, 'Sync_Selective')
}
