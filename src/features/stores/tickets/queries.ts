/*
 * Reads queue tickets, stores and brands from the device's database. The ticket query gets its
 * moment from the caller and joins left, so a ticket whose store or brand has no row here is still
 * listed. The store and brand queries pass over inactive stores, and the two that look at distance
 * leave out administrative ones too. A store without a measured distance counts as 0 km in the
 * brand query, so it passes the limit of 50.
 */
import { LocalInsignia, LocalStore, LocalTurnTicket } from '../../../localdb/entities'
import { query, sql } from '../../../localdb/query'
import { date, decimal, type Long, type Moment } from '../../../runtime'
import { nearestFirst } from '../distances'

/** The tickets that still hold, the newest first, with their stores. */
export const GetLocalTurnTickets = query(
  { LocalTurnTicket, LocalStore, LocalInsignia },
  (moment: Moment) => sql`
  from LocalTurnTicket
  left join LocalStore on LocalStore.RentalStoreID = RetailStoreId
  left join LocalInsignia on LocalInsignia.Code_Upper = InsigniaCode
  where ExpiresOn > ${moment} order by IssuedOn desc, LocalTurnTicket.Id desc`,
)

/**
 * Follows the query: a table added to or taken from it changes this type as well.
 */
export type OwnTicket = Awaited<ReturnType<typeof GetLocalTurnTickets>>[number]

/**
 * The join is an inner one, so a store whose brand has no row isn't found.
 */
export const GetLocalStoresByID = query(
  { LocalInsignia, LocalStore },
  (RentalStoreID: string) => sql`
  from LocalStore join LocalInsignia on LocalInsignia.Id = InsigniaId where RentalStoreID = ${RentalStoreID} and IsActive`,
  1,
)

/** The brands with a store within fifty kilometres; all that have stores while nobody has measured. */
export const GetLocalInsigniasWithStoresNearby = query(
  { LocalInsignia },
  () => sql`
  from LocalInsignia where exists (
    select 1 from LocalStore left join LocalStoreDistance on LocalStoreDistance.RentalStoreID = LocalStore.RentalStoreID
    where InsigniaId = LocalInsignia.Id and IsActive and not IsAdministrativeStore and ifnull(Distance, 0) <= 50)
  order by Priority, LocalInsignia.Id`,
)

/** With the last day on which something was bought there. */
export const GetLocalStoresOfInsignia = query(
  { LocalStore, Distance: decimal(-1), LastPurchase: date() },
  (brand: Long) => sql`
  select Distance, LastPurchase
  from LocalStore
  left join LocalStoreDistance on LocalStoreDistance.RentalStoreID = LocalStore.RentalStoreID
  left join (select RetailStoreId, max(Date) as LastPurchase from LocalTransaction group by RetailStoreId)
    on RetailStoreId = LocalStore.RentalStoreID
  where InsigniaId = ${brand} and IsActive and not IsAdministrativeStore
  order by ${nearestFirst}`,
)
