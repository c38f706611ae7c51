// First: the app's own modules open the database.
import { engine } from '../src/localdb/inMemory'
import { insignias } from '../backend/programme/brands'
import { Sync_StoreRec, Sync_TransactionsDetailsRec, Sync_VouchersDetailRec } from '../src/contracts/records/Velmora_CS'
import { send, type Value } from '../src/localdb/connection'
import { LocalStore, LocalTransaction, LocalVoucher } from '../src/localdb/entities'
import { addDays, now, today } from '../src/runtime/dates'
import { transport } from '../src/runtime/endpoint'
import type { RecordType } from '../src/runtime/record'
import { dataSets, type DataSet } from '../src/contracts/records/dataSets'
import { fetchSets, keepSets } from '../src/sync/selective'
import { median } from './measure'

/**
 * Keys count up from 1 and are handed over as text, so `many(3, …)` asks for '1', '2' and '3'. A
 * row that needs a number converts its key itself.
 */
const many = <T extends object>(count: number, row: RecordType<T>, given: (at: string) => object) =>
  Array.from({ length: count }, (_, at) => row.write(row(given(String(at + 1))))) as Record<string, Value>[]

const offer = 'em toda a fruta fresca da época, no máximo 3 quilos por compra'
const hours = 'Segunda a Quinta: 8:30h às 21h<br>Sextas e Sábados: 8:30h às 22h<br>Domingos e Feriados: 9h às 21h'
const [StartDate, DueDate] = [today(), addDays(today(), 30)]
/**
 * The order matters: the rows are taken out by position below, as coupons, purchases and stores.
 * The remainder by 7, plus 1, spreads `InsigniaId` evenly over 1 to 7: key 6 gets 7, key 7 gets 1.
 */
const sets = [
  {
    entity: LocalVoucher,
    rows: many(5000, Sync_VouchersDetailRec, CouponId => ({
      CouponId,
      VoucherId: `V${CouponId}`,
      StartDate,
      DueDate,
      Amount: 2.5,
      Description: offer,
      CouponTitle: 'Fruta',
      InsigniaId: (Number(CouponId) % 7) + 1,
    })),
  },
  {
    entity: LocalTransaction,
    rows: many(2000, Sync_TransactionsDetailsRec, TransactionApiId => ({
      TransactionApiId,
      Date: StartDate,
      Amount: 27.35,
      RetailStoreId: 'B17',
      TransactionTypeId: 1,
    })),
  },
  {
    entity: LocalStore,
    rows: many(1500, Sync_StoreRec, Id => ({
      Id: Number(Id),
      RentalStoreID: `B${Id}`,
      Latitude: 38.753,
      Longitude: -9.144,
      Name: 'Brevanta',
      OpeningAndClosingHourDescrip: hours,
      InsigniaId: (Number(Id) % 7) + 1,
    })),
  },
]
const [coupons, purchases, stores] = sets.map(({ rows }) => rows)
/**
 * Built once, when the module loads, so that each round stores exactly the same rows and building
 * them costs no measured time.
 */
const answer = {
  ServerDateTime: now(),
  Sync_Selective_CS: {
    Sync_Vouchers: { LastSyncVouchersGUID: '1', Sync_VouchersDetails: coupons },
    Sync_Transactions: { Sync_TransactionsDetails: purchases },
    Sync_Stores: { SyncControlGUID: '1', Sync_Store: stores },
    Sync_Insignias: { LastSyncInsigniasGUID: '1', InsigniaDetail: insignias },
  },
}

/** A first synchronisation of a cardholder with 5,000 coupons, 2,000 purchases and 1,500 stores. */
export async function fillPhone(...sets: DataSet[]) {
  transport.send = async () => ({ ok: true, headers: new Headers(), json: async () => answer }) as Response
  // Without arguments it asks for every data set. The parameter hides the module's own `sets` in
  // here.
  const asked = new Set(sets.length ? sets : dataSets)
  return keepSets(asked, await fetchSets(asked))
}

/**
 * One statement for each entity, with a list of values for each row: the purchases give one `sql`
 * and 2,000 bindings.
 */
const inserts = sets.map(({ entity, rows }) => {
  // The first row decides the columns for all, so the rows of a set must share their keys. Fields
  // that the entity's shape lacks are dropped, as the table has no place for them.
  const columns = Object.keys(rows[0]!).filter(column => column in entity.shape)
  return {
    sql: `insert into ${entity.table} (${columns.join()}) values (${columns.map(() => '?').join()})`,
    bindings: rows.map(row => columns.map(column => row[column]!)),
  }
})

/**
 * Empties the tables before the clock starts: each run then fills empty ones, and the deleting
 * isn't counted.
 */
async function time(work: () => Promise<unknown>) {
  const { database } = await engine
  for (const table of ['LocalVoucher', 'LocalTransaction', 'LocalStore', 'LocalMapMarker', 'LocalDataSyncControl'])
    database.exec(`delete from ${table}`)
  const start = performance.now()
  await work()
  return performance.now() - start
}

/** How much longer a first synchronisation takes, from the answer on, than a bare insert of its rows. */
export async function syncAgainstInsert() {
  // This round isn't timed, so that what only a first run costs stays out of the figures.
  await fillPhone()
  const times: number[] = [],
    bareTimes: number[] = []
  // The two take turns, so that a machine that slows down midway affects both.
  for (let round = 0; round < 15; round++) {
    times.push(await time(() => fillPhone('Vouchers', 'Transactions', 'Stores')))
    bareTimes.push(await time(() => send(inserts)))
  }
  // A ratio without a unit: medians of 300 and 100 milliseconds give 3. A single slow round hardly
  // moves a median.
  return median(times) / median(bareTimes)
}
