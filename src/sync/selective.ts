import * as server from '../contracts/endpoints/sync'
import type { DataSet } from '../contracts/records/dataSets'
import { Sync_BalanceRec } from '../contracts/records/Velmora_CS'
import { DevicePreferences } from '../localdb/documents'
import { LocalDataSyncControl } from '../localdb/entities'
import { Settings_Change } from '../localdb/settings'
import { transaction } from '../localdb/write'
import { firstFeatureToggles, GetFeatureToggleById } from '../logging/featureToggles'
import { LogMessage, trace } from '../logging/messageLog'
import { go, InvalidSession, leadsOut, type Of, screenInView, today } from '../runtime'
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

type Held = Of<typeof LocalDataSyncControl>

const onHomePage: DataSet[] = ['Carousels', 'CarouselBanners', 'CarouselCoupons', 'Vouchers']

const isNewCarousel = () => GetFeatureToggleById('VL_APP_CarouselNewVersion')

/** Asks with one call what the phone lacks of these sets. */
export async function fetchSets(asked: Set<DataSet>) {
  const { LocalDataSyncControl: held } = await GetLocalDataSyncControls.first()
  // The feature may have come on after the carousels were written.
  if (isNewCarousel() && !(await GetFirstLocalCarousel_()).length)
    Object.assign(held, { LastSyncCarouselsGUID: '', LastSyncCarouselBannersGUID: '' })
  const Sync_Control = [...asked].map(DataSet => {
    const { column } = keepers[DataSet]
    return { DataSet, LastSyncGUID: column ? held[column] : '' }
  })
  const [answer] = await Promise.all([server.Sync_Selective({ Sync_Control }), asked.has('Carousels') && firstFeatureToggles()])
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
  else if ((Sync_AppVersion.Locked || orders.ResetPin || orders.RemoveAccount) && screenInView() === 'HomePage' && leadsOut('order'))
    void go('Splash', {}, 'None')

  const written = await write(answer, asked, held)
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

type Answer = Of<typeof server.Sync_Selective.outputs>

const setsIn = ({ Sync_Selective_CS, Sync_Selective_Carousels_CS, ...others }: Answer) => ({
  ...Sync_Selective_CS,
  ...Sync_Selective_Carousels_CS,
  ...others,
})
type Sets = ReturnType<typeof setsIn>

/** Written whenever it came. */
interface Plain {
  column?: undefined
  write(sets: Sets): unknown
}
/** Written when its version has changed. */
interface Versioned {
  /** Where the phone keeps the version. */
  column: Exclude<keyof Held, 'Id'>
  version(sets: Sets): string
  /** Something of it didn't come: it comes again. */
  isHalf?(sets: Sets): boolean
  write(sets: Sets): unknown
}

const lacksEditors = ({ Sync_Selective_CMS_CS: editors }: Sets) => !editors && isNewCarousel()

/** In this order. What didn't come, what the back end couldn't fetch and what has an empty version leaves the phone's as it is. */
const keepers: Record<DataSet, Plain | Versioned> = {
  UserProfile: { write: ({ UserProfile: user }) => user.Success && UpdateLocal_UserInfo(user) },
  AccountInfo: { write: ({ Sync_AccountInfo: account }) => account && CreateOrUpdateLocal_AccountInfo(account) },
  TopUp: { write: ({ Sync_TopUp: topUp }) => topUp && UpdateLocal_TopUp(topUp) },
  BetaTesterStatus: {
    write: ({ Sync_BetaTesterStatus: status }) =>
      status &&
      Settings_Change(row => {
        Object.assign(row, status)
      }),
  },
  Balance: { write: sets => UpdateLocal_AccountBalance(sets.Sync_Balance) },
  Carousels: {
    column: 'LastSyncCarouselsGUID',
    version: sets => sets.Sync_Carousels.LastSyncCarouselsGUID,
    isHalf: lacksEditors,
    write({ Sync_Carousels, Sync_Selective_CMS_CS: editors }) {
      if (editors && isNewCarousel()) void UpdateLocal_Carousels_(editors.Carousels)
      void UpdateLocal_Carousels(Sync_Carousels.CarouselDetail)
    },
  },
  CarouselBanners: {
    column: 'LastSyncCarouselBannersGUID',
    version: sets => sets.Sync_CarouselBanners.LastSyncCaroucelBannersGUID,
    isHalf: lacksEditors,
    write({ Sync_CarouselBanners, Sync_Selective_CMS_CS: editors }) {
      if (editors) void UpdateLocal_CarouselBanners_(editors.Banners)
      void UpdateLocal_CarouselBanners(Sync_CarouselBanners.Sync_CarouselBannersDetail)
    },
  },
  Insignias: {
    column: 'LastSyncInsigniaGUID',
    version: sets => sets.Sync_Insignias.LastSyncInsigniasGUID,
    write: sets => UpdateLocal_Insignias(sets.Sync_Insignias.InsigniaDetail),
  },
  Vouchers: {
    column: 'LastSyncVouchersGUID',
    version: ({ Sync_Vouchers: coupons }) => (coupons.Success ? coupons.LastSyncVouchersGUID : ''),
    write: sets => UpdateLocal_Vouchers(sets.Sync_Vouchers.Sync_VouchersDetails),
  },
  CarouselCoupons: {
    column: 'LastSyncCarouselCouponsGUID',
    version: sets => sets.Sync_CarouselCoupons.LastSyncCaroucelCouponsGUID,
    write: sets => UpdateLocal_CarouselCoupons(sets.Sync_CarouselCoupons.Sync_CaroucelcouponsDetail),
  },
  EndPoints: {
    column: 'LastSyncEndPointsGUID',
    version: sets => sets.Sync_EndPoints.LastSyncEndPointsGUID,
    write: sets => UpdateLocal_EndPoints(sets.Sync_EndPoints.EndPoints),
  },
  QuickActions: {
    column: 'LastSyncQuickActionsGuid',
    version: sets => sets.Sync_QuickActions.LastSyncQuickActionsGUID,
    write: sets => UpdateLocal_CarouselQuickActions_byQA(sets.Sync_QuickActions.Sync_QuickActionsDetails),
  },
  CarouselQuickActions: {
    column: 'LastSyncCarouselQuickActionsGUID',
    version: sets => sets.Sync_CarouselQuickActions.LastSyncCarouselQuickActionsGUID,
    write: sets => UpdateLocal_CarouselQuickActions(sets.Sync_CarouselQuickActions.Sync_CarouselQuickActionsDetails),
  },
  GamingCampaigns: { write: ({ Sync_Selective_Gaming_CS: games }) => games && CreateOrUpdateAll_LocalGamingCampaigns(games) },
  Env_Sustainability: {
    write: ({ Sync_Selective_Env_Sustainability: tasks }) => tasks && CreateOrUpdateAll_LocalEnvSustainability(tasks),
  },
  SoccerLeaguePurchaseGames: {
    write: ({ Sync_SoccerLeaguePurchaseGames: matches }) => matches && Update_SoccerLeaguePurchaseGames(matches),
  },
  Transactions: {
    write: ({ Sync_Transactions: purchases }) => purchases.Success && UpdateLocal_Transactions(purchases.Sync_TransactionsDetails),
  },
  StampsBook: {
    column: 'LastSyncStampsBookGUID',
    version: sets => sets.Sync_StampsBookCampaign.SyncControlGUID,
    write: sets => UpdateLocal_StampsBook(sets.Sync_StampsBookCampaign.Sync_StampsBookDetails),
  },
  Stores: {
    column: 'LastSyncStoresGUID',
    version: sets => sets.Sync_Stores.SyncControlGUID,
    write: sets => UpdateLocal_StoresAndMarkers(sets.Sync_Stores),
  },
  ContextualHelp: {
    column: 'LastSyncContextualHelpGUID',
    version: sets => sets.Sync_ContextualHelp.LastSyncContextualHelpGUID,
    write: sets => UpdateLocal_ContextualHelp(sets.Sync_ContextualHelp.ContextualHelpDetail),
  },
  ExternalApps: {
    column: 'LastSyncExternalAppsGUID',
    version: sets => sets.Sync_ExternalApps.LastSyncExternalAppGUID,
    write: sets => UpdateLocal_ExternalApps(sets.Sync_ExternalApps.ExternalAppDetails),
  },
  CampaignRatings: {
    column: 'LastSyncCampaignRatingGuid',
    version: sets => sets.Sync_CampaignRatings.LastSyncCampaignRatingsGUID,
    write: sets => UpdateLocal_CampaignRatings(sets.Sync_CampaignRatings.Sync_CampaignRatings),
  },
  Information: {
    column: 'LastSyncInformationsGUID',
    version: sets => sets.Sync_Information.LastSyncInformationsGUID,
    write: sets => UpdateLocal_Information(sets.Sync_Information.InformationDetail),
  },
  Relationships: {
    column: 'LastSyncRelationshipsGUID',
    version: sets => sets.Sync_Relationship.LastSyncRelationshipsGUID,
    write: sets => UpdateLocal_Relationships(sets.Sync_Relationship.RelationshipDetail),
  },
}

async function write(answer: Answer, asked: Set<DataSet>, held: Held): Promise<Set<DataSet>> {
  const written = new Set<DataSet>(),
    sets = setsIn(answer)
  // Others may have written theirs since these were asked for.
  let { LocalDataSyncControl: known } = await GetLocalDataSyncControls.first()
  for (const [set, keeper] of Object.entries(keepers) as [DataSet, Plain | Versioned][]) {
    if (!asked.has(set)) continue
    if (!keeper.column) {
      await keeper.write(sets)
      continue
    }
    const version = keeper.version(sets)
    if (!version || version === held[keeper.column]) continue
    known = { ...known, Id: 1, [keeper.column]: keeper.isHalf?.(sets) ? '' : version }
    // In one piece with its version: a page that is closed at any moment leaves both old or both new.
    await transaction(() => {
      keeper.write(sets)
      void LocalDataSyncControl.createOrUpdate(known)
    })
    written.add(set)
  }
  // An answer without a single version is one, too: a small programme has few of these sets.
  if (!known.Id) await LocalDataSyncControl.createOrUpdate({ ...known, Id: 1 })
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
