import { beforeEach, expect, test } from 'vitest'
import { CarouselType, Context, EndPointType, GamingCampaignType } from '../contracts/records/tables'
import { Gaming_CampaignsRec } from '../contracts/records/Velmora_Gaming_CS'
import { UserPreferencesRec } from '../contracts/records/Velmora_Users_CS'
import { UserPreferences } from '../localdb/documents'
import * as local from '../localdb/entities'
import { engine } from '../localdb/inMemory'
import { transaction } from '../localdb/write'
import { addDays, today, transport } from '../runtime'
import { UpdateUserProfile } from '../features/account/updateProfile'
import { Get_Savings_MS } from './account'
import { VoucherExtended_CreateOrUpdate, VoucherExtended_SelectToUse } from './coupons'
import {
  CheckCanPlay_All_GamificationV2,
  CheckCanPlay_ByGamingCampaignId,
  CreateOrUpdateAll_LocalGamingCampaigns,
  SetCanPlay_LocalGamingCampaign,
} from './gaming'
import { UpdateLocal_HomePageCarouselCoupons } from './homeCoupons'
import { CheckGetAndSetLocal_AccountInfoWithMailingToken } from './sharedNames'
import { Get_LastSyncSavings } from './variables'

beforeEach(() =>
  transaction(() => {
    // Goes by what the entities module exports, so a new table is emptied without a change here.
    // Documents such as `UserPreferences` come from another module and keep what a test wrote.
    for (const entity of Object.values(local)) void entity.deleteAll()
  }),
)

/**
 * Reads past the app's own query layer, so rows come as the database holds them: a boolean is 0 or
 * 1.
 */
const read = async (statement: string) => (await engine).database.selectObjects(statement)
/**
 * Builds a fresh Response for each request, because a body can be read only once.
 */
const answerWith = (answer: object) => {
  transport.send = async () => Response.json(answer)
}
/**
 * Taken once, so that the rows and the expectations speak of the same day.
 */
const day = today(),
  yesterday = addDays(day, -1),
  tomorrow = addDays(day, 1)

test('the home page shows four coupons a carousel: its places first, then those that end soonest, each once', async () => {
  const coupon = (CouponId: string, DueDate = tomorrow, StartDate = yesterday) =>
    local.LocalVoucher({ CouponId, StartDate, DueDate, InsigniaId: 1 })
  // The default end lies long past and yet closes nothing: the places that keep it are still
  // shown. An end of yesterday does close one.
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
    // Six coupons due tomorrow carry places below. The others test the limits: one is over, one
    // hasn't begun, one is archived, and two without a place end today and in nine days.
    void local.LocalVoucher.createOrUpdateAll([
      ...['a', 'b', 'c', 'd', 'e', 'f'].map(id => coupon(id)),
      coupon('over', yesterday),
      coupon('early', tomorrow, tomorrow),
      coupon('archived'),
      coupon('late', addDays(day, 9)),
      coupon('soon', day),
    ])
    void local.LocalVoucherExtended.create(local.LocalVoucherExtended({ CouponId: 'archived', Discarded: true }))
    // Carousel 1 gets its places in reverse, so the order of entry can't pass for a sort.
    // Positions may be fractions: a at 1.25 comes before b at 1.5, while cut to whole numbers both
    // would be 1.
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
  // The inner select sorts first, so that `group_concat` strings the coupons together by Position.
  const shown = () =>
    read(`
    select CarouselId, group_concat(CouponId) as Coupons from (select * from LocalHomePageCarouselCoupon order by CarouselId, Position)
    group by CarouselId`)
  // In carousel 1 the archived coupon drops out and e, the fifth, is beyond the four. Carousel 2
  // keeps f alone of its three places, then fills up with soon and late by due date. It stays at
  // three: e has its place in carousel 1 and doesn't move over, and early hasn't begun. The banner
  // carousel gets no row.
  expect(await shown()).toEqual([
    { CarouselId: 1, Coupons: 'a,b,c,d' },
    { CarouselId: 2, Coupons: 'f,soon,late' },
  ])
  // f came by its place and brings that place's address; soon was filled in and leads to the
  // coupons context instead. Both show the coupon's own due date as their end.
  const details =
    "select InsigniaName, EndPointAddress, ContextId, EndDate from LocalHomePageCarouselCoupon where CouponId in ('f', 'soon') order by CouponId"
  expect(await read(details)).toEqual([
    { InsigniaName: 'Zefi', EndPointAddress: 'https://zefi.example', ContextId: null, EndDate: tomorrow },
    { InsigniaName: 'Zefi', EndPointAddress: '', ContextId: Context.coupons, EndDate: day },
  ])
  // Writes a whole record, whose unset `Discarded` takes the coupon out of the archive. This call
  // doesn't rebuild the home page as `VoucherExtended_Archive` does, hence the step after it. The
  // coupon's position 1 then pushes d out.
  await VoucherExtended_CreateOrUpdate('archived', local.LocalVoucherExtended({ SelectedToUse: true }))
  await UpdateLocal_HomePageCarouselCoupons()
  expect((await shown())[0]).toEqual({ CarouselId: 1, Coupons: 'archived,a,b,c' })
})

test('a choice is kept for a coupon that had none, and takes no other mark away', async () => {
  await VoucherExtended_SelectToUse('a', true)
  // Gives b a row before the choice, so the update on conflict is tested as well as the insert for
  // a.
  await VoucherExtended_CreateOrUpdate('b', local.LocalVoucherExtended({ Liked: true }))
  await VoucherExtended_SelectToUse('b', true)
  expect(await read('select CouponId, Liked, SelectedToUse from LocalVoucherExtended order by CouponId')).toEqual([
    { CouponId: 'a', Liked: 0, SelectedToUse: 1 },
    { CouponId: 'b', Liked: 1, SelectedToUse: 1 },
  ])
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
  // Id 8 exists as a scratch card alone; a pair that isn't found means no play, not an error.
  expect(await CheckCanPlay_ByGamingCampaignId(8, memoryGame)).toEqual({ CanPlay: false })
  expect(await SetCanPlay_LocalGamingCampaign(7, memoryGame, false)).toMatchObject({ IsSuccess: true })
  expect(await CheckCanPlay_ByGamingCampaignId(7, scratchCard)).toEqual({ CanPlay: true })
  // Scratch cards follow `Order`, so 8 precedes 7 though it was stored later. The closed memory
  // game stays in its list.
  expect(await CheckCanPlay_All_GamificationV2()).toMatchObject({
    Out_CanPlayRoulette: [],
    Out_CanPlayScratch: [{ GamingCampaignId: 8 }, { GamingCampaignId: 7 }],
    Out_CanPlayMemoryGame: [{ CanPlay: false }],
  })
})

test('a mailing token that is only blanks is fetched once; a failure changes nothing', async () => {
  await local.LocalAccountInfo.create(local.LocalAccountInfo({ AccountNumber: 1, MailingToken: '   ' }))
  answerWith({ Success: false })
  expect(await CheckGetAndSetLocal_AccountInfoWithMailingToken()).toMatchObject({ MailingToken: '', IsSuccess: false })
  answerWith({ Success: true, MailingToken_AccountNumber: 'abc' })
  await CheckGetAndSetLocal_AccountInfoWithMailingToken()
  // The back end would fail now, so a success with abc shows that the token came from the phone.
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
  // The refused name was sent all the same, but no row may appear on the phone.
  await save(false)
  expect(sent).toMatchObject({ Name: 'Marta', UserInfo: { PhoneNumber: '912345678', Preferences: { IsElectronicInvoiceOn: true } } })
  expect(await read('select * from LocalUserInfo')).toEqual([])
  await save(true)
  expect(await read('select UserProfile_UserName from LocalUserInfo')).toEqual([{ UserProfile_UserName: 'Marta' }])
})

test('savings are those of the last answer that succeeded', async () => {
  // Has no `Success` field, and the savings are still kept: a field left out doesn't count as a
  // failure.
  answerWith({ Savings: [{ InsigniaCode: 'ZEFI', When: '2026-12', Amount: 3.2 }] })
  await Get_Savings_MS()
  answerWith({ Success: false })
  await Get_Savings_MS()
  expect(await read('select InsigniaCode, Amount from LocalSavings')).toEqual([{ InsigniaCode: 'ZEFI', Amount: 3.2 }])
  // The date was set by the first call; the failed one returns before it touches rows or date.
  expect(Get_LastSyncSavings()).toEqual({ LastSync: day })
})
