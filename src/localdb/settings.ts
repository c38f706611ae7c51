import type { Of } from '../runtime/record'
import { DevicePreferences } from './documents'
import * as entities from './entities'
import { LocalData, LocalSettings, LocalUserInfo } from './entities'
import { transaction } from './write'
import { inTurn } from './inTurn'
import { query, sql } from './query'

export type Settings = Of<typeof LocalSettings>

const GetSettingsRow = query({ LocalSettings }, () => sql`from LocalSettings`, 1)

export async function Settings_Get(): Promise<{ LocalSettings: Settings; Empty: boolean }> {
  const [row] = await GetSettingsRow()
  return { LocalSettings: row?.LocalSettings ?? LocalSettings(), Empty: !row }
}

/** The settings row; on a new phone its start values. */
export const GetLocalSettings = async () => (await Settings_Get()).LocalSettings

/** There is one row, whatever key the given one has. */
const write = async (row: Settings) => void await LocalSettings.createOrUpdate({ ...row, Id: 1 })

/** Writes the whole row, also what others have changed since it was read: `Settings_Change` is nearly always what you want. */
export const Settings_Set = (row = LocalSettings()) => inTurn(() => write(row))

/** Reads the row afresh, changes it and writes it as one step; gives back what is stored now. */
export const Settings_Change = (change: (row: Settings) => void): Promise<Settings> => inTurn(async () => {
  const row = await GetLocalSettings()
  change(row)
  await write(row)
  return row
})

export const DeleteRecoverSessionToken = () => Settings_Change(row => { row.Token = '' })

/** The signed-in user; no row before the first sign-in. */
export const GetLocalUserInfo = query({ LocalUserInfo }, () => sql`from LocalUserInfo`, 1)

export const ClearUserInfo = LocalUserInfo.deleteAll

/** What stands in these tables belongs to the card, not to the phone. */
const personal = [
  entities.LocalUserInfo, entities.LocalAccountInfo, entities.LocalAccountBalanceItem, entities.LocalAccountBalanceItemsDetail,
  entities.LocalTransaction, entities.LocalTransactionDetail, entities.LocalSavings, entities.LocalTopUp,
  entities.LocalVoucher, entities.LocalVoucherExtended, entities.LocalRecoverVoucher, entities.LocalHomePageCarouselCoupon,
  entities.LocalCarouselCoupon, entities.LocalCarouselQuickActions, entities.LocalTurnTicket, entities.LocalStampBook,
  entities.LocalGamingCampaigns, entities.LocalSustainability, entities.LocalSoccerLeaguePurchaseGames,
  entities.LocalCampaignRating, entities.LocalCampaignRatingFeedbackOptions,
  entities.LocalDataSyncControl,
]

/** Another cardholder signs in: nothing of the former one stays. Brands, stores, help and the tutorials seen do. */
export async function ClearCardholderData() {
  const device = await DevicePreferences.read()
  await transaction(() => {
    for (const entity of personal) void entity.deleteAll()
    void LocalData.deleteAll()
  })
  await DevicePreferences.write({ ...device, NumberRetry: 3, RecoveryPinRetry: 0, UseBiometric: false, BiometricType: '' })
  await Settings_Change(row => { Object.assign(row, { Token: '', IsBetaTester: false, IsActiveBetaTester: false, SnakeLastEntryCampaignId: 0 }) })
}
