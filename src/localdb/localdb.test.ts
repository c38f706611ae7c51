/*
 * Exercises the device database from declared tables down to the SQL engine: values, joins, keys,
 * replaced sets, transactions, growing tables, and the settings row and documents kept on top.
 * Most tests write through entities and read back through queries, both served by the one
 * in-memory engine of `inMemory`, so they share its tables and rely on their being emptied before
 * each test. Where the stored form matters, they go past the entities to that engine's database.
 * Two tests of older table versions make engines of their own and call `answer` with table
 * descriptions written by hand.
 */
import init from '@sqlite.org/sqlite-wasm'
import { beforeEach, expect, test, vi } from 'vitest'
import { secureStore } from '../platform/secureStore'
import { nullDate } from '../runtime/dates'
import { integer, long, text } from '../runtime/record'
import { unique } from './columns'
import { Balance, GetValueFromKey } from './documents'
import * as entities from './entities'
import {
  LocalCarouselBanner,
  LocalCarouselCoupon,
  LocalContextualHelp,
  LocalExternalApp,
  LocalInsignia,
  LocalSettings,
  LocalStoreDistance,
  LocalSustainability,
  LocalTransaction,
  LocalVoucher,
  LocalVoucherExtended,
} from './entities'
import { Engine } from './engine'
import { entity } from './entity'
import { engine } from './inMemory'
import { query, sql } from './query'
import { GetLocalSettings, Settings_Change, Settings_Get } from './settings'
import { ApplicationInfo_Storage } from './snapshot'
import { transaction } from './write'
import { DeserializeUserPreferencesTEMP, Settings_Set } from '../services/sharedNames'

beforeEach(() =>
  transaction(() => {
    // The deletes are issued inside the callback without waiting, so that they belong to one
    // transaction. Emptying a table doesn't restart its numbering, so tests take a generated key
    // from `create` instead of expecting 1.
    for (const entity of Object.values(entities)) void entity.deleteAll()
  }),
)

const GetVouchers = query({ LocalVoucher }, () => sql`from LocalVoucher order by CouponId`)
const vouchers = async () => (await GetVouchers()).map(row => row.LocalVoucher)

test('every value comes back as it was written', async () => {
  // A line holds the entity, what is written, and the fields that come back different.
  // 9007199254740993 is 2^53 + 1, which a plain number can't hold; 0.1 + 0.2 is
  // 0.30000000000000004 and comes back as 0.3; 1.2e-7 rounds to 0 at the five places of
  // `Distance`.
  const rows = [
    [LocalSustainability, { EAN: 5601312345678, EnvSustainabilityId: 0 }, {}],
    [LocalSustainability, { EAN: 9007199254740993n }, {}],
    [LocalTransaction, { Rating: 4.5, Amount: 0.1 + 0.2, Date: '2026-12-22', Message: "D'Ouro “é” 🎄\0" }, { Amount: 0.3 }],
    [LocalCarouselCoupon, { PositionInCarousel: 1.12345678, IsLast: true }, {}],
    [LocalStoreDistance, { Distance: 1.2e-7 }, { Distance: 0 }],
  ] as const
  for (const [entity, written, read] of rows) {
    const key = await entity.create(entity(written) as any)
    // The key is the first column selected, so ordering by column 1 downwards with a limit of 1
    // gives the highest key, which here is the row just written.
    const [row] = await query(
      { row: entity as typeof LocalTransaction },
      () => ({ text: `from ${entity.table} as row order by 1 desc`, values: [] }),
      1,
    )()
    expect(row!.row).toEqual({ ...entity(written), ...read, [Object.keys(entity.shape)[0]!]: key })
  }
})

test('a join finds what belongs together; what is missing reads as a fresh record', async () => {
  await LocalInsignia.createOrUpdateAll([LocalInsignia({ Id: 1, Name: 'Brevanta' }), LocalInsignia({ Id: 2, InsigniaId_Parent: 1 })])
  await LocalVoucher.createOrUpdateAll([
    LocalVoucher({ CouponId: 'a', InsigniaId: 2 }),
    LocalVoucher({ CouponId: 'b', InsigniaId: 1 }),
    LocalVoucher({ CouponId: 'c' }),
  ])
  await LocalVoucherExtended.create(LocalVoucherExtended({ CouponId: 'b', Liked: true }))
  const GetCoupons = query(
    { LocalVoucherExtended, LocalInsignia, LocalInsignia_Parent: LocalInsignia, LocalVoucher, LikedSort: integer() },
    (coupons: string[]) => sql`
    select ifnull(Liked, 0) as LikedSort
    from LocalVoucher
    join LocalInsignia on LocalInsignia.Id = LocalVoucher.InsigniaId
    left join LocalInsignia as LocalInsignia_Parent on LocalInsignia_Parent.Id = LocalInsignia.InsigniaId_Parent
    left join LocalVoucherExtended on LocalVoucherExtended.CouponId = LocalVoucher.CouponId
    where LocalVoucher.CouponId in ${coupons}
    order by LikedSort desc`,
    1,
  )
  // The 9 takes the place of the declared limit of 1. `b` leads because its `Liked` gives 1, while
  // `a` has no extended row and `ifnull` gives 0. `c` refers to no insignia, so the inner join
  // drops it, and the last text, bound as data within a JSON list, matches no coupon.
  expect(await GetCoupons.limit(9)(['a', 'b', 'c', "') --"])).toMatchObject([
    {
      LocalVoucher: { CouponId: 'b' },
      LocalInsignia: { Id: 1 },
      LocalInsignia_Parent: LocalInsignia(),
      LocalVoucherExtended: { Liked: true },
      LikedSort: 1,
    },
    {
      LocalVoucher: { CouponId: 'a' },
      LocalInsignia: { Id: 2 },
      LocalInsignia_Parent: { Name: 'Brevanta' },
      LocalVoucherExtended: LocalVoucherExtended(),
      LikedSort: 0,
    },
  ])
  expect(await GetCoupons(['a', 'b'])).toHaveLength(1)
  // An empty list matches no row, so `first` builds its result from fresh records.
  expect(await GetCoupons.first([])).toMatchObject({ LocalVoucher: LocalVoucher(), LikedSort: 0 })
})

test('keys: a 0 is numbered and never again, a server id and a text stay, a missing row is no failure', async () => {
  const first = await LocalVoucher.create(LocalVoucher({ CouponId: 'a' }))
  await LocalVoucher.delete(first)
  // The key is declared `autoincrement`, so SQLite doesn't hand out the deleted number again,
  // although it was the highest.
  expect(await LocalVoucher.create(LocalVoucher({ CouponId: 'a' }))).toBeGreaterThan(Number(first))
  // No row has the key 999: the update touches nothing and doesn't insert either.
  await LocalVoucher.update(LocalVoucher({ Id: 999, CouponId: 'z' }))
  expect(await vouchers()).toHaveLength(1)
  expect([
    await LocalInsignia.create(LocalInsignia({ Id: 42 })),
    await LocalInsignia.createOrUpdate(LocalInsignia({ Id: 42, Name: 'Zefi' })),
  ]).toEqual([42, 42])
  expect((await query({ LocalInsignia }, () => sql`from LocalInsignia`)()).map(row => row.LocalInsignia.Name)).toEqual(['Zefi'])
  // A 0 is treated in three ways here: as the key of `LocalExternalApp` it asks for a number, as
  // `ContextId` it is stored as a real 0, and as `EndPointId` it is bound as null, which `= 0`
  // doesn't match.
  expect(await LocalExternalApp.create(LocalExternalApp())).toBeGreaterThan(0)
  await LocalContextualHelp.createOrUpdate(LocalContextualHelp())
  expect(await query({ LocalContextualHelp }, () => sql`from LocalContextualHelp where ContextId = 0`)()).toHaveLength(1)
  await LocalCarouselBanner.create(LocalCarouselBanner())
  expect(await query({ LocalCarouselBanner }, () => sql`from LocalCarouselBanner where EndPointId = 0`)()).toEqual([])
})

test('a new set keeps the keys and the marks of the rows that stay', async () => {
  const a = await LocalVoucher.create(LocalVoucher({ CouponId: 'a', IsSeen: true, Amount: 1 }))
  await LocalVoucher.create(LocalVoucher({ CouponId: 'b' }))
  // `b` isn't in the new set and is deleted. `a` meets its old row through the unique `CouponId`
  // and is updated in place, so its key stays. The new record says `IsSeen` is false, but that is
  // one of the phone's own columns, which the update leaves out, so true stays.
  await LocalVoucher.replaceAll([LocalVoucher({ CouponId: 'a', Amount: 2 }), LocalVoucher({ CouponId: 'c' })])
  expect(await vouchers()).toMatchObject([
    { Id: a, CouponId: 'a', IsSeen: true, Amount: 2 },
    { CouponId: 'c', IsSeen: false },
  ])
})

test('a transaction that fails changes nothing, and the next one works', async () => {
  await LocalVoucher.create(LocalVoucher({ CouponId: 'a' }))
  const twice = [LocalVoucher({ CouponId: 'b' }), LocalVoucher({ CouponId: 'b' })]
  await expect(
    transaction(() => {
      void LocalVoucher.deleteAll()
      // The second `b` breaks the unique index, and the delete issued before it has to be undone
      // too.
      for (const row of twice) void LocalVoucher.create(row)
    }),
  ).rejects.toThrow('UNIQUE')
  expect(await vouchers()).toMatchObject([{ CouponId: 'a' }])
  // The same pair passes here, because an upsert turns the second `b` into an update of the first.
  await LocalVoucher.replaceAll(twice)
  expect(await vouchers()).toMatchObject([{ CouponId: 'b' }])
})

test('a table gains a column and an index and keeps its rows, and the next synchronisation fills it', async () => {
  const sqlite = await init()
  const older = new Engine(sqlite, new sqlite.oo1.DB(':memory:'))
  // Hands the engine the table descriptions along with one statement, which runs once without
  // values. Calling it with other `columns` acts as a newer app opening the same database.
  const run = (statement: string, columns: [string, string][]) =>
    older.answer({
      id: 1,
      tables: [
        { name: 'T', columns, indexes: columns.slice(1).map(([name]) => [`T.${name}`, `index "T.${name}" on T (${name})`]) },
        { name: 'LocalDataSyncControl', columns: [['Id', 'integer primary key']], indexes: [] },
      ],
      statements: [{ sql: statement, bindings: [[]] }],
    }).results![0]
  const columns: [string, string][] = [
    ['Id', 'integer primary key'],
    ['Name', "text not null default ''"],
  ]
  run("insert into T values (7, 'x')", columns)
  run('insert into LocalDataSyncControl values (1)', columns)
  expect(run('select * from LocalDataSyncControl', columns)).toEqual([[1]])
  // `Nam` is the beginning of `Name`, so the engine has to compare whole names to find that the
  // column is missing.
  const grown: typeof columns = [...columns, ['Nam', `text not null default '${nullDate}'`]]
  expect(run('select * from T', grown)).toEqual([[7, 'x', nullDate]])
  // A second request with the same columns must find nothing left to add.
  expect(run('select * from T', grown)).toEqual([[7, 'x', nullDate]])
  // Gaining a column in `T` has also emptied this table, which held a row until then.
  expect(run('select * from LocalDataSyncControl', grown)).toEqual([])
})

test('a table with rows gains a unique column', async () => {
  const Old = entity('Grown', { Id: long() })
  for (const Id of [1, 2]) await Old.create({ Id })
  // Declares the same table again with one more column. Rows 1 and 2 have null as their `Code`,
  // which a unique index accepts any number of times and a query reads as the fresh value.
  const Grown = entity('Grown', { Id: long(), Code: unique(text()) })
  // Row 4 collides with row 3 on `Code`, so the upsert updates row 3 and keeps its key; no row 4
  // comes about.
  for (const Id of [3, 4]) await Grown.createOrUpdate({ Id, Code: 'a' })
  expect((await query({ Grown }, () => sql`from Grown order by Id`)()).map(row => row.Grown)).toEqual([
    { Id: 1, Code: '' },
    { Id: 2, Code: '' },
    { Id: 3, Code: 'a' },
  ])
})

test('rows may share what was unique in an older version', async () => {
  const sqlite = await init()
  const phone = new Engine(sqlite, new sqlite.oo1.DB(':memory:'))
  // The index has the same name in both versions and only its kind differs, so comparing names
  // isn't enough. If the unique one stayed in place, the third insert would fail like the second.
  const insert = (kind: string) =>
    phone.answer({
      id: 1,
      tables: [
        {
          name: 'T',
          columns: [
            ['Id', 'integer primary key'],
            ['Name', 'text'],
          ],
          indexes: [['T.Name', `${kind} "T.Name" on "T" ("Name")`]],
        },
      ],
      statements: [{ sql: "insert into T (Name) values ('x')", bindings: [[]] }],
    }).error
  expect([insert('unique index'), insert('unique index'), insert('index'), insert('index')]).toEqual([
    undefined,
    expect.stringContaining('UNIQUE'),
    undefined,
    undefined,
  ])
})

test('the settings row is one, starts with every tutorial to be shown, and loses no change', async () => {
  expect(await Settings_Get()).toEqual({ LocalSettings: LocalSettings(), Empty: true })
  expect(LocalSettings()).toMatchObject({ IsShowPeddyPaper: true, FlowIsCompleted: false })
  const old = await GetLocalSettings()
  // Both changes start together but run in turn, so the second reads a count of 1 and stores 2.
  // Without the queue both could read 0, and one change would be lost.
  await Promise.all([
    Settings_Change(row => {
      row.UserRejected_NotifCount++
    }),
    Settings_Change(row => {
      row.UserRejected_NotifCount++
      row.IsShowPeddyPaper = false
    }),
  ])
  expect(await Settings_Get()).toMatchObject({ Empty: false, LocalSettings: { UserRejected_NotifCount: 2, IsShowPeddyPaper: false } })
  await Settings_Set(old)
  expect(await query({ LocalSettings }, () => sql`from LocalSettings`)()).toMatchObject([{ LocalSettings: { UserRejected_NotifCount: 0 } }])
})

test('the token is readable, but not in the table, and no support text has it', async () => {
  // Reads the column directly, as a query would open the sealed value first.
  const inTable = async () => (await engine).database.selectValue('select Token from LocalSettings')
  await Settings_Change(row => {
    row.Token = 'secret'
  })
  expect([(await GetLocalSettings()).Token, await inTable()]).toEqual(['secret', expect.stringMatching(/^sealed /)])
  expect(JSON.stringify(await ApplicationInfo_Storage())).not.toMatch(/secret|sealed/)
  ;(await engine).database.exec("update LocalSettings set Token = 'from an older version'")
  // A token that was stored unsealed is read as it stands. Changing another field is enough to
  // seal it, since a write sets every column.
  expect(
    (
      await Settings_Change(row => {
        row.FlowIsCompleted = true
      })
    ).Token,
  ).toBe('from an older version')
  expect([(await GetLocalSettings()).Token, await inTable()]).toEqual(['from an older version', expect.stringMatching(/^sealed /)])
  await Settings_Change(row => {
    row.Token = ''
  })
  expect([(await GetLocalSettings()).Token, await inTable()]).toEqual(['', ''])
  ;(await engine).database.exec("update LocalSettings set Token = 'sealed elsewhere'")
  // Only the next call to the store fails. A token that can't be opened mustn't cost the rest of
  // the row, so the read still resolves with `FlowIsCompleted` as stored.
  vi.spyOn(secureStore, 'get').mockRejectedValueOnce(new Error('The store is broken'))
  expect(await GetLocalSettings()).toMatchObject({ Token: '', FlowIsCompleted: true })
})

test('documents are kept under their own names; without one the declared values hold', async () => {
  expect([await Balance.find(), await Balance.read()]).toEqual([
    undefined,
    { Value: 0, InSync: false, LastSyncSuccess: false, Day: nullDate },
  ])
  // The two changes touch different fields of one document, and the stored text must show both, so
  // the later one has to build on the earlier.
  await Promise.all([
    Balance.change(balance => {
      balance.Value = 27.35
    }),
    Balance.change(balance => {
      balance.InSync = true
    }),
  ])
  expect(await GetValueFromKey('Balance')).toEqual({ Value: '{"Value":27.35,"InSync":true,"LastSyncSuccess":false,"Day":"1900-01-01"}' })
  expect(DeserializeUserPreferencesTEMP('{"IsPinProtected":true}').UserPreferences).toMatchObject({
    IsPinProtected: true,
    IsVouchersByEmail: false,
  })
})
