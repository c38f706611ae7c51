import { beforeEach, expect, test } from 'vitest'
import { CarouselType, Context, EndPointType, GamingCampaignType } from '../contracts/records/tables'
import { Gaming_CampaignsRec } from '../contracts/records/Velmora_Gaming_CS'
import { UserPreferencesRec } from '../contracts/records/Velmora_Users_CS'
import { ClearCardholderData } from '../localdb/cardholder'
import { UserPreferences } from '../localdb/documents'
import * as local from '../localdb/entities'
import { engine } from '../localdb/inMemory'
import { transaction } from '../localdb/write'
import { addDays, now, today, transport } from '../runtime'
import { CheckGetAndSetLocal_AccountInfoWithMailingToken, Get_Savings_MS, UpdateUserProfile } from './account'
import { UpdateLocal_CarouselQuickActions, UpdateLocal_CarouselQuickActions_byQA } from '../sync/appliers'
import { VoucherExtended_CreateOrUpdate, VoucherExtended_SelectToUse } from './coupons'
import { CalculateStoresInRange, GetDistance, StoreCalculateDistanceCache, UpdateUserPosition } from './distances'
import {
  CheckCanPlay_All_GamificationV2,
  CheckCanPlay_ByGamingCampaignId,
  CreateOrUpdateAll_LocalGamingCampaigns,
  SetCanPlay_LocalGamingCampaign,
} from './gaming'
import { UpdateLocal_HomePageCarouselCoupons } from './homeCoupons'
import { Check_ShowLigaPopup, Create_FootballLeague_Popup } from './league'
import { LocalTransactionDetail_CreateOrUpdate } from './purchases'
import { GetLocalStoresToMeasure } from './queries'
import { QuickActions_SaveUserOptions } from './quickActions'
import { Recovery_Set, RecoveryCoupons_Check, RecoveryVouchers } from './recovery'
import { Get_LastSyncSavings } from './variables'

beforeEach(() =>
  transaction(() => {
    for (const entity of Object.values(local)) void entity.deleteAll()
  }),
)

const read = async (statement: string) => (await engine).database.selectObjects(statement)
const answerWith = (answer: object) => {
  transport.send = async () => Response.json(answer)
}
const day = today(),
  yesterday = addDays(day, -1),
  tomorrow = addDays(day, 1)

test('the home page shows four coupons a carousel: its places first, then those that end soonest, each once', async () => {
  const coupon = (CouponId: string, DueDate = tomorrow, StartDate = yesterday) =>
    local.LocalVoucher({ CouponId, StartDate, DueDate, InsigniaId: 1 })
  const place = (Id: number, CarouselId: number, CouponNumber: string, PositionInCarousel: number, EndDate = '1900-01-01') =>
    local.LocalCarouselCoupon({ Id, CarouselId, CouponNumber, PositionInCarousel, EndDate, EndPointId: 5 })
  await transaction(() => {
    void local.LocalInsignia.create(local.LocalInsignia({ Id: 1, Name: 'Zefi' }))
    void local.LocalEndPoint.create(
      local.LocalEndPoint({ Id: 5, EndPointTypeId: EndPointType.external, EndPointAddress: 'https://zefi.example' }),
    )
    void local.LocalCarousel.createOrUpdateAll([
      local.LocalCarousel({ Id: 1, OrderInScreen: 2, CarouselTypeId: CarouselType.coupons }),
      local.LocalCarousel({ Id: 2, OrderInScreen: 1, CarouselTypeId: CarouselType.coupons }),
      local.LocalCarousel({ Id: 3, CarouselTypeId: CarouselType.banners }),
    ])
    void local.LocalVoucher.createOrUpdateAll([
      ...['a', 'b', 'c', 'd', 'e', 'f'].map(id => coupon(id)),
      coupon('over', yesterday),
      coupon('early', tomorrow, tomorrow),
      coupon('archived'),
      coupon('late', addDays(day, 9)),
      coupon('soon', day),
    ])
    void local.LocalVoucherExtended.create(local.LocalVoucherExtended({ CouponId: 'archived', Discarded: true }))
    void local.LocalCarouselCoupon.createOrUpdateAll([
      place(1, 1, 'e', 5),
      place(2, 1, 'd', 4),
      place(3, 1, 'c', 3),
      place(4, 1, 'b', 1.5),
      place(5, 1, 'a', 1.25),
      place(6, 1, 'archived', 1),
      place(7, 2, 'f', 2),
      place(8, 2, 'over', 1),
      place(9, 2, 'a', 1, yesterday),
      place(10, 3, 'a', 1),
    ])
  })
  await UpdateLocal_HomePageCarouselCoupons()
  const shown = () =>
    read(`
    select CarouselId, group_concat(CouponId) as Coupons from (select * from LocalHomePageCarouselCoupon order by CarouselId, Position)
    group by CarouselId`)
  expect(await shown()).toEqual([
    { CarouselId: 1, Coupons: 'a,b,c,d' },
    { CarouselId: 2, Coupons: 'f,soon,late' },
  ])
  const details =
    "select InsigniaName, EndPointAddress, ContextId, EndDate from LocalHomePageCarouselCoupon where CouponId in ('f', 'soon') order by CouponId"
  expect(await read(details)).toEqual([
    { InsigniaName: 'Zefi', EndPointAddress: 'https://zefi.example', ContextId: null, EndDate: tomorrow },
    { InsigniaName: 'Zefi', EndPointAddress: '', ContextId: Context.coupons, EndDate: day },
  ])
  await VoucherExtended_CreateOrUpdate('archived', local.LocalVoucherExtended({ SelectedToUse: true }))
  await UpdateLocal_HomePageCarouselCoupons()
  expect((await shown())[0]).toEqual({ CarouselId: 1, Coupons: 'archived,a,b,c' })
})

test('the cardholder’s quick actions stay where they were put, and renamed ones follow', async () => {
  const action = (QuickActionId: number, Name: string) => local.LocalCarouselQuickActions({ QuickActionId, Name })
  const place = (QuickActionId: number, QuickActionPosition: number) => ({
    QuickActionId,
    QuickActionPosition,
    CarouselId: 1,
    CarouselQuickActionsId: 1,
  })
  const shown = async () =>
    (await read('select Name from LocalCarouselQuickActions where QuickActionPosition > 0 order by QuickActionPosition')).map(
      row => row.Name,
    )
  await UpdateLocal_CarouselQuickActions_byQA([action(1, 'Lojas'), action(2, 'Selos'), action(3, 'Jogos')])
  await UpdateLocal_CarouselQuickActions([place(2, 2), place(1, 1)])
  expect(await shown()).toEqual(['Lojas', 'Selos'])
  expect(await QuickActions_SaveUserOptions([action(3, 'Jogos'), action(1, 'Lojas')])).toEqual({ Success: true, ErrorMessage: '' })
  await UpdateLocal_CarouselQuickActions_byQA([action(1, 'Lojas perto'), action(3, 'Jogos'), action(4, 'Milhas')])
  await UpdateLocal_CarouselQuickActions([place(4, 1), place(1, 2)])
  expect(await shown()).toEqual(['Jogos', 'Lojas perto'])
})

test('a choice is kept for a coupon that had none, and takes no other mark away', async () => {
  await VoucherExtended_SelectToUse('a', true)
  await VoucherExtended_CreateOrUpdate('b', local.LocalVoucherExtended({ Liked: true }))
  await VoucherExtended_SelectToUse('b', true)
  expect(await read('select CouponId, Liked, SelectedToUse from LocalVoucherExtended order by CouponId')).toEqual([
    { CouponId: 'a', Liked: 0, SelectedToUse: 1 },
    { CouponId: 'b', Liked: 1, SelectedToUse: 1 },
  ])
})

test('a failed search leaves the last recoverable coupons', async () => {
  answerWith({ ListVouchers: [{ VoucherId: 'a' }, { VoucherId: 'b', InsigniaId: 2 }] })
  expect(await RecoveryVouchers(day, 'ZEFI', 4)).toEqual({ HasVouchers: true })
  transport.send = () => Promise.reject(new TypeError('Failed to fetch'))
  await expect(RecoveryVouchers(day, 'ZEFI', 4)).rejects.toThrow()
  const kept = await read('select VoucherId, InsigniaId from LocalRecoverVoucher')
  expect(kept).toEqual([
    { VoucherId: 'a', InsigniaId: 4 },
    { VoucherId: 'b', InsigniaId: 2 },
  ])
  answerWith({ ListVouchers: [] })
  expect([await RecoveryVouchers(day, 'ZEFI'), await read('select * from LocalRecoverVoucher')]).toEqual([{ HasVouchers: false }, []])
})

test.each([
  ['a brand that allows none', { RecoveryCoupons: false, RecoveryTimes: 2 }, false],
  ['no brand', undefined, false],
  ['the first', {}, true],
  ['one too many', { RecuperationTimes: 2, RecuperationDate: now() }, false],
  ['a new period', { RecuperationTimes: 2, RecuperationDate: `${addDays(day, -30)}T12:00:00.000Z` }, true],
])('recovering coupons: %s', async (_, brand, expected) => {
  const rules = { Id: 1, RecoveryCoupons: true, RecoveryTimes: 2, RecoveryInterval: 30 }
  if (brand) await local.LocalInsigniaExtended.create(local.LocalInsigniaExtended({ ...rules, ...brand }))
  expect(await RecoveryCoupons_Check(1)).toEqual({ CanRecovery: expected })
  if (!expected) return
  await Recovery_Set(1)
  expect(await read('select RecuperationTimes from LocalInsigniaExtended')).toEqual([{ RecuperationTimes: 1 }])
})

test('a game that was played stays closed, and kinds are told apart, also under the same id', async () => {
  const { scratchCard, memoryGame } = GamingCampaignType
  await CreateOrUpdateAll_LocalGamingCampaigns({
    Sync_Gaming_Campaigns: [
      Gaming_CampaignsRec({ GamingCampaignId: 7, GamingCampaignTypeId: scratchCard, CanPlay: true, Order: 2 }),
      Gaming_CampaignsRec({ GamingCampaignId: 8, GamingCampaignTypeId: scratchCard, Order: 1 }),
      Gaming_CampaignsRec({ GamingCampaignId: 7, GamingCampaignTypeId: memoryGame, CanPlay: true }),
    ],
  })
  expect(await CheckCanPlay_ByGamingCampaignId(8, memoryGame)).toEqual({ CanPlay: false })
  expect(await SetCanPlay_LocalGamingCampaign(7, memoryGame, false)).toMatchObject({ IsSuccess: true })
  expect(await CheckCanPlay_ByGamingCampaignId(7, scratchCard)).toEqual({ CanPlay: true })
  expect(await CheckCanPlay_All_GamificationV2()).toMatchObject({
    Out_CanPlayRoulette: [],
    Out_CanPlayScratch: [{ GamingCampaignId: 8 }, { GamingCampaignId: 7 }],
    Out_CanPlayMemoryGame: [{ CanPlay: false }],
  })
})

test('what was stored before is accepted again: a league notice, and an opened purchase under its old key', async () => {
  expect(await Check_ShowLigaPopup('012')).toEqual({ Show_PopUp: true })
  await Create_FootballLeague_Popup('12')
  await Create_FootballLeague_Popup('12')
  expect([await Check_ShowLigaPopup('12'), await Check_ShowLigaPopup('012')]).toEqual([{ Show_PopUp: false }, { Show_PopUp: true }])
  const detail = (RetailStoreName: string) => local.LocalTransactionDetail({ TransactionApiId: 't1', RetailStoreName })
  const key = await LocalTransactionDetail_CreateOrUpdate(detail('Brevanta'))
  expect(await LocalTransactionDetail_CreateOrUpdate(detail('Zefi'))).toBe(key)
  expect(await read('select RetailStoreName from LocalTransactionDetail')).toEqual([{ RetailStoreName: 'Zefi' }])
})

test('distances are measured along the earth and kept until one moves', async () => {
  expect([GetDistance(0, 0, 0, 1), GetDistance(0, 0, 0, 180), GetDistance(38.7, -9.1, 38.7, -9.1)]).toEqual([
    111.19492664455873,
    6371 * Math.PI,
    0,
  ])
  const store = (Id: number, Latitude: number) => local.LocalStore({ Id, RentalStoreID: `B${Id}`, Latitude })
  await local.LocalStore.createOrUpdateAll([store(1, 1), store(2, 2)])
  const measured = async (latitude: number, isForced?: boolean) => {
    await StoreCalculateDistanceCache(latitude, 0, isForced)
    return (await read('select round(Distance, 2) as Distance from LocalStoreDistance order by RentalStoreID')).map(row => row.Distance)
  }
  expect(await measured(0)).toEqual([111.19, 222.39])
  expect(await measured(0.0005)).toEqual([111.19, 222.39])
  expect(await measured(0.0005, true)).toEqual([111.14, 222.33])
  expect(await measured(1)).toEqual([0, 111.19])
  await local.LocalStore.replaceAll([store(2, 2), store(3, 1)])
  expect(await measured(1)).toEqual([111.19, 0])
  expect(await CalculateStoresInRange(await GetLocalStoresToMeasure(), 2, 0, 50)).toEqual({ IsSuccess: true })
  expect(await read('select RentalStoreID, Distance from LocalStoreDistance')).toEqual([{ RentalStoreID: 'B2', Distance: 0 }])
})

test('the phone knows where it was last, until somebody else has it', async () => {
  const nowhere = { OutLatitude: 0, OutLongitude: 0, IsDefaultLocation: true }
  expect(await UpdateUserPosition()).toEqual(nowhere)
  await UpdateUserPosition(38.7, -9.1)
  await UpdateUserPosition(40.2, -8.4)
  expect(await UpdateUserPosition()).toEqual({ OutLatitude: 40.2, OutLongitude: -8.4, IsDefaultLocation: false })
  await ClearCardholderData()
  expect(await UpdateUserPosition()).toEqual(nowhere)
})

test('a mailing token that is only blanks is fetched once; a failure changes nothing', async () => {
  await local.LocalAccountInfo.create(local.LocalAccountInfo({ AccountNumber: 1, MailingToken: '   ' }))
  answerWith({ Success: false })
  expect(await CheckGetAndSetLocal_AccountInfoWithMailingToken()).toMatchObject({ MailingToken: '', IsSuccess: false })
  answerWith({ Success: true, MailingToken_AccountNumber: 'abc' })
  await CheckGetAndSetLocal_AccountInfoWithMailingToken()
  answerWith({ Success: false })
  expect(await CheckGetAndSetLocal_AccountInfoWithMailingToken()).toMatchObject({ MailingToken: 'abc', IsSuccess: true })
})

test('a new name reaches the back end with the preferences as they are, and the phone once it was accepted', async () => {
  await UserPreferences.write(UserPreferencesRec({ IsElectronicInvoiceOn: true }))
  let sent: any
  const save = (Success: boolean) => {
    transport.send = async (_, { body }) => {
      sent = JSON.parse(body as string).inputs.UserProfile
      return Response.json({ Success })
    }
    return UpdateUserProfile(local.LocalUserInfo({ PhoneNumber: '912345678', UserProfile_UserName: 'Marta' }))
  }
  await save(false)
  expect(sent).toMatchObject({ Name: 'Marta', UserInfo: { PhoneNumber: '912345678', Preferences: { IsElectronicInvoiceOn: true } } })
  expect(await read('select * from LocalUserInfo')).toEqual([])
  await save(true)
  expect(await read('select UserProfile_UserName from LocalUserInfo')).toEqual([{ UserProfile_UserName: 'Marta' }])
})

test('savings are those of the last answer that succeeded', async () => {
  answerWith({ Savings: [{ InsigniaCode: 'ZEFI', When: '2026-12', Amount: 3.2 }] })
  await Get_Savings_MS()
  answerWith({ Success: false })
  await Get_Savings_MS()
  expect(await read('select InsigniaCode, Amount from LocalSavings')).toEqual([{ InsigniaCode: 'ZEFI', Amount: 3.2 }])
  expect(Get_LastSyncSavings()).toEqual({ LastSync: day })
})
