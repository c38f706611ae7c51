import { dataAction, serverAction, untilAnswered } from '../../runtime/endpoint'
import { boolean, integer, list, text } from '../../runtime/record'
import { CustomerParkingPlatesRec } from '../records/Velmora_CS/parking'
import { ParkingAccessesRec } from '../records/Velmora_MDM_IS'

/** What opens the barrier, for a phone that has lost it. */
export const Get_MailingToken = dataAction('Velmora/UI_ParkingLot/ParkingLotHomePage', 'Get_MailingToken', {},
  { MailingToken: text(), IsSuccess: boolean() })

/** The cardholder's cars that are parked now. */
export const GetParkAccesses = dataAction('Velmora/UI_ParkingLot/ParkingLotTimer', 'GetParkAccesses', {},
  { ParkingAcessesTemp: list(ParkingAccessesRec) })

const plates = {
  CustomerPlates: CustomerParkingPlatesRec,
  /** How many a cardholder may have; 0 where only the next plate finds out. */
  MaxLicensePlates: integer(),
}

const plateList = 'Velmora/UI_ParkingLot/LicensePlateList', newPlate = 'Velmora/UI_ParkingLot/RegisterLicensePlate'

export const LicensePlateList = {
  GetCustomerPlates: dataAction(plateList, 'GetCustomerPlates', {}, plates),
  /** `SubEntityId` is the plate's row. A car that is parked keeps its plate. */
  ParkingLotPlate_Delete: untilAnswered(serverAction(plateList, 'ParkingLotPlate_Delete', { CustomerId: text(), SubEntityId: text() },
    { IsUnknownError: boolean(), PlateIsActive: boolean() })),
}

export const RegisterLicensePlate = {
  GetCustomerPlates: dataAction(newPlate, 'GetCustomerPlates', {}, plates),
  ParkingLotPlate_Add: untilAnswered(serverAction(newPlate, 'ParkingLotPlate_Add', { LicensePlate: text(), HasOtherPlates: boolean() },
    { Success: boolean(), IsDuplicated: boolean(), ErrorMessage: text() })),
}
