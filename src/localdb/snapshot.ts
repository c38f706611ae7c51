/*
 * Reads tables of the device database in full and turns them into five JSON texts, grouped by
 * subject. In each text a table's name leads to its rows in the form that `entity.write` gives
 * them; the one on transactions also carries the balance, which comes from a document.
 */
import { Balance, DataStructure_BalanceRec } from './documents'
import * as entities from './entities'
import type { Entity } from './entity'
import { query } from './query'

const readAll = async (entity: Entity<any>) => {
  const rows = await query({ row: entity }, () => ({ text: `from "${entity.table}" as row`, values: [] }))()
  // The query has already opened the sealed token, so it is overwritten before the row is written
  // out. Testing the row covers any table with a `Token` column.
  return rows.map(({ row }) => entity.write('Token' in row ? { ...row, Token: '' } : row))
}

/**
 * The tables are read side by side but keep the order of the list, behind the entries of `first`.
 */
const snapshot = async (tables: Entity<any>[], first = {}) =>
  JSON.stringify({ ...first, ...Object.fromEntries(await Promise.all(tables.map(async entity => [entity.table, await readAll(entity)]))) })

/** The device database as texts for support, without the secret that restores the session. */
export const ApplicationInfo_Storage = async () => ({
  GeneralJSON: await snapshot([
    entities.LocalRelationship,
    entities.LocalEndPoint,
    entities.LocalContextualHelp,
    entities.LocalInformation,
    entities.LocalInsignia,
    entities.LocalExternalApp,
  ]),
  UserInfo_and_SettingsJSON: await snapshot([
    entities.LocalSettings,
    entities.LocalDataSyncControl,
    entities.LocalUserInfo,
    entities.LocalAccountInfo,
    entities.LocalData,
  ]),
  CarouselJSON: await snapshot([
    entities.LocalCarouselCoupon,
    entities.LocalCarouselBanner,
    entities.LocalHomePageCarouselCoupon,
    entities.LocalCarousel,
  ]),
  VouchersJSON: await snapshot([entities.LocalVoucherExtended, entities.LocalVoucher]),
  TransactionsJSON: await snapshot([entities.LocalTransactionDetail, entities.LocalTransaction, entities.LocalAccountBalanceItem], {
    DataStructure_Balance: DataStructure_BalanceRec.write(await Balance.read()),
  }),
})
