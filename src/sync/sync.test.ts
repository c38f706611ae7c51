/*
 * Runs the real synchronisation against the in-memory database, with the network and two functions
 * of the router replaced. A test puts the sets of the next answer into `answer`, starts a run, and
 * then looks at what the tables hold, what the run gave back and which versions `asked` shows the
 * phone to have named. Before each test the tables are emptied, and these two variables and
 * `transport.send` are set anew. The state of the modules stays from test to test, such as what
 * found no line and whether support was told.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { GetFeatureToggles } from '../contracts/endpoints/featureToggles'
import * as home from '../contracts/records/Velmora_AppCarousels_CS'
import * as core from '../contracts/records/Velmora_CS'
import * as gaming from '../contracts/records/Velmora_Gaming_CS'
import * as managed from '../contracts/records/VelmoraBOCMS_CS'
import { Balance } from '../localdb/documents'
import * as local from '../localdb/entities'
import { engine } from '../localdb/inMemory'
import { transaction } from '../localdb/write'
import { Settings_Change } from '../localdb/settings'
import { refreshFeatureToggles } from '../logging/featureToggles'
import { CommunicationError, InvalidSession, onUnhandled, thisRun, today, transport } from '../runtime'
import { bringMissing, ForgetCardholder, OfflineDataSync, onSync, syncInBackground, TriggerOfflineDataSync } from './run'

/**
 * vi.mock is lifted above the imports, so its factory can use these two only because vi.hoisted
 * lifts them as well. The rest of the router stays real.
 */
const { go, screenInView } = vi.hoisted(() => ({ go: vi.fn(), screenInView: vi.fn() }))
vi.mock(import('../runtime/router'), async original => ({ ...(await original()), go, screenInView }))

/** The back end's next answer, as it travels. */
let answer: { Sync_Selective_CS?: object; Sync_Selective_Carousels_CS?: object; Sync_Selective_CMS_CS?: object; ServerDateTime: string }
/** The versions that the phone named, call by call. */
let asked: Record<string, string>[]

// The versions go along with the rows: one that stayed could make the next test's set look
// unchanged, and its rows would be skipped.
beforeEach(async () => {
  await transaction(() => {
    for (const entity of Object.values(local)) void entity.deleteAll()
  })
  asked = []
  answer = { ServerDateTime: new Date().toISOString() }
  // The call is noted before the answer goes out, and `answer` is read only then, so a test may
  // change it or put another in its place between two runs. A test that replaces this function
  // needn't put it back, since the next test gets a new one.
  transport.send = async (_, { body }) => {
    const { inputs } = JSON.parse(body as string)
    asked.push(Object.fromEntries(inputs.Sync_Control.map((set: any) => [set.DataSet, set.LastSyncGUID])))
    return Response.json(answer)
  }
})

/**
 * Reads with plain SQL past the entities, so a boolean comes back as 0 or 1.
 */
const read = async (statement: string) => (await engine).database.selectObjects(statement)
const coupons = () => read('select CouponId, Amount, IsSeen from LocalVoucher order by CouponId')

/**
 * Object.assign puts this Sync_Selective_CS in the place of the whole former one, so sets of an
 * earlier answer don't linger beside the coupons.
 */
const vouchers = (LastSyncVouchersGUID: string, ...Sync_VouchersDetails: object[]) => ({
  Sync_Selective_CS: { Sync_Vouchers: { LastSyncVouchersGUID, Sync_VouchersDetails } },
})

test('a changed set is written, an unchanged one is not, and the phone keeps its marks and keys', async () => {
  Object.assign(answer, vouchers('1', { CouponId: 'a', Amount: 1 }, { CouponId: 'b' }))
  expect(await OfflineDataSync('Vouchers')).toMatchObject({
    VouchersUpdated: true,
    BannersUpdated: false,
    BalanceUpdated: false,
  })
  ;(await engine).database.exec('update LocalVoucher set IsSeen = true')
  const [{ Id }] = (await read("select Id from LocalVoucher where CouponId = 'a'")) as [any]

  // The version is the one that the phone holds, so the coupons are skipped although their list is
  // another.
  Object.assign(answer, vouchers('1', { CouponId: 'z' }))
  expect(await OfflineDataSync('Vouchers')).toMatchObject({ VouchersUpdated: false })
  Object.assign(answer, vouchers('2', { CouponId: 'a', Amount: 2.5 }, { CouponId: 'c' }))
  await OfflineDataSync('Vouchers')
  // The third call still names 1: a run asks before it learns of version 2, and the second run
  // stored nothing new.
  expect(asked.map(({ Vouchers }) => Vouchers)).toEqual(['', '1', '1'])
  // The new list stands for the whole set: b is gone, a has its new amount but keeps its mark, and
  // c starts unseen.
  expect(await coupons()).toEqual([
    { CouponId: 'a', Amount: 2.5, IsSeen: 1 },
    { CouponId: 'c', Amount: 0, IsSeen: 0 },
  ])
  expect(await read("select Id from LocalVoucher where CouponId = 'a'")).toEqual([{ Id }])
})

test.each([
  ['the answer lacks everything', {}],
  ['the set is missing', { Sync_Selective_CS: {} }],
  [
    'the back end could not fetch it',
    {
      Sync_Selective_CS: {
        Sync_Vouchers: { Success: false, LastSyncVouchersGUID: '2' },
        Sync_Transactions: { Success: false },
        Sync_Balance: { Success: false },
      },
    },
  ],
  ['it has no version', { Sync_Selective_CS: { Sync_Vouchers: { Sync_VouchersDetails: [{ CouponId: 'z' }] } } }],
])('the phone keeps what it has when %s', async (_, sent) => {
  // Fills the phone first, so that the second answer has something to spoil. No set names Success
  // here, and they count as fetched; a set that is missing altogether counts as failed, which the
  // second run relies on.
  answer.Sync_Selective_CS = {
    ...vouchers('1', { CouponId: 'a' }).Sync_Selective_CS,
    Sync_Transactions: { Sync_TransactionsDetails: [{ TransactionApiId: '7' }] },
    Sync_Balance: { Sync_BalanceDetails: { Sync_AccountBalanceItemList: [{ Value: 0.1 }, { Value: 0.2 }] } },
    Sync_TopUp: { TopUpLevelCode: 'GOLD' },
  }
  expect(await OfflineDataSync('DeviceOfflineData')).toMatchObject({ TransactionsCalled: true })
  // Plain addition of 0.1 and 0.2 gives 0.30000000000000004, so this also holds the sum to a
  // rounded amount.
  expect(await Balance.read()).toEqual({ Value: 0.3, InSync: false, LastSyncSuccess: true, Day: today() })

  // A new object instead of Object.assign: where `sent` is empty, the sets of the first answer
  // would otherwise stay and come again.
  answer = { ServerDateTime: answer.ServerDateTime, ...sent }
  // BalanceUpdated is true although no balance came: it tells that one was asked for. The coupons
  // are passed over for want of a version, which also counts as empty where Success is false.
  expect(await OfflineDataSync('DeviceOfflineData')).toMatchObject({
    TransactionsCalled: false,
    VouchersUpdated: false,
    BalanceUpdated: true,
  })
  expect(await coupons()).toMatchObject([{ CouponId: 'a' }])
  expect(await read('select TransactionApiId from LocalTransaction')).toEqual([{ TransactionApiId: '7' }])
  expect(await read('select Value from LocalAccountBalanceItem')).toEqual([{ Value: 0.1 }, { Value: 0.2 }])
  expect(await read('select TopUpLevelCode from LocalTopUp')).toEqual([{ TopUpLevelCode: 'GOLD' }])
  expect(await Balance.read()).toEqual({ Value: 0.3, InSync: false, LastSyncSuccess: false, Day: today() })
})

test('a write that fails in the middle leaves that set and its version as they were; the next run brings both', async () => {
  const database = (await engine).database
  answer.Sync_Selective_CS = {
    Sync_Insignias: { LastSyncInsigniasGUID: '1', InsigniaDetail: [{ Id: 1 }] },
    Sync_Stores: { SyncControlGUID: '1', Sync_Store: [{ Id: 1 }, { Id: 2 }] },
  }
  // The trigger lets store 1 through and aborts at store 2, so the set fails halfway.
  database.exec("create trigger fails before insert on LocalStore when new.Id = 2 begin select raise(abort, 'The disk is full'); end")
  // The brands are written first, though they are named last: the order is that of `keepers`. Each
  // versioned set has a transaction of its own, so the failure of the stores leaves the brands and
  // their version in place.
  await expect(OfflineDataSync('Stores', 'Insignias')).rejects.toThrow('The disk is full')
  database.exec('drop trigger fails')
  expect(await read('select Id from LocalInsignia')).toEqual([{ Id: 1 }])
  expect(await read('select Id from LocalStore union select Id from LocalMapMarker')).toEqual([])
  await OfflineDataSync('Stores', 'Insignias')
  // The version of the stores was rolled back with their rows, which is what makes this run write
  // them.
  expect(asked[1]).toEqual({ Stores: '', Insignias: '1' })
  expect(await read('select Id from LocalStore')).toHaveLength(2)
})

test('a value that doesn’t fit holds up only its own row, or a set of which no row fits, and the log hears its name alone', async () => {
  const told: unknown[] = []
  onUnhandled(error => told.push(String(error)))
  answer.Sync_Selective_CS = {
    Sync_ExternalApps: { LastSyncExternalAppGUID: '2', ExternalAppDetails: [{ ExternalAppId: 1, Order: 'secret' }] },
    Sync_Insignias: { LastSyncInsigniasGUID: '2', InsigniaDetail: [{ Id: 1 }, { Id: 2, Priority: 'secret' }, { Id: 3 }] },
  }
  await OfflineDataSync('Carousels', 'Insignias')
  // The brands' version is stored although one of their rows was dropped, so that row isn't tried
  // again while the back end goes on naming version 2.
  expect(await read('select LastSyncExternalAppsGUID, LastSyncInsigniaGUID from LocalDataSyncControl')).toEqual([
    { LastSyncExternalAppsGUID: '', LastSyncInsigniaGUID: '2' },
  ])
  expect(await read('select Id from LocalInsignia')).toEqual([{ Id: 1 }, { Id: 3 }])
  // The number in the path is the place in the list, counted from 0: InsigniaDetail.1 is the row
  // with Id 2. The value that was sent appears in neither message.
  expect(told).toEqual([
    'Error: InsigniaDetail.1.Priority is no integer',
    'Error: Sync_ExternalApps.ExternalAppDetails.0.Order is no integer',
  ])
})

test('the editors’ carousels come along while their feature is on: on a new phone at once, and also when it came on later', async () => {
  const { send } = transport
  let IsOn = true
  // The toggles travel over the same transport and are told apart by their address; the rest goes
  // on to the function that notes the versions.
  transport.send = (address, request) =>
    address === GetFeatureToggles.address
      ? Promise.resolve(Response.json({ FeatureToggles: [{ Key: 'VL_APP_CarouselNewVersion', ModuleName: 'Velmora', IsOn }] }))
      : send(address, request)
  const switchFeature = (isOn: boolean) => {
    IsOn = isOn
    return refreshFeatureToggles()
  }
  answer.Sync_Selective_Carousels_CS = { Sync_Carousels: { LastSyncCarouselsGUID: '1', CarouselDetail: [{ Id: 1 }] } }
  answer.Sync_Selective_CMS_CS = { Carousels: [{ Id: 2 }] }
  const { Sync_Selective_CMS_CS: editors } = answer
  const carousels = async () => [await read('select Id from LocalCarousel'), await read('select Id from LocalCarousel_')]
  // The run asks for the toggles alongside the sets and waits for both, so the feature is known
  // before the carousels are written, even on a first run.
  await OfflineDataSync('Carousels')
  expect(await carousels()).toEqual([[{ Id: 1 }], [{ Id: 2 }]])

  // Puts the phone back to a time before the feature: no editors' carousels, and no version that
  // would let the next run skip the set.
  await transaction(() => {
    for (const entity of [local.LocalCarousel_, local.LocalDataSyncControl]) void entity.deleteAll()
  })
  await switchFeature(false)
  delete answer.Sync_Selective_CMS_CS
  // VouchersUpdated is true as well, since carousels written while the feature is off count as
  // news for the coupons.
  expect(await OfflineDataSync('Carousels')).toMatchObject({ BannersUpdated: true, VouchersUpdated: true })
  expect(await carousels()).toEqual([[{ Id: 1 }], []])
  await switchFeature(true)
  answer.Sync_Selective_CMS_CS = editors
  // The back end still names version 1, which the phone holds. As LocalCarousel_ is empty while
  // the feature is on, fetchSets blanks the held version, so 1 counts as new and both tables are
  // written.
  expect(await OfflineDataSync('Carousels')).toMatchObject({ BannersUpdated: true, VouchersUpdated: false })
  expect(await carousels()).toEqual([[{ Id: 1 }], [{ Id: 2 }]])
  // LocalCarousel_ has a row now, so the held version stands and nothing is written.
  expect(await OfflineDataSync('Carousels')).toMatchObject({ BannersUpdated: false })

  // Where only one half is new, the other comes with the next answer that has it.
  answer.Sync_Selective_Carousels_CS = { Sync_Carousels: { LastSyncCarouselsGUID: '2', CarouselDetail: [{ Id: 1 }] } }
  // Version 2 comes without the editors' half: the plain carousels are written, but an empty
  // version is stored in place of 2. The next answer, again with 2, therefore counts as changed
  // and brings carousel 3.
  delete answer.Sync_Selective_CMS_CS
  await OfflineDataSync('Carousels')
  answer.Sync_Selective_CMS_CS = { Carousels: [{ Id: 3 }] }
  await OfflineDataSync('Carousels')
  expect(await carousels()).toEqual([[{ Id: 1 }], [{ Id: 3 }]])
})

test('a help card that was seen stays away in any language; the next one for its place is shown', async () => {
  // Each call needs a version of its own, or the run would skip the card.
  const help = async (LastSyncContextualHelpGUID: string, Title: string, StartDate: string) => {
    answer.Sync_Selective_CS = {
      Sync_ContextualHelp: { LastSyncContextualHelpGUID, ContextualHelpDetail: [{ ContextId: 1, Title, StartDate }] },
    }
    await OfflineDataSync('ContextualHelp')
    return read('select Title, IsWatched from LocalContextualHelp')
  }
  await help('1', 'Olá', '2026-01-01')
  ;(await engine).database.exec('update LocalContextualHelp set IsWatched = true')
  // The title alone differs here, so the mark stays. In the next answer the StartDate changes
  // under the same ContextId, which makes it another card, not yet watched.
  expect(await help('2', 'Hello', '2026-01-01')).toEqual([{ Title: 'Hello', IsWatched: 1 }])
  expect(await help('3', 'Novidade', '2026-12-01')).toEqual([{ Title: 'Novidade', IsWatched: 0 }])
})

test('the coupon filter of a brand holds for one that comes under it', async () => {
  const brands = async (LastSyncInsigniasGUID: string, ...InsigniaDetail: object[]) => {
    answer.Sync_Selective_CS = { Sync_Insignias: { LastSyncInsigniasGUID, InsigniaDetail } }
    await OfflineDataSync('Insignias')
  }
  // The update that follows sets CouponsFilter to the outcome of the comparison Id = 1, so it is
  // on for brand 1 and off for brand 2.
  await brands('1', { Id: 1 }, { Id: 2 })
  ;(await engine).database.exec('update LocalInsignia set CouponsFilter = Id = 1')
  // Brand 3 takes the filter from its parent 1, while brand 4 stays without, like its parent 2.
  await brands('2', { Id: 1 }, { Id: 2 }, { Id: 3, InsigniaId_Parent: 1 }, { Id: 4, InsigniaId_Parent: 2 })
  expect(await read('select Id from LocalInsignia where CouponsFilter')).toEqual([{ Id: 1 }, { Id: 3 }])
})

test('a coupon of no known brand lies under the programme’s name until its brand comes', async () => {
  answer.Sync_Selective_CS = {
    Sync_Insignias: { LastSyncInsigniasGUID: '1', InsigniaDetail: [{ Id: 1, Name: 'Zefi' }] },
    Sync_Vouchers: { LastSyncVouchersGUID: '1', Sync_VouchersDetails: [{ CouponId: 'a', InsigniaId: 7 }, { CouponId: 'b' }] },
  }
  const brands = async () => {
    await OfflineDataSync('Insignias', 'Vouchers')
    // An inner join drops a coupon whose brand has no row, so a coupon that is listed here lies
    // under a brand that exists.
    return read('select CouponId, Name from LocalVoucher join LocalInsignia on LocalInsignia.Id = InsigniaId order by CouponId')
  }
  const own = { CouponId: 'b', Name: 'Velmora' }
  expect(await brands()).toEqual([{ CouponId: 'a', Name: 'Velmora' }, own])
  ;(await engine).database.exec('update LocalInsignia set CouponsFilter = true')
  // No coupons come with this answer, so their set isn't written again: the arrival of brand 7 is
  // enough to move coupon a to it.
  answer.Sync_Selective_CS = { Sync_Insignias: { LastSyncInsigniasGUID: '2', InsigniaDetail: [{ Id: 7, Name: 'Tovelar' }] } }
  expect(await brands()).toEqual([{ CouponId: 'a', Name: 'Tovelar' }, own])
  // Brand 7 is new, yet starts with the filter on, as the row that its coupon lay under had it.
  // Brand 1, which the second list leaves out, is no longer among them.
  expect(await read('select Name from LocalInsignia where CouponsFilter order by Id')).toEqual([{ Name: 'Velmora' }, { Name: 'Tovelar' }])
})

test('a store that is gone is no longer offered, and what was bought there keeps its name', async () => {
  // The purchases have to be there before the stores change, since they decide whether a store
  // that vanishes keeps its row.
  answer.Sync_Selective_CS = { Sync_Transactions: { Sync_TransactionsDetails: [{ RetailStoreId: 'B1' }, { RetailStoreId: 'B2' }] } }
  await OfflineDataSync('Transactions')
  const stores = async (SyncControlGUID: string, ...Sync_Store: object[]) => {
    answer.Sync_Selective_CS = { Sync_Stores: { SyncControlGUID, Sync_Store } }
    await OfflineDataSync('Stores')
    return read('select Id, IsActive from LocalStore order by Id')
  }
  const [first, second, third] = ['B1', 'B2', 'B3'].map((RentalStoreID, at) => ({ Id: at + 1, RentalStoreID, IsActive: true }))
  // The next answer leaves out stores 1 and 3. Store 1 stays, inactive, because of the purchase at
  // B1; store 3, where nothing was bought, goes. Store 2 goes too, since B2 now belongs to store
  // 4, where that purchase finds its name.
  await stores('1', first!, second!, third!)
  // The second one's code goes over to another, and it is still sent itself.
  expect(await stores('2', { ...second, Id: 4 }, { ...second, IsActive: false })).toEqual([
    { Id: 1, IsActive: 0 },
    { Id: 4, IsActive: 1 },
  ])
})

test('a purchase that names no store, or a distance, is never that of a store without a code', async () => {
  answer.Sync_Selective_CS = {
    Sync_Transactions: { Sync_TransactionsDetails: [{ TransactionApiId: '1' }] },
    Sync_Stores: { SyncControlGUID: '1', Sync_Store: [{ Id: 1 }, { Id: 2 }] },
  }
  await OfflineDataSync('Transactions', 'Stores')
  // The left join keeps the purchase even without a store. If a missing code were the same value
  // on both sides, it would match both stores and give two rows.
  expect(await read('select LocalStore.Id from LocalTransaction left join LocalStore on RentalStoreID = RetailStoreId')).toEqual([
    { Id: null },
  ])
  // count(distinct) passes over nulls, so 2 means that each of the stores holds a code, and not
  // the same one.
  expect(await read('select count(distinct RentalStoreID) as Codes from LocalStore')).toEqual([{ Codes: 2 }])
})

test('an answer without a single version has arrived, too', async () => {
  await OfflineDataSync('DeviceOfflineData')
  // No set stored a version, so `write` adds the row itself at its end, under Id 1.
  expect(await read('select Id from LocalDataSyncControl')).toEqual([{ Id: 1 }])
})

test('support sees what the phone holds, but for its secret, and has it fetched anew', async () => {
  await Settings_Change(row => {
    row.Token = 'secret'
  })
  const { send } = transport,
    seen: string[] = []
  transport.send = async (address, request) => {
    if (!address.endsWith('ApplicationInfo_Create')) return send(address, request)
    seen.push(request.body as string)
    return Response.json({ SyncStorage: true })
  }
  Object.assign(answer, vouchers('1', { CouponId: 'a' }), { TEMP_ShowExtraLogs: true })
  await OfflineDataSync('Vouchers')
  // The run doesn't wait for the report to support, so the versions may still be there when it
  // ends; hence the polling.
  await expect.poll(() => read('select * from LocalDataSyncControl')).toEqual([])
  await OfflineDataSync('Vouchers')
  // The second call names no version, because support had them deleted after the first.
  expect(asked.map(({ Vouchers }) => Vouchers)).toEqual(['', ''])
  // One report although both answers asked for it: `isSent` lets a single one through for as long
  // as the module is loaded. That also means no other test in this file can expect a report.
  expect(seen).toEqual([expect.stringMatching(/CouponId/)])
  expect(seen[0]).not.toMatch(/secret|sealed/)
})

test('of two runs at once the second asks when the first has written', async () => {
  Object.assign(answer, vouchers('1', { CouponId: 'a' }))
  await Promise.all([OfflineDataSync('Vouchers'), OfflineDataSync('Vouchers')])
  // The second run waits for the first to end before it reads the versions; side by side, both
  // would have named none.
  expect(asked.map(({ Vouchers }) => Vouchers)).toEqual(['', '1'])
})

test('a balance that nobody could bring up to date is not taken for today’s, and a phone without one gets none', async () => {
  transport.send = async () => {
    throw new TypeError('Failed to fetch')
  }
  const found = []
  // The first round has no balance on the phone and must leave none behind; the second has 5,
  // which must stay while its mark of success falls.
  for (const Value of [undefined, 5]) {
    if (Value) await Balance.write({ Value, InSync: false, LastSyncSuccess: true, Day: today() })
    await expect(OfflineDataSync('Balance')).rejects.toThrow(CommunicationError)
    found.push(await Balance.find())
  }
  expect(found).toEqual([undefined, { Value: 5, InSync: false, LastSyncSuccess: false, Day: today() }])
})

/** The next call gets this answer when the returned function is called, the others theirs at once. */
function hang(sent: object) {
  const { send } = transport
  let release!: () => void
  const late = new Promise<void>(done => {
    release = done
  })
  // The first call puts the former function back, so the calls after it aren't held up. It still
  // passes itself on, which notes its versions in `asked`, but that answer is dropped for the one
  // given here.
  transport.send = async (...call) => {
    transport.send = send
    void send(...call)
    await late
    return Response.json({ ...sent })
  }
  return release
}

test('a run that hangs holds up no other, and what it brings late puts nothing old in the place of it', async () => {
  vi.useFakeTimers({ toFake: ['setTimeout'] })
  // The late answer is a copy made at this point, so the change of `answer` below doesn't reach
  // it.
  const release = hang({ ...answer, ...vouchers('1', { CouponId: 'old' }) })
  Object.assign(answer, vouchers('2', { CouponId: 'new' }))
  const first = OfflineDataSync('Vouchers', 'Stores'),
    second = OfflineDataSync('Vouchers')
  await vi.waitFor(() => expect(asked).toHaveLength(1))
  // The second run waits at most 8000 milliseconds for the first. Then it asks by itself, still
  // without a version, and writes version 2.
  await vi.advanceTimersByTimeAsync(8000)
  vi.useRealTimers()
  await second
  // The old answer arrives after `writes` has gone up, so `bring` throws it away and asks again.
  // That third call names 2, gets 2 and has nothing to write.
  release()
  await first
  expect(await coupons()).toMatchObject([{ CouponId: 'new' }])
  expect(asked.map(({ Vouchers }) => Vouchers)).toEqual(['', '', '2'])
})

test('what was asked for one cardholder is never written for the next', async () => {
  const release = hang({ ...answer, ...vouchers('1', { CouponId: 'a' }) })
  // The expectation is attached before the run can fail, so the rejection has a handler when it
  // comes.
  const run = expect(OfflineDataSync('Vouchers')).rejects.toThrow(CommunicationError)
  await vi.waitFor(() => expect(asked).toHaveLength(1))
  // This gets through while the run hangs, because a run takes its turn in the queue for the
  // writing and not while it waits for the network. The new `owner` then makes the late answer
  // fail before it is written.
  await ForgetCardholder()
  release()
  await run
  expect([await coupons(), await read('select * from LocalDataSyncControl')]).toEqual([[], []])
})

test.each([
  ['at home', 'HomePage', ['Splash']],
  ['nobody at a till', 'UseCardCode', []],
])('a lock and an order of the back office lead to the start: %s', async (_, screen, opened) => {
  screenInView.mockReturnValue(screen)
  for (const sent of [{ Sync_AppVersion: { Locked: true } }, { Sync_OperationsFlags: { ResetPin: true } }]) {
    // The mock gathers its calls across both answers and from earlier tests, so it is emptied
    // before each run.
    go.mockClear()
    answer.Sync_Selective_CS = sent
    await OfflineDataSync('Balance')
    expect(go.mock.calls.map(([name]) => name)).toEqual(opened)
  }
})

test('a screen hears how a run in the background goes', async () => {
  const heard: unknown[] = []
  const follow = (name: string) => (run: object) => heard.push([name, run])
  const leave = onSync({ start: follow('start'), complete: follow('complete'), error: follow('error') })
  Object.assign(answer, vouchers('1'), { VouchersCalled: true })
  TriggerOfflineDataSync('Balance', 'Vouchers')
  // The start is told at once, before the first wait of the run, so nothing has to be awaited
  // here.
  expect(heard).toHaveLength(1)
  await vi.waitUntil(() => heard.length === 2)
  transport.send = async () => {
    throw new TypeError('Failed to fetch')
  }
  TriggerOfflineDataSync('Vouchers')
  await vi.waitUntil(() => heard.length === 4)
  leave()
  // A follower would have heard this start at once, so the check that follows needs no wait to
  // show that it has left.
  TriggerOfflineDataSync('Vouchers')
  // IsVouchersUpdated is true for an empty list as well: version 1 was new, and that is what
  // counts.
  expect(heard).toEqual([
    ['start', { SyncUnit: 'Balance,Vouchers' }],
    [
      'complete',
      { SyncUnit: 'Balance,Vouchers', WasVouchersCalled: true, IsVouchersUpdated: true, IsBannersUpdated: false, IsBalanceUpdated: true },
    ],
    ['start', { SyncUnit: 'Vouchers' }],
    ['error', { SyncUnit: 'Vouchers', ErrorMessage: 'Sync_Selective: Failed to fetch' }],
  ])
})

test('what found no line comes once there is one, and then isn’t asked for again', async () => {
  const { send } = transport
  transport.send = async () => {
    throw new TypeError('Failed to fetch')
  }
  // These settle with false instead of rejecting, so Promise.all goes through.
  await Promise.all([syncInBackground('Balance'), syncInBackground('StampsBook')])
  transport.send = send
  for (const _ of [1, 2]) {
    bringMissing()
    // Runs follow one another, so once the stores have come, the run that bringMissing started is
    // over too and its tags are struck off. The second round then finds nothing missing and asks
    // for the stores alone.
    await OfflineDataSync('Stores')
  }
  // Both missing sets come in one call. Only these two are required of it, since tags that an
  // earlier test left missing may come along.
  expect(asked).toEqual([expect.objectContaining({ Balance: '', StampsBook: '' }), { Stores: '' }, { Stores: '' }])
})

test('a session that is over leads to the start, but nobody away who is on the way back in', async () => {
  transport.send = async () => Response.json({ kind: 'InvalidSession', message: 'Over' }, { status: 403 })
  await expect(OfflineDataSync('Vouchers')).rejects.toThrow(InvalidSession)
  const led = vi.fn()
  onUnhandled(led)
  await syncInBackground('Vouchers')
  // The run takes note of the secret as it starts. The change below makes it differ by the time
  // the run fails, which marks the visit as one already left, so `led` isn't called a second time.
  const late = syncInBackground('Vouchers')
  thisRun.secret = 'next'
  await late
  expect(led.mock.calls).toEqual([[expect.any(InvalidSession), 'OfflineDataSync']])
  onUnhandled(() => {})
})

test('the back end sends all that the phone keeps of a row', () => {
  // The pairs are kept by hand: a table that is filled from an answer is checked only if it stands
  // here. One record may feed two tables, as that of the brands does.
  const rows = [
    [local.LocalVoucher, core.Sync_VouchersDetailRec],
    [local.LocalInsignia, core.InsigniaDetailRec],
    [local.LocalInsigniaExtended, core.InsigniaDetailRec],
    [local.LocalTransaction, core.Sync_TransactionsDetailsRec],
    [local.LocalStore, core.Sync_StoreRec],
    [local.LocalStampBook, core.Sync_StampsBookDetailsRec],
    [local.LocalAccountInfo, core.Sync_AccountInfoRec],
    [local.LocalTopUp, core.Sync_TopUpRec],
    [local.LocalExternalApp, core.ExternalAppDetailsRec],
    [local.LocalContextualHelp, core.ContextualHelpDetailRec],
    [local.LocalInformation, core.Sync_InformationDetailRec],
    [local.LocalRelationship, core.Sync_RelationshipDetailRec],
    [local.LocalCampaignRating, core.Campaign_ForsyncRec],
    [local.LocalCarouselQuickActions, core.Sync_QuickActionsDetailsRec],
    [local.LocalCarousel, home.HomePage_Carousel_DetailRec],
    [local.LocalCarouselBanner, home.Sync_CarouselBannersDetailRec],
    [local.LocalCarouselCoupon, home.Sync_CarouselCouponsDetailsRec],
    [local.LocalEndPoint, home.EndPointDetailRec],
    [local.LocalCarousel_, managed.Sync_CarouselRec],
    [local.LocalCarouselBanner_, managed.Sync_BannerRec],
    [local.LocalGamingCampaigns, gaming.Gaming_CampaignsRec],
    [local.LocalSustainability, gaming.BehavioursRec],
  ]
  // A column that the record lacks must be the Id or carry `isOwn`, whatever its value, since only
  // its presence is tested. The others are listed as table.column, so a failure names what to look
  // at.
  const missing = rows.flatMap(([entity, row]) =>
    Object.entries(entity!.shape)
      .filter(([name, column]) => name !== 'Id' && !('isOwn' in column) && !(name in row!.shape))
      .map(([name]) => `${(entity as typeof local.LocalVoucher).table}.${name}`),
  )
  expect(missing).toEqual([])
})
