/*
 * Answers the app's sync request, in which the phone names the sets it wants and the version it
 * holds of each. A set reaches the answer only if it was asked for and `fails` doesn't hold it
 * back; long lists carry a digest as their version and come without rows when the phone has that
 * version. The coupons are read once and feed the vouchers, the banners and the coupon places, so
 * these agree within one answer. Flags, app version, server time and block status go out whatever
 * was asked.
 */
import * as carousels from '../../src/contracts/records/Velmora_AppCarousels_CS'
import * as core from '../../src/contracts/records/Velmora_CS'
import { Sync_Selective } from '../../src/contracts/endpoints/sync'
import { ApplicationInfo_Create } from '../../src/contracts/endpoints/support'
import { Get_Savings_LM } from '../../src/contracts/endpoints/profile'
import type { DataSet } from '../../src/contracts/records/dataSets'
import { Sync_Selective_Env_SustainabilityRec } from '../../src/contracts/records/Velmora_Gaming_CS'
import { DataAppFeaturesRec } from '../../src/contracts/records/Velmora_Users_CS'
import { isNullDate, now } from '../../src/runtime/dates'
import type { RecordType } from '../../src/runtime/record'
import { answer } from '../runtime/answer'
import { topUpPart, waitingBalance } from '../card/balance'
import { balanceOf, type Account } from '../runtime/cardholder'
import { inWords } from '../coupons/coupons.content'
import { ownCouponsOf } from '../coupons/store'
import { whole } from '../runtime/dataSets'
import { fails, switches } from '../development/switches'
import { canPlay } from '../games/games'
import { preferencesOn } from '../account/preferences'
import { externalApps } from '../more/apps.content'
import { insignias } from '../programme/brands'
import { personOf } from '../programme/cardholders'
import { gamingCampaigns } from '../games/games.content'
import { contextualHelp } from '../more/help.content'
import * as home from '../home/home.content'
import { information } from '../more/information.content'
import { savingsByMonth } from '../purchases/purchases.content'
import { relationships } from '../more/relationships.content'
import { stores } from '../programme/stores'
import { campaignsFor, ownMovementsOf, ownPurchasesOf, wordsOf } from '../purchases/purchases'
import { digest } from '../runtime/secrets'
import type { Caller } from '../runtime/sessions'
import { versionLock } from '../access/start.answers'

/**
 * Takes the whole caller, because the preferences hang on the session as well as on the account.
 * The postal code is read through `accountInfoOf`, so the profile and the account info can't show
 * different ones.
 */
const profileOf = ({ account, session }: Caller) =>
  core.UserProfileRec({
    UserId: String(account.VirtualCardNumber),
    Name: account.UserName,
    Success: true,
    UserInfo: core.UserInfoStructRec({
      PhoneNumber: account.PhoneNumber,
      UserProfile_PhoneCountry: account.PhoneCountryCode,
      UserProfile_PhoneNumber: account.PhoneNumber,
      CardNumber: account.CardNumber,
      UserProfile_VirtualCardNumbe: account.VirtualCardNumber,
      UserProfile_Email: account.Email,
      UserProfile_PostalCode: accountInfoOf(account).PostalCode,
      UserProfile_BlockedWrongPin: account.IsPinBlocked,
      Preferences: preferencesOn({ account, session }),
      AppFeatures: DataAppFeaturesRec({
        PlayBanner: true,
        ShowLocationInApp: true,
        ShowOrbellePopup: true,
        ShowVouchersPopup: true,
        ShowRoulette: true,
        ParkingLotIsAvailable: true,
        ShowUserChallenges: true,
      }),
    }),
  })

/**
 * `profileOf` reads PostalCode from this result although it isn't set here: it comes from `whole`,
 * so a plain record in its place would lose it.
 */
const accountInfoOf = (account: Account) => {
  const { AccountNumber, DateOfBirth } = personOf(account)
  return whole(core.Sync_AccountInfoRec, account, {
    AccountNumber,
    DateOfBirth,
    Name: account.Name,
    Email: account.Email,
    PhonePrefix: account.PhoneCountryCode,
    MailingToken: account.MailingTokens.MailingToken_AccountNumber,
  })
}

/**
 * A part with an end date stands in both lists: among the items, and again in the details with its
 * Value as Amount and AmountUseable. Waiting money stands in the details only, and no
 * AmountUseable is set for it. `Until` is a day without a time; noon UTC keeps it on the same
 * calendar day for clocks less than twelve hours away.
 */
const balanceSetOf = (account: Account) =>
  core.Sync_BalanceRec({
    Sync_BalanceDetails: {
      Sync_AccountBalanceItemList: balanceOf(account).map(part => core.Sync_AccountBalanceItemRec(part)),
      BalanceItemsDetailList: [
        ...balanceOf(account)
          .filter(({ Until }) => !isNullDate(Until))
          .map(({ Until, Value, ...part }) =>
            core.BalanceItemsDetailRec({ ...part, Amount: Value, AmountUseable: Value, Date: `${Until}T12:00:00.000Z` }),
          ),
        ...waitingBalance(account).map(({ Amount, From }) => core.BalanceItemsDetailRec({ ...topUpPart, Amount, Date: From })),
      ],
    },
  })

// What wasn't asked for, or fails, doesn't look the same everywhere: Balance, Transactions and
// Vouchers then come as a record with Success false, the other sets stay undefined. Keep that
// difference when adding a set.
answer(Sync_Selective, async ({ Sync_Control }, caller) => {
  const { account, say } = caller
  const person = personOf(account)
  // Being a key in this map is what counts as asked for, whatever version stands beside it. If a
  // set is named twice, the last version wins.
  const held = new Map(Sync_Control.map(({ DataSet, LastSyncGUID }) => [DataSet, LastSyncGUID]))

  /** Nothing, unless the set was asked for and can be fetched. */
  const fetched = async <T>(set: DataSet, read: () => T) => (held.has(set) && !(await fails(set)) ? read() : undefined)

  /** The same for a set whose envelope declares its rows first and their version second. A phone that has the version gets no rows. */
  const versioned = <E>(envelope: RecordType<E>, set: DataSet, rows: Extract<E[keyof E], unknown[]>, alsoHolds?: unknown) =>
    fetched(set, () => {
      // The names come from the order in which the record declares its fields. A field declared
      // ahead of these two would send the rows under a wrong name, and the casts keep the type
      // checker from noticing.
      const [rowsName, versionName] = Object.keys(envelope.shape) as [string, string]
      // The version is made from the content itself, so nobody has to raise it by hand.
      // `switches.Content` is part of it: changing that switch gives every versioned set a new
      // version. `alsoHolds` is for content that travels elsewhere in the answer, as the editors'
      // texts do, which have no version of their own.
      const version = digest(JSON.stringify([rows, alsoHolds, switches.Content]))
      // An empty list beside the version that the phone already holds means "unchanged"; a set
      // that has really become empty comes with a new version. The rows are arguments, so they are
      // built before `fetched` decides whether they are needed.
      return envelope({ [rowsName]: version === held.get(set) ? [] : rows, [versionName]: version } as Partial<E>)
    })

  // Needed in two places: its halves count in the versions of Carousels and CarouselBanners, and
  // the whole is sent when either of them was asked for.
  const editors = home.editorsContent(say)
  const ownCoupons = ownCouponsOf(account)
  // Worked out ahead of the answer because two fields hang on it: undefined gives vouchers with
  // Success false and sets VouchersCalled to false. The texts are among the rows, so a phone that
  // changes its language gets another version and with it the new words.
  const coupons = await versioned(core.Sync_VouchersRec, 'Vouchers', inWords(ownCoupons, say))
  const banners = home.homeBanners(ownCoupons, say)
  return {
    Sync_Selective_CS: core.Sync_Selective_CSRec({
      UserProfile: await fetched('UserProfile', () => profileOf(caller)),
      Sync_AccountInfo: await fetched('AccountInfo', () => accountInfoOf(account)),
      Sync_TopUp: await fetched('TopUp', () => whole(core.Sync_TopUpRec, account)),
      Sync_BetaTesterStatus: await fetched('BetaTesterStatus', () => ({
        IsBetaTester: person.IsBetaTester,
        IsActiveBetaTester: account.IsActiveBetaTester,
      })),
      Sync_OperationsFlags: core.Sync_OperationsFlagsRec(account.Orders),
      Sync_AppVersion: versionLock(caller),

      Sync_Balance: (await fetched('Balance', () => balanceSetOf(account))) ?? core.Sync_BalanceRec({ Success: false }),
      Sync_Transactions:
        (await fetched('Transactions', () =>
          whole(core.Sync_TransactionsRec, account, {
            Sync_TransactionsDetails: ownPurchasesOf(account).map(row => ({ ...row, ...wordsOf(row, say) })),
          }),
        )) ?? core.Sync_TransactionsRec({ Success: false }),
      Sync_Vouchers: coupons ?? core.Sync_VouchersRec({ Success: false }),
      Sync_StampsBookCampaign: await versioned(
        core.Sync_StampsBookCampaignRec,
        'StampsBook',
        whole(core.Sync_StampsBookCampaignRec, account).Sync_StampsBookDetails,
      ),

      Sync_Insignias: await versioned(core.Sync_InsigniasRec, 'Insignias', insignias),
      Sync_Stores: await versioned(core.Sync_StoresRec, 'Stores', stores),
      Sync_Information: await versioned(core.Sync_InformationRec, 'Information', information),
      Sync_Relationship: await versioned(core.Sync_RelationshipRec, 'Relationships', relationships(say)),
      Sync_ContextualHelp: await versioned(core.Sync_ContextualHelpRec, 'ContextualHelp', contextualHelp(say)),
      Sync_ExternalApps: await versioned(core.Sync_ExternalAppsRec, 'ExternalApps', externalApps(say)),
      Sync_CampaignRatings: await versioned(core.Sync_CampaignRatingsRec, 'CampaignRatings', campaignsFor(account, say)),
      Sync_QuickActions: await versioned(core.Sync_QuickActionsRec, 'QuickActions', home.quickActions()),
    }),
    Sync_Selective_Carousels_CS: carousels.Sync_Selective_Carousels_CSRec({
      Sync_Carousels: await versioned(carousels.Sync_CarouselsRec, 'Carousels', home.homeCarousels(say), editors.Carousels),
      Sync_CarouselBanners: await versioned(carousels.Sync_CarouselBannersRec, 'CarouselBanners', banners, editors.Banners),
      Sync_CarouselCoupons: await versioned(carousels.Sync_CarouselCouponsRec, 'CarouselCoupons', home.couponPlaces(ownCoupons)),
      Sync_CarouselQuickActions: await versioned(carousels.Sync_CarouselQuickActionsRec, 'CarouselQuickActions', home.quickActionPlaces),
      Sync_EndPoints: await versioned(carousels.Sync_EndPointsRec, 'EndPoints', home.endPoints),
    }),
    Sync_Selective_CMS_CS: held.has('Carousels') || held.has('CarouselBanners') ? editors : undefined,
    Sync_Selective_Gaming_CS: await fetched('GamingCampaigns', () => ({
      Sync_Gaming_Campaigns: gamingCampaigns(campaign => canPlay(account, campaign)),
    })),
    Sync_Selective_Env_Sustainability: await fetched('Env_Sustainability', () => whole(Sync_Selective_Env_SustainabilityRec, account)),
    Sync_SoccerLeaguePurchaseGames: await fetched(
      'SoccerLeaguePurchaseGames',
      () => whole(Sync_Selective.outputs, account).Sync_SoccerLeaguePurchaseGames,
    ),
    ServerDateTime: now(),
    VouchersCalled: coupons !== undefined,
    TEMP_ShowExtraLogs: switches.IsSupportLooking,
    IsBlockedCardOrAccount: switches.IsAccountBlocked,
    CheckedBlockedStatusWithSuccess: true,
  }
})

/** Nobody looks at it here, so the phone gets what a phone can need. */
answer(ApplicationInfo_Create, () => ({ SyncStorage: true }))

answer(Get_Savings_LM, (_, { account }) => ({ Savings: savingsByMonth(ownMovementsOf(account)) }))
