import {
  LocalCampaignRating,
  LocalCampaignRatingFeedbackOptions,
  LocalInsignia,
  LocalInsigniaExtended,
  LocalRecoverVoucher,
  LocalSavings,
  LocalStore,
  LocalTransaction,
  LocalTransactionDetail,
} from '../../localdb/entities'
import { query, sql } from '../../localdb/query'
import { purchaseTypes } from '../../contracts/movements'
import { type Day, integer, type Long, long, text } from '../../runtime'

/** What the last so many days brought can be rated, and tells which brands the list can be narrowed to. */
export const recentDays = 30

/**
 * Every purchase, newest first, of the brands that are ticked. Where none is, or none of those has been bought at since
 * that day, of all: the filter no longer lists such a brand, and nobody could untick it.
 */
export const GetTransactions = query(
  { LocalTransaction, StoreName: text(), InsigniaId: long(), ThumbnailPath: text(), DarkThumbnailPath: text() },
  (MinTransactionDate: Day) => sql`
  select LocalStore.Name as StoreName, LocalInsignia.Id as InsigniaId, ThumbnailPath, DarkThumbnailPath
  from LocalTransaction
  left join LocalStore on LocalStore.RentalStoreID = LocalTransaction.RetailStoreId
  left join LocalInsignia on LocalInsignia.Id = LocalStore.InsigniaId
  where LocalInsignia.TransactionsFilter or not exists (
    select 1 from LocalTransaction as Bought
    cross join LocalStore as Shop on Shop.RentalStoreID = Bought.RetailStoreId
    cross join LocalInsignia as Ticked on Ticked.Id = Shop.InsigniaId
    where Ticked.TransactionsFilter and Bought.Date >= ${MinTransactionDate})
  order by LocalTransaction.Date desc, LocalTransaction.TransactionApiId desc`,
  40,
)

/** The brands at which something was bought since that day. */
export const GetLocalInsigniasWithTransactions = query(
  { LocalInsignia },
  (MinTransactionDate: Day) => sql`
  from LocalInsignia where Id in (
    select LocalStore.InsigniaId from LocalTransaction join LocalStore on LocalStore.RentalStoreID = LocalTransaction.RetailStoreId
    where LocalTransaction.Date >= ${MinTransactionDate})
  order by Priority, Id`,
)

export const GetInsigniaWithRecoveryTransactions = query(
  { LocalInsigniaExtended },
  () => sql`from LocalInsigniaExtended where RecoveryTransactions`,
)

/** What the newest month that has saved something did, by brand: all of it, so that it adds up as the savings do. */
export const latestSavings = query(
  { LocalSavings, LocalInsignia },
  () => sql`
  from LocalSavings left join LocalInsignia on LocalInsignia.Code_Upper = InsigniaCode
  where "When" = (select max("When") from (select "When" from LocalSavings group by "When" having sum(Amount) > 0.001))
  order by Priority`,
)

/** `cross` begins with the purchases: there are more stores. */
const toRate = sql`
  from LocalTransaction
  cross join LocalStore on LocalStore.RentalStoreID = LocalTransaction.RetailStoreId
  join LocalInsignia on LocalInsignia.Id = LocalStore.InsigniaId
  join LocalInsigniaExtended on LocalInsigniaExtended.Id = LocalInsignia.Id
  where HasPostTransactionRating and Rating = 0 and TransactionTypeId in ${purchaseTypes}`

/** The purchases since that day that nobody has rated yet. */
export const GetTransactionsToRate = query(
  { LocalInsignia, LocalInsigniaExtended, LocalStore, LocalTransaction },
  (MinDateToRate: Day) => sql`${toRate} and Date >= ${MinDateToRate} order by Date desc, TransactionApiId desc`,
  25,
)

export const CountTransactionsToRate = query(
  { Purchases: integer() },
  (MinDateToRate: Day) => sql`select count(*) as Purchases ${toRate} and Date >= ${MinDateToRate}`,
)

export const GetLocalPostTransactionRatingCampaigns = query(
  { LocalCampaignRating },
  () => sql`from LocalCampaignRating where IsPostTransaction order by Id`,
)

export const GetLocalTransactionById = query(
  { LocalInsignia, LocalStore, LocalTransaction },
  (TransactionApiId: string) => sql`
  from LocalTransaction
  left join LocalStore on LocalStore.RentalStoreID = LocalTransaction.RetailStoreId
  left join LocalInsignia on LocalInsignia.Id = LocalStore.InsigniaId
  where LocalTransaction.TransactionApiId = ${TransactionApiId}`,
  1,
)

export const GetLocalTransactionDetailsByTransactionApiId = query(
  { LocalTransactionDetail },
  (TransactionApiId: string) => sql`from LocalTransactionDetail where TransactionApiId = ${TransactionApiId}`,
  1,
)

/** What the phone knows of the same invoice under another number. */
export const GetLocalTransactionsByApiId = query(
  { LocalTransactionDetail },
  (DocumentId: string, TransactionApiId: string) => sql`
  from LocalTransactionDetail where DocumentId = ${DocumentId} and TransactionApiId <> ${TransactionApiId} order by Id`,
  1,
)

export const GetBrandById = query(
  { LocalInsignia, LocalInsigniaExtended },
  (InsigniaId: Long) => sql`
  from LocalInsignia left join LocalInsigniaExtended on LocalInsigniaExtended.Id = LocalInsignia.Id where LocalInsignia.Id = ${InsigniaId}`,
  1,
)

/** The brands whose purchases can be recovered. */
export const recoverableBrands = query(
  { LocalInsignia, LocalInsigniaExtended },
  () => sql`
  from LocalInsignia join LocalInsigniaExtended on LocalInsigniaExtended.Id = LocalInsignia.Id where RecoveryTransactions
  order by Priority, LocalInsignia.Id`,
)

/** The coupons that the purchase in hand can still get. */
export const recoverableCoupons = query(
  { LocalInsignia, LocalRecoverVoucher },
  () => sql`
  from LocalRecoverVoucher left join LocalInsignia on LocalInsignia.Id = LocalRecoverVoucher.InsigniaId
  order by DueDate, LocalRecoverVoucher.Id`,
)

export const GetLocalRatingOptionsByLocalRatingId = query(
  { LocalCampaignRatingFeedbackOptions },
  (Id: Long) => sql`from LocalCampaignRatingFeedbackOptions where LocalCampaignRating = ${Id} order by OptionId`,
)
