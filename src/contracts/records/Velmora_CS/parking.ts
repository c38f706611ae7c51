// The whole contract with the back end, also what this app doesn't read.

import { named, record, text } from '../../../runtime/record'
import { CustomerPlatesRec, RegistrationPlatesRec } from '../Velmora_MDM_IS'

/** A cardholder's cars, as the parking screens read them. */
export const CustomerParkingPlatesRec = record({ RegistrationPlate: RegistrationPlatesRec })
/** A cardholder's cars, as they are changed. */
export const PatchParkingLotRec = record({ CustomerPlates: named('customer', CustomerPlatesRec) })
export const ParkingPlatesRec = record({ PlateCountryCd: named('plateCountryCd', text()), PlateNumber: named('plateNumber', text()) })
