import { LocalInsignia, LocalStore } from '../../../localdb/entities'
import { query, sql } from '../../../localdb/query'
import { dateTime, decimal, type Long, long, text } from '../../../runtime'
import { nearestFirst } from '../distances'

/**
 * The cardholder sees the brands that they have ticked; all of them while none is, or none of those has a store any more: the filter
 * no longer lists such a brand, and nobody could untick it.
 */
const isShown = sql`(StoresFilter or not exists (
  select 1 from LocalInsignia as Ticked join LocalStore as Own on Own.InsigniaId = Ticked.Id
  where Ticked.StoresFilter and Own.IsActive and not Own.IsAdministrativeStore))`

/** What the list is narrowed to. */
interface Scope {
  OnlyShowStoresWithParkingLot?: boolean
  OnlyShowStoresWithPayments?: boolean
}

/** The stores, the nearest first. Those that nobody has measured yet have a distance below 0 and stand by their names. */
export const GetLocalStores = query(
  {
    Id: long(),
    Name: text(),
    Address: text(),
    Latitude: decimal(),
    Longitude: decimal(),
    ThumbnailPath: text(),
    DarkThumbnailPath: text(),
    MarkerOptions: text(),
    Distance: decimal(-1),
    MeasuredAt: dateTime(),
  },
  ({ OnlyShowStoresWithParkingLot = false, OnlyShowStoresWithPayments = false }: Scope = {}) => sql`
  select LocalStore.Id, LocalStore.Name, Address, LocalStore.Latitude, LocalStore.Longitude, ThumbnailPath, DarkThumbnailPath,
    MarkerOptions, Distance, CreatedAt as MeasuredAt
  from LocalStore
  join LocalInsignia on LocalInsignia.Id = LocalStore.InsigniaId
  left join LocalMapMarker on LocalMapMarker.Id = LocalStore.Id
  left join LocalStoreDistance on LocalStoreDistance.RentalStoreID = LocalStore.RentalStoreID
  where IsActive and not IsAdministrativeStore and (IsParkingLotEnabled or not ${OnlyShowStoresWithParkingLot})
    and (IsPaymentWithAppEnabled or not ${OnlyShowStoresWithPayments}) and ${isShown}
  order by ${nearestFirst}`,
)

export type StoreRow = Awaited<ReturnType<typeof GetLocalStores>>[number]

export const GetLocalStoreByStoreId = query(
  { LocalStore, LocalInsignia, MarkerOptions: text() },
  (StoreId: Long) => sql`
  select MarkerOptions from LocalStore left join LocalInsignia on LocalInsignia.Id = InsigniaId
  left join LocalMapMarker on LocalMapMarker.Id = LocalStore.Id where LocalStore.Id = ${StoreId} and IsActive`,
  1,
)

/** The brands that have stores, in the programme's order. */
export const GetLocalInsignias = query(
  { LocalInsignia },
  () => sql`
  from LocalInsignia where exists (select 1 from LocalStore where InsigniaId = LocalInsignia.Id and IsActive and not IsAdministrativeStore)
  order by Priority, LocalInsignia.Id`,
)
