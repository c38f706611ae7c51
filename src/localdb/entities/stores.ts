import { boolean, dateTime, integer, long, text } from '../../runtime/record'
import { indexed, reference, rounded, unique } from '../columns'
import { entity } from '../entity'

export const LocalStore = entity('LocalStore', {
  Id: long(),
  /** The store's code, by which purchases, tickets and distances name it. */
  RentalStoreID: indexed(text()),
  Address: text(),
  Latitude: rounded(5),
  Longitude: rounded(5),
  Name: text(),
  OpeningAndClosingHourDescrip: text(),
  Telephone: text(),
  InsigniaId: reference(),
  IsPaymentWithAppEnabled: boolean(),
  IsActive: boolean(),
  IsAdministrativeStore: boolean(),
  IsParkingLotEnabled: boolean(),
})

/** How far each store was from the last known position, in kilometres. */
export const LocalStoreDistance = entity('LocalStoreDistance', {
  LocalStoresDistanceId: long(),
  RentalStoreID: unique(text()),
  Distance: rounded(5),
  CreatedAt: dateTime(),
})

/** A store's marker on the map, under the store's id. */
export const LocalMapMarker = entity('LocalMapMarker', {
  Id: long(),
  Latitude: rounded(5),
  Longitude: rounded(5),
  /** JSON with single quotes; its "icon" is the marker's picture. */
  MarkerOptions: text(),
  IsMe: boolean(),
})

/** A ticket for the queue at a store's counter. */
export const LocalTurnTicket = entity('LocalTurnTicket', {
  Id: long(),
  RetailStoreId: text(),
  InsigniaCode: text(),
  ServiceCode: text(),
  Series: text(),
  IssuedNumber: integer(),
  ClientsWaiting: integer(),
  IssuedOn: dateTime(),
  ExpiresOn: dateTime(),
})
