import * as server from '../contracts/endpoints/sync'
import type { DataSet } from '../contracts/records/dataSets'
import { Sync_AppVersionRec, Sync_BalanceRec, UserProfileRec } from '../contracts/records/Velmora_CS'
import { DevicePreferences } from '../localdb/documents'
import { LocalDataSyncControl } from '../localdb/entities'
import { Settings_Change } from '../localdb/settings'
import { transaction } from '../localdb/write'
import { firstFeatureToggles, GetFeatureToggleById } from '../logging/featureToggles'
import { LogMessage, trace } from '../logging/messageLog'
import { givingWay, go, InvalidSession, type Of, screenInView, today } from '../runtime'
import {
  CreateOrUpdateLocal_AccountInfo,
  Update_SoccerLeaguePurchaseGames,
  UpdateLocal_AccountBalance,
  UpdateLocal_CampaignRatings,
  UpdateLocal_CarouselBanners,
  UpdateLocal_CarouselBanners_,
  UpdateLocal_CarouselCoupons,
  UpdateLocal_CarouselQuickActions,
  UpdateLocal_CarouselQuickActions_byQA,
  UpdateLocal_Carousels,
  UpdateLocal_Carousels_,
  UpdateLocal_ContextualHelp,
  UpdateLocal_EndPoints,
  UpdateLocal_ExternalApps,
  UpdateLocal_Information,
  UpdateLocal_Insignias,
  UpdateLocal_Relationships,
  UpdateLocal_StampsBook,
  UpdateLocal_StoresAndMarkers,
  UpdateLocal_TopUp,
  UpdateLocal_Transactions,
  UpdateLocal_UserInfo,
  UpdateLocal_Vouchers,
} from './appliers'
import { CreateOrUpdateAll_LocalEnvSustainability, CreateOrUpdateAll_LocalGamingCampaigns } from '../services/gaming'
import { UpdateLocal_HomePageCarouselCoupons } from '../services/homeCoupons'
import { GetFirstLocalCarousel_, GetLocalDataSyncControls } from './queries'
import { ShowStorageToSupport } from './support'
import { Velmora_MCS } from '../services/variables'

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

const isNewCarousel = () => GetFeatureToggleById('VL_APP_CarouselNewVersion')

/** Asks with one call what the phone lacks of these sets. */
export async function fetchSets(asked: Set<DataSet>) {
  const { LocalDataSyncControl: held } = await GetLocalDataSyncControls.first()
  // The feature may have come on after the carousels were written.
  if (isNewCarousel() && !(await GetFirstLocalCarousel_()).length) held.LastSyncCarouselsGUID = ''
  const Sync_Control = [...asked].map(DataSet => ({
    DataSet,
    LastSyncGUID: DataSet in versions ? held[versions[DataSet as Versioned]] : '',
  }))
  const [answer] = await Promise.all([
    // On a new phone somebody waits for it.
    held.Id ? givingWay(signal => server.Sync_Selective({ Sync_Control }, { signal })) : server.Sync_Selective({ Sync_Control }),
    asked.has('Carousels') && firstFeatureToggles(),
  ])
  return { answer, held }
}

/** Nothing came: what the phone has stands, and nobody takes the balance for today's. */
export const keepOld = async (asked: Set<DataSet>) => {
  if (asked.has('Balance')) await UpdateLocal_AccountBalance(Sync_BalanceRec({ Success: false }))
}

/** Writes those sets that have changed since they were asked for. `OfflineDataSync` lets no two of these run at once. */
export async function keepSets(asked: Set<DataSet>, { answer, held }: Awaited<ReturnType<typeof fetchSets>>) {
  const { Sync_AppVersion, Sync_OperationsFlags: orders, Sync_Transactions, UserProfile } = answer.Sync_Selective_CS
  if (!UserProfile.Valid) throw new InvalidSession('The session is over')
  Velmora_MCS.LastSyncServerDateTime = answer.ServerDateTime
  Log_SetDiffMinutesServerClient()

  // A card that was reported as lost, perhaps: the phone may be in other hands.
  if (answer.CheckedBlockedStatusWithSuccess && answer.IsBlockedCardOrAccount) void go('AccessUnavailable', {}, 'None')

  // The start knows what to do about a locked version or an order of the back office. Nobody is sent away from a till for it.
  else if ((Sync_AppVersion.Locked || orders.ResetPin || orders.RemoveAccount) && screenInView() === 'HomePage')
    void go('Splash', {}, 'None')

  const written = await write(answer, asked, held, isNewCarousel())
  if (onHomePage.some(set => asked.has(set))) await renewHomePage()
  if (asked.has('Vouchers') && answer.Sync_Selective_CS.Sync_Vouchers.Success) Velmora_MCS.LastSyncDay = today()
  if (answer.TEMP_ShowExtraLogs) ShowStorageToSupport().catch(error => trace('ShowStorageToSupport', error))
  const hasWritten = (...sets: DataSet[]) => sets.some(set => written.has(set))
  return {
    VouchersCalled: answer.VouchersCalled,
    /** They have no version that would tell. */
    TransactionsCalled: asked.has('Transactions') && Sync_Transactions.Success,
    VouchersUpdated: hasWritten('Vouchers', 'Insignias', 'CarouselCoupons') || (hasWritten('Carousels') && !isNewCarousel()),
    BannersUpdated: hasWritten('Carousels', 'CarouselBanners'),
    // Also a balance that couldn't be fetched is news: screens wait for it.
    BalanceUpdated: asked.has('Balance'),
    AppVersionInfo: Sync_AppVersion,
    UserInfo: UserProfile,
  }
}

export type Kept = Awaited<ReturnType<typeof keepSets>>

/** What a run gives back that wasn't answered. */
export const nothingKept: Kept = {
  VouchersCalled: false,
  TransactionsCalled: false,
  VouchersUpdated: false,
  BannersUpdated: false,
  BalanceUpdated: false,
  AppVersionInfo: Sync_AppVersionRec(),
  UserInfo: UserProfileRec(),
}

type Answer = Of<typeof server.Sync_Selective.outputs>

/** A set that didn't come, that the back end couldn't fetch or whose version is empty leaves the phone's as it is. */
async function write(answer: Answer, asked: Set<DataSet>, held: Held, isNewCarousel: boolean): Promise<Set<DataSet>> {
  const written = new Set<DataSet>()
  // Others may have written theirs since these were asked for.
  let { LocalDataSyncControl: known } = await GetLocalDataSyncControls.first()

  /** A set is written in one piece with its version: a page that is closed at any moment leaves both old or both new. */
  async function renew(set: Versioned, version: string, write: () => unknown) {
    if (!asked.has(set) || !version || version === held[versions[set]]) return
    known = { ...known, Id: 1, [versions[set]]: version }
    await transaction(() => {
      write()
      void LocalDataSyncControl.createOrUpdate(known)
    })
    written.add(set)
  }

  const {
    UserProfile: profile,
    Sync_AccountInfo: account,
    Sync_TopUp: topUp,
    Sync_BetaTesterStatus: betaTester,
    Sync_Balance: balance,
    Sync_Transactions: purchases,
    Sync_Vouchers: coupons,
    Sync_Insignias: brands,
    Sync_Stores: stores,
    Sync_StampsBookCampaign: stamps,
    Sync_QuickActions: quickActions,
    Sync_ExternalApps: apps,
    Sync_ContextualHelp: help,
    Sync_CampaignRatings: ratings,
    Sync_Information: information,
    Sync_Relationship: relationships,
  } = answer.Sync_Selective_CS
  const {
    Sync_Carousels: carousels,
    Sync_CarouselBanners: banners,
    Sync_CarouselCoupons: slots,
    Sync_CarouselQuickActions: places,
    Sync_EndPoints: endPoints,
  } = answer.Sync_Selective_Carousels_CS
  const {
    Sync_Selective_CMS_CS: managed,
    Sync_Selective_Gaming_CS: games,
    Sync_Selective_Env_Sustainability: tasks,
    Sync_SoccerLeaguePurchaseGames: matches,
  } = answer

  if (asked.has('UserProfile') && profile.Success) await UpdateLocal_UserInfo(profile)
  if (asked.has('AccountInfo') && account) await CreateOrUpdateLocal_AccountInfo(account)
  if (asked.has('TopUp') && topUp) await UpdateLocal_TopUp(topUp)
  if (asked.has('BetaTesterStatus') && betaTester)
    await Settings_Change(row => {
      Object.assign(row, betaTester)
    })
  if (asked.has('Balance')) await UpdateLocal_AccountBalance(balance)

  await renew('Carousels', carousels.LastSyncCarouselsGUID, () => {
    if (managed && isNewCarousel) void UpdateLocal_Carousels_(managed.Carousels)
    void UpdateLocal_Carousels(carousels.CarouselDetail)
  })
  await renew('CarouselBanners', banners.LastSyncCaroucelBannersGUID, () => {
    if (managed) void UpdateLocal_CarouselBanners_(managed.Banners)
    void UpdateLocal_CarouselBanners(banners.Sync_CarouselBannersDetail)
  })
  await renew('Insignias', brands.LastSyncInsigniasGUID, () => UpdateLocal_Insignias(brands.InsigniaDetail))
  if (coupons.Success) await renew('Vouchers', coupons.LastSyncVouchersGUID, () => UpdateLocal_Vouchers(coupons.Sync_VouchersDetails))
  await renew('CarouselCoupons', slots.LastSyncCaroucelCouponsGUID, () => UpdateLocal_CarouselCoupons(slots.Sync_CaroucelcouponsDetail))
  await renew('EndPoints', endPoints.LastSyncEndPointsGUID, () => UpdateLocal_EndPoints(endPoints.EndPoints))
  await renew('QuickActions', quickActions.LastSyncQuickActionsGUID, () =>
    UpdateLocal_CarouselQuickActions_byQA(quickActions.Sync_QuickActionsDetails),
  )
  // They place the quick actions, and would be lost on a phone that hasn't got those yet.
  const { LastSyncQuickActionsGUID } = quickActions
  if (LastSyncQuickActionsGUID && LastSyncQuickActionsGUID === known.LastSyncQuickActionsGuid)
    await renew('CarouselQuickActions', places.LastSyncCarouselQuickActionsGUID, () =>
      UpdateLocal_CarouselQuickActions(places.Sync_CarouselQuickActionsDetails),
    )

  if (asked.has('GamingCampaigns') && games) await CreateOrUpdateAll_LocalGamingCampaigns(games)
  if (asked.has('Env_Sustainability') && tasks) await CreateOrUpdateAll_LocalEnvSustainability(tasks)
  if (asked.has('SoccerLeaguePurchaseGames') && matches) await Update_SoccerLeaguePurchaseGames(matches)
  if (asked.has('Transactions') && purchases.Success) await UpdateLocal_Transactions(purchases.Sync_TransactionsDetails)
  await renew('StampsBook', stamps.SyncControlGUID, () => UpdateLocal_StampsBook(stamps.Sync_StampsBookDetails))
  await renew('Stores', stores.SyncControlGUID, () => UpdateLocal_StoresAndMarkers(stores))
  await renew('ContextualHelp', help.LastSyncContextualHelpGUID, () => UpdateLocal_ContextualHelp(help.ContextualHelpDetail))
  await renew('ExternalApps', apps.LastSyncExternalAppGUID, () => UpdateLocal_ExternalApps(apps.ExternalAppDetails))
  await renew('CampaignRatings', ratings.LastSyncCampaignRatingsGUID, () => UpdateLocal_CampaignRatings(ratings.Sync_CampaignRatings))
  await renew('Information', information.LastSyncInformationsGUID, () => UpdateLocal_Information(information.InformationDetail))
  await renew('Relationships', relationships.LastSyncRelationshipsGUID, () => UpdateLocal_Relationships(relationships.RelationshipDetail))
  return written
}

/** Other coupons may be due even where nothing changed, since it is another day. */
async function renewHomePage() {
  await UpdateLocal_HomePageCarouselCoupons()
  if ((await DevicePreferences.read()).HomepageCarouselsSyncing)
    await DevicePreferences.change(device => {
      device.HomepageCarouselsSyncing = false
    })
}

/** A clock that is wrong explains coupons and codes that seem over. */
function Log_SetDiffMinutesServerClient() {
  const minutes = Math.round((Date.now() - Date.parse(Velmora_MCS.LastSyncServerDateTime)) / 60_000)
  if (minutes) LogMessage(`The phone's clock is ${minutes} minutes off`, 'Sync_Selective')
}
