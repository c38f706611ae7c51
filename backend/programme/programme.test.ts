/*
 * Runs the app's own sync against the back end and checks what arrives, either in the replies or
 * in the phone's in-memory database. Requests pass through transport.send to the handler that
 * phoneOf made for the account let in last. Each test starts with a new account, but the database
 * and the clock are shared and are not set back between tests. The last test moves the clock, so a
 * test placed after it would begin on a later day.
 */
import { existsSync } from 'node:fs'
import { beforeEach, expect, test, vi } from 'vitest'
import { CouponType, SavingType } from '../../src/contracts/records/couponCodes'
import { GetRecoveryVouchers } from '../../src/contracts/endpoints/purchases'
import { Sync_Selective } from '../../src/contracts/endpoints/sync'
import { dataSets, type DataSet } from '../../src/contracts/records/dataSets'
import { engine } from '../../src/localdb/inMemory'
import { addDays, today } from '../../src/runtime/dates'
import { transport } from '../../src/runtime/endpoint'
import { OfflineDataSync } from '../../src/sync/run'
import { newAccount } from '../runtime/cardholder'
import { switches } from '../development/switches'
import { couponsOf } from '../coupons/coupons.content'
import { gamesOf } from '../games/games'
import { phoneOf } from '../server'
import { state } from '../runtime/state'
import { cardholders } from './cardholders'
import { purchasesOf } from '../purchases/purchases.content'

// Some coupons are there around Christmas only.
vi.useFakeTimers({ toFake: ['Date'], now: new Date('2026-12-22T12:00') })

/**
 * Kept apart from transport.send, so that letIn can change who is asking without wrapping the
 * transport again.
 */
let send: typeof transport.send

/** Somebody has opened the app. */
function letIn(person = cardholders[0]) {
  // The list is replaced, not added to, so games played or settings changed by an earlier test go
  // with the old account.
  state.accounts = [newAccount(person)]
  state.sessions = {}
  send = phoneOf(state.accounts[0]!)
  return state.accounts[0]!
}

/** All that the back end has answered. */
let told = ''
transport.send = async (...call) => {
  const reply = await send(...call)
  // The body of a response can be read only once. Reading a clone leaves the reply itself for the
  // app.
  told += await reply.clone().text()
  return reply
}

beforeEach(() => {
  // One test names every data set here, which would otherwise carry over into the tests after it.
  switches.Failing = ''
  told = ''
  letIn()
})

/**
 * Each pair is a data set and, if given, the version that the phone holds. This asks the endpoint
 * directly, so a test sees the answer itself and not the rows that a sync stores.
 */
const sync = (...held: [DataSet, string?][]) =>
  Sync_Selective({ Sync_Control: held.map(([DataSet, LastSyncGUID = '']) => ({ DataSet, LastSyncGUID })) })
const read = async (statement: string) => (await engine).database.selectObjects(statement) as Record<string, any>[]

test('the whole programme reaches the phone, and every picture that it names is there', async () => {
  await OfflineDataSync('DeviceOfflineData')
  const pictures = new Set(told.match(/\/art\/[\w/.-]+/g))
  // Guards the next check, which an empty set of pictures would pass.
  expect(pictures.size).toBeGreaterThan(90)
  expect([...pictures].filter(picture => !existsSync(`public${picture}`) || /ic/.test(picture))).toEqual([])

  // The joins count only rows whose brand or store has arrived too. A purchase at an unknown store
  // would make its count fall short.
  const [{ stores, brands, purchases, coupons, home, actions }] = (await read(`select
    (select count(*) from LocalStore join LocalInsignia on LocalInsignia.Id = InsigniaId) as stores,
    (select count(*) from LocalInsignia) as brands,
    (select count(*) from LocalTransaction join LocalStore on RentalStoreID = RetailStoreId) as purchases,
    (select count(*) from LocalVoucher join LocalInsignia on LocalInsignia.Id = InsigniaId) as coupons,
    (select count(*) from LocalHomePageCarouselCoupon) as home,
    (select count(*) from LocalCarouselQuickActions where QuickActionPosition > 0) as actions`)) as [Record<string, number>]
  // Stores need only reach a minimum, and purchases are compared with what the generator gives for
  // the same person. The other counts are exact, and that of the coupons holds for the December
  // day set above.
  expect({ stores: stores! >= 300, brands, purchases: purchases === purchasesOf(cardholders[0]).length, coupons, home, actions }).toEqual({
    stores: true,
    brands: 7,
    purchases: true,
    coupons: 67,
    home: 8,
    actions: 4,
  })
})

test('there are coupons of every kind', async () => {
  await OfflineDataSync('Vouchers', 'Insignias')
  const day = today()
  // Each condition must find at least one coupon. It stands beside the rows in the comparison so
  // that a failure tells which kind is lacking.
  for (const kind of [
    ...Object.values(SavingType).map(type => `Type = '${type}'`),
    ...Object.values(CouponType).map(type => `CouponType = '${type}'`),
    'IsVariableValue',
    `DueDate = '${day}'`,
    `StartDate > '${day}'`,
    "Code_Upper = 'DARODEZ'",
  ])
    expect([kind, await read(`select 1 from LocalVoucher join LocalInsignia on LocalInsignia.Id = InsigniaId where ${kind}`)]).not.toEqual([
      kind,
      [],
    ])
  expect(
    (
      await read(
        `select 1 from LocalVoucher join LocalInsignia on LocalInsignia.Id = InsigniaId where Code_Upper = 'ZOVO' and StartDate <= '${day}'`,
      )
    ).length,
  ).toBeGreaterThan(1)
})

test('only what was asked for comes, without rows where the phone has the version', async () => {
  const first = (await sync(['Insignias'])).Sync_Selective_CS
  expect(first.Sync_Insignias.InsigniaDetail).toHaveLength(7)
  // Sets that weren't asked for look different by type: an empty list, nothing at all, or Success
  // being false.
  expect([first.Sync_Stores, first.Sync_AccountInfo, first.Sync_Vouchers.Success]).toEqual([
    { Sync_Store: [], SyncControlGUID: '' },
    undefined,
    false,
  ])
  const { LastSyncInsigniasGUID } = first.Sync_Insignias
  // The same version comes back without rows, which means unchanged and not that there are no
  // brands.
  expect((await sync(['Insignias', LastSyncInsigniasGUID])).Sync_Selective_CS.Sync_Insignias).toEqual({
    InsigniaDetail: [],
    LastSyncInsigniasGUID,
  })
})

test('a set that a developer lets fail leaves the phone’s as it is', async () => {
  await OfflineDataSync('DeviceOfflineData')
  const rows = () =>
    read(`select (select count(*) from LocalVoucher), (select count(*) from LocalTransaction),
    (select count(*) from LocalGamingCampaigns), (select Name from LocalAccountInfo), (select count(*) from LocalStore)`)
  const before = await rows()
  switches.Failing = dataSets.join(' ')
  // The second cardholder has another name and five coupons instead of all, so a set that got
  // through would show in the rows.
  letIn(cardholders[1])
  await OfflineDataSync('DeviceOfflineData')
  expect(await rows()).toEqual(before)
})

test('a finished prize game can be played again the next day', async () => {
  const account = letIn()
  const played = async () =>
    (await sync(['GamingCampaigns']))
      .Sync_Selective_Gaming_CS!.Sync_Gaming_Campaigns.filter(({ CanPlay }) => !CanPlay)
      .map(row => row.GamingCampaignId)
  // Game 2 played today is the only one closed. With yesterday's date in its place, none is.
  gamesOf(account).Played[2] = today()
  expect(await played()).toEqual([2])
  gamesOf(account).Played[2] = addDays(today(), -1)
  expect(await played()).toEqual([])
})

test('a day’s purchases stay as they were', () => {
  const [marta] = cardholders
  const yesterday = addDays(today(), -1)
  // Today's list, cut off before yesterday, must begin like the list that was given when yesterday
  // was today.
  expect(
    purchasesOf(marta)
      .filter(({ Date }) => Date < yesterday)
      .slice(0, 50),
  ).toEqual(purchasesOf(marta, yesterday).slice(0, 50))
})

// Every object inherits toString, so a plain lookup by that name would find something. It must
// count as an unknown brand.
test.each([
  ['BREVANTA', true],
  ['ZEFI', false],
  ['toString', false],
])('whether a purchase at %s can still get coupons', async (Brand, can) => {
  expect((await GetRecoveryVouchers({ TransactionDate: today(), Brand })).ListVouchers.length > 0).toBe(can)
})

test('what was said to last until a day lasts until then, and comes again', () => {
  const fruit = () => couponsOf(cardholders[0])[0]!.DueDate
  const until = fruit()
  // The clock runs from five days before the end to two days after it. A short offer returns a
  // week after it began, so the day after the end still shows the old date, and only the eighth
  // day shows one a week later.
  const seen = Array.from({ length: 8 }, (_, day) => {
    vi.setSystemTime(new Date(`${addDays(until, day - 5)}T12:00`))
    return fruit()
  })
  expect(seen).toEqual([...Array(7).fill(until), addDays(until, 7)])
})
