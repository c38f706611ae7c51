import { dateTime, list, named, record, text } from '../../runtime/record'

/** A car that is in a car park now. */
export const ParkingAccessesRec = record({
  TicketId: named('ticketId', text()),
  LicensePlate: named('licensePlate', text()),
  VirtualCardNumber: named('cardNumber', text()),
  EntryDateTime: named('entryDateTime', dateTime()),
  ParkingDescription: named('parkingDescription', text()),
})

export const PlateRec = record({
  RowIdObject: named('rowidObject', text()),
  PlateCountryCd: named('plateCountryCd', text()),
  PlateNumber: named('plateNumber', text()),
})

export const RegistrationPlatesRec = record({ PlatesList: named('item', list(PlateRec)) })
