/*
 * Checks the rules of the stores area, from small helpers for map addresses, plates and times up
 * to the queries and the parking and queue endpoints. Tests about stores, tickets and distances
 * write their own rows to the phone's database and read them back through the code under test or
 * by plain SQL. Those that call endpoints call letIn first. Several tests depend on the order of
 * their steps, since a later expectation builds on what an earlier call has left behind.
 */
import { expect, test } from 'vitest'
import { letIn } from '../../../tests/area'
import { LicensePlateList, RegisterLicensePlate } from '../../contracts/endpoints/parking'
import { GetStoreServices, IssueTicket } from '../../contracts/endpoints/queues'
import { ServiceRec } from '../../contracts/records/Velmora_Quevo_IS'
import { emptyDatabase } from '../../localdb/connection'
import { LocalInsignia, LocalStore, LocalTurnTicket } from '../../localdb/entities'
import { engine } from '../../localdb/inMemory'
import { addMinutes, now } from '../../runtime'
import { CalculateStoresInRange, GetDistance, GetLocalStoresToMeasure, StoreCalculateDistanceCache, UpdateUserPosition } from './distances'
import { pinOf } from './finder/pin'
import { mapAddress } from './finder/place'
import { GetLocalStores } from './finder/queries'
import { InputControl, timeSince } from './parking/cars'
import { GetLocalTurnTickets } from './tickets/queries'
import { turnOf, TurnTicket_DeleteExceededTolerance } from './tickets/turns'

// The system decides the kind of address: a tablet isn't 'Mobile' and gets the web map, as a
// computer does. Coordinates of 0, 0 mean that the place isn't known, so name and address are
// searched for instead.
test.each([
  ['iPhone', 40.2, -8.4, 'maps://?q=40.2,-8.4'],
  ['Android 14; Mobile', 40.2, -8.4, 'geo:?q=40.2,-8.4&z=15'],
  ['Android 14; Mobile', 0, 0, 'geo:?q=Zefi%2C%20Rua%201&z=15'],
  ['Android 14; Tablet', 40.2, -8.4, 'https://www.google.com/maps/dir/?api=1&destination=40.2,-8.4'],
  ['Windows', 0, 0, 'https://www.google.com/maps/dir/?api=1&destination=Zefi%2C%20Rua%201'],
])('%s finds the way to a store at %d, %d', (phone, Latitude, Longitude, address) =>
  expect(mapAddress(phone, { Name: 'Zefi', Address: 'Rua 1', Latitude, Longitude })).toBe(address),
)

test('without distances the stores stand as in a Portuguese list', async () => {
  // Plain character order would put ZOVO VISEU first and the accented names last. Here neither
  // case nor accent counts before the letters do: Agualva comes before Águeda because a precedes
  // e.
  const names = ['Zovo Évora', 'ZOVO VISEU', 'Zovo Águeda', 'Zovo Agualva']
  const InsigniaId = await LocalInsignia.create(LocalInsignia())
  for (const Name of names) await LocalStore.create(LocalStore({ InsigniaId, Name, IsActive: true }))
  expect((await GetLocalStores()).map(({ Name }) => Name)).toEqual(['Zovo Agualva', 'Zovo Águeda', 'Zovo Évora', 'ZOVO VISEU'])
})

test('the stores of the ticked brands are listed, and all where nobody could untick them', async () => {
  // Store 2 isn't active and must not appear, even when its brand is ticked.
  await LocalStore.replaceAll([
    { Id: 1, InsigniaId: 1, IsActive: true },
    { Id: 2, InsigniaId: 2 },
  ])
  // Rewrites the ticks of all three brands and then lists, so the calls below have to run one
  // after the other.
  const listed = async (...ticked: number[]) => {
    await LocalInsignia.createOrUpdateAll(
      [1, 2, 3].map(Id => LocalInsignia({ Id, Code_Upper: `${Id}`, StoresFilter: ticked.includes(Id) })),
    )
    return (await GetLocalStores()).map(({ Id }) => Id)
  }
  // No tick at all, a tick on brand 2 with its inactive store, and one on brand 3 without stores
  // each fall back to the active stores, so the list isn't left empty.
  expect([await listed(), await listed(1), await listed(2), await listed(3)]).toEqual([[1], [1], [1], [1]])
})

test('whoever looks for a place to pay with the app, or to park, sees no other stores', async () => {
  await LocalInsignia.createOrUpdate(LocalInsignia({ Id: 1 }))
  await LocalStore.replaceAll([
    { Id: 1, InsigniaId: 1, IsActive: true, IsPaymentWithAppEnabled: true },
    { Id: 2, InsigniaId: 1, IsActive: true, IsParkingLotEnabled: true },
  ])
  // Each filter is used alone on the same two rows; a store with the one service must not slip in
  // under the other.
  const found = await Promise.all([{ OnlyShowStoresWithPayments: true }, { OnlyShowStoresWithParkingLot: true }].map(GetLocalStores))
  expect(found.map(stores => stores.map(({ Id }) => Id))).toEqual([[1], [2]])
})

test('a marker whose options can’t be read still marks its store', () => {
  // The apostrophe in Sant'Ana ends its quoted text too early, so the options can't be read and
  // the general store pin is used, although the icon before it was fine.
  expect(["{'icon':'/art/pins/zefi.svg'}", "{'icon':'/art/pins/zefi.svg','title':'Sant'Ana'}", ''].map(pinOf)).toEqual([
    '/art/pins/zefi.svg',
    '/art/pins/store.svg',
    '/art/pins/store.svg',
  ])
})

// A ticket up to 3 numbers past still has its turn: 40 holds at 43 and is over at 44. Numbers
// start again at 1 after 99, so from 98 to 3 it is 3 + 99 - 98 = 4; with 998 served the ring is
// 999 long, and 2 + 999 - 998 = 3. The people waiting settle what a lower number means: 5 at 62
// would be 42 ahead with only 3 waiting, so it has passed, while 15 at 60 is 54 ahead with 53
// waiting and is still to come.
test.each([
  [40, 3, 39, '1 senha até à sua vez'],
  [40, 3, 43, 'É a sua vez'],
  [40, 3, 44, 'A sua vez já passou'],
  [3, 5, 98, '4 senhas até à sua vez'],
  [3, 5, 95, '7 senhas até à sua vez'],
  [15, 53, 60, '54 senhas até à sua vez'],
  [5, 3, 62, 'A sua vez já passou'],
  [99, 3, 2, 'É a sua vez'],
  [81, 80, 1, '80 senhas até à sua vez'],
  [100, 9, 140, 'A sua vez já passou'],
  [2, 9, 998, '3 senhas até à sua vez'],
])('ticket %i, taken behind %i others, while %i is served: %s', (IssuedNumber, ClientsWaiting, served, text) => {
  // The text may hold a non-breaking space, which is made an ordinary one to match the table
  // above.
  expect(turnOf({ IssuedNumber, ClientsWaiting }, served).text.replace('\u00A0', ' ')).toBe(text)
})

test('only tickets whose own queue has left them behind leave the phone', async () => {
  // All tickets have number 40 and nine minutes left, so that neither the number nor the expiry
  // tells them apart, but only shop, service and series.
  const ticket = (RetailStoreId: string, ServiceCode: string, Series = 'A') =>
    LocalTurnTicket.create(LocalTurnTicket({ RetailStoreId, ServiceCode, Series, IssuedNumber: 40, ExpiresOn: addMinutes(now(), 9) }))
  // The one to go: its queue serves 44, four past 40 and so beyond the tolerance of three.
  await ticket('B1', 'talho')
  // These stay for different reasons: another shop, a queue at 41 that is only one past, and a
  // series of which the services say nothing. They are reversed because the query gives the latest
  // ticket first.
  const staying = [await ticket('B2', 'talho'), await ticket('B1', 'padaria'), await ticket('B1', 'talho', 'B')].reverse()
  const held = async () => (await GetLocalTurnTickets(now())).map(row => row.LocalTurnTicket)
  const services = [ServiceRec({ Code: 'talho', Series: 'A', Number: 44 }), ServiceRec({ Code: 'padaria', Series: 'A', Number: 41 })]
  const { NotExpiredTurnTickets } = await TurnTicket_DeleteExceededTolerance(await held(), 'B1', services)
  // Compares the returned tickets with those read from the database again, as a ticket must be
  // gone from both.
  expect([NotExpiredTurnTickets, await held()].map(tickets => tickets.map(({ Id }) => Id))).toEqual([staying, staying])
})

test('a queue gives one number after the other, and a full or closed one none', async () => {
  letIn()
  // Each ticket is asked for with a reference of its own, so two calls are two requests.
  const take = (ServiceCode: string) => IssueTicket({ ServiceCode, RetailStoreId: 'B3030' }, { reference: crypto.randomUUID() })
  const { StoreServices } = await GetStoreServices({ SelectedRetailStoreId: 'B3030' })
  // Read before any ticket is taken, as the number to measure the first one against.
  const served = StoreServices.Services.find(({ Code }) => Code === 'talho')!.Number
  const [first, second] = [await take('talho'), await take('talho')].map(({ Ticket }) => Ticket)
  // The waiting are those between the number served and one's own: with 10 served and 14 issued
  // they are 11, 12 and 13, so 14 - 10 - 1 = 3.
  expect([first!.IssuedNumber > served, first!.ClientsWaiting, second!.IssuedNumber > first!.IssuedNumber]).toEqual([
    true,
    first!.IssuedNumber - served - 1,
    true,
  ])
  // The last code names no queue at all, and it is refused in the answer like the others, without
  // an exception.
  expect([await take('venda_bilhetes'), await take('reservas'), await take('nothing')].map(({ IsSuccess }) => IsSuccess)).toEqual([
    false,
    false,
    false,
  ])
})

// Without hyphens six signs are kept, with two hyphens eight. AB-1234 gets its second hyphen,
// which raises its limit from 6 to 8. AB-123-4 doesn't split into pairs, so it stays as typed, and
// AB-12- keeps its last hyphen so that typing can go on.
test.each([
  ['AB-12-34', 'AB-12-34'],
  ['AB-12-345', 'AB-12-34'],
  ['AB12345', 'AB1234'],
  ['AB-1234', 'AB-12-34'],
  ['AB-12-', 'AB-12-'],
  ['AB-123-4', 'AB-123-4'],
  ['AB 12 CD', 'AB12CD'],
  ['AB – 12 — CD', 'AB-12-CD'],
])('a plate that is typed as %s stands as %s', (typed, kept) => {
  expect(InputControl(typed)).toBe(kept)
})

test('parking time goes on after a day, and never runs backwards', () => {
  // 5076.9 seconds are 1 hour, 24 minutes and 36.9 seconds, of which the fraction is cut and not
  // rounded. 90,061 are 25 hours and 61 seconds. An entry 5 seconds ahead of the phone's clock is
  // held at zero.
  const entry = '2026-12-22T10:00:00.000Z',
    after = (seconds: number) => timeSince(entry, Date.parse(entry) + seconds * 1000)
  expect([after(5076.9), after(90_061), after(-5)]).toEqual(['01:24:36', '25:01:01', '00:00:00'])
})

test('a plate is the caller’s own, stands once, and stays while its car is parked', async () => {
  const [account] = letIn()
  const own = { CustomerId: String(account.VirtualCardNumber) }
  const plates = async () => (await LicensePlateList.GetCustomerPlates()).CustomerPlates.RegistrationPlate.PlatesList
  // Relies on the account starting with exactly two plates, the first of a car that is parked now
  // and the second of one that isn't.
  const [parked, free] = await plates()
  // The caller is the account itself unless a test names another.
  const remove = (SubEntityId: string, caller = own) => LicensePlateList.ParkingLotPlate_Delete({ ...caller, SubEntityId })
  // Typed in small letters and without hyphens, the plate is still recognised as one already on
  // the list.
  expect(await RegisterLicensePlate.ParkingLotPlate_Add({ LicensePlate: '24pv81' })).toMatchObject({ Success: false, IsDuplicated: true })
  expect(await remove(free!.RowIdObject, { CustomerId: 'another' })).toMatchObject({ IsUnknownError: true })
  expect(await remove(parked!.RowIdObject)).toMatchObject({ PlateIsActive: true })
  // Neither the stranger's attempt nor the one on the parked car may have removed anything; only
  // then does the owner's deletion below prove something.
  expect(await plates()).toHaveLength(2)
  await remove(free!.RowIdObject)
  expect(await plates()).toEqual([parked])
})

/**
 * Goes past the queries straight to the tables, to see what is really kept there.
 */
const read = async (statement: string) => (await engine).database.selectObjects(statement)

test('distances are measured along the earth and kept until one moves', async () => {
  // In kilometres on a sphere with a radius of 6371: one degree along the equator is 6371 * π /
  // 180, or about 111.19, and half way round is 6371 * π.
  expect([GetDistance(0, 0, 0, 1), GetDistance(0, 0, 0, 180), GetDistance(38.7, -9.1, 38.7, -9.1)]).toEqual([
    111.19492664455873,
    6371 * Math.PI,
    0,
  ])
  // Longitude isn't given, so a store's distance follows from its latitude alone, at about 111.19
  // km a degree.
  const store = (Id: number, Latitude: number) => LocalStore({ Id, RentalStoreID: `B${Id}`, Latitude })
  await LocalStore.replaceAll([store(1, 1), store(2, 2)])
  const measured = async (latitude: number, isForced?: boolean) => {
    await StoreCalculateDistanceCache(latitude, 0, isForced)
    return (await read('select round(Distance, 2) as Distance from LocalStoreDistance order by RentalStoreID')).map(row => row.Distance)
  }
  expect(await measured(0)).toEqual([111.19, 222.39])
  // 0.0005 degrees are about 56 metres, too little to measure again, so the old distances stay.
  // Forced, the first becomes 0.9995 * 111.19 = 111.14.
  expect(await measured(0.0005)).toEqual([111.19, 222.39])
  expect(await measured(0.0005, true)).toEqual([111.14, 222.33])
  expect(await measured(1)).toEqual([0, 111.19])
  await LocalStore.replaceAll([store(2, 2), store(3, 1)])
  // The position is the same as before, but the stores have changed, and that alone must bring new
  // distances.
  expect(await measured(1)).toEqual([111.19, 0])
  // From latitude 2 store 3 is 111 km away, outside the 50 given, so only the row of store 2 is
  // left in the table.
  expect(await CalculateStoresInRange(await GetLocalStoresToMeasure(), 2, 0, 50)).toEqual({ IsSuccess: true })
  expect(await read('select RentalStoreID, Distance from LocalStoreDistance')).toEqual([{ RentalStoreID: 'B2', Distance: 0 }])
})

test('the phone knows where it was last, until somebody else has it', async () => {
  const nowhere = { OutLatitude: 0, OutLongitude: 0, IsDefaultLocation: true }
  // Called without a position it tells the last one kept, and 0, 0 marked as the default when
  // there is none.
  expect(await UpdateUserPosition()).toEqual(nowhere)
  await UpdateUserPosition(38.7, -9.1)
  await UpdateUserPosition(40.2, -8.4)
  expect(await UpdateUserPosition()).toEqual({ OutLatitude: 40.2, OutLongitude: -8.4, IsDefaultLocation: false })
  // Emptying the database takes the position with it, so the next user doesn't start from where
  // the last one was.
  await emptyDatabase()
  expect(await UpdateUserPosition()).toEqual(nowhere)
})
