import { LocalData } from './entities'
import * as entities from './entities'
import { DevicePreferences } from './documents'
import { transaction } from './entity'
import { Settings_Change } from './settings'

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
