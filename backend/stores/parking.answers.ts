import { randomUUID } from 'node:crypto'
import { Get_MailingToken, GetParkAccesses, LicensePlateList, RegisterLicensePlate } from '../../src/contracts/endpoints/parking'
import { plainNumber } from '../../src/contracts/identityNumber'
import { ParkingAccessesRec, PlateRec } from '../../src/contracts/records/Velmora_MDM_IS'
import { accountPart } from '../runtime/accountPart'
import { answer } from '../runtime/answer'
import type { Account } from '../runtime/cardholder'
import { allows, tooOften } from '../runtime/limits'
import type { Say } from '../runtime/sessions'
import { cardholders } from '../programme/cardholders'
import { state } from '../runtime/state'

const plate = (number: string) => ({ id: randomUUID() as string, number })

/** The first cardholder comes by car; the others have yet to name theirs. */
const knownCars = ['AB-12-CD', '24-PV-81']
const parkingOf = accountPart('parking', person => ({ Plates: person === cardholders[0] ? knownCars.map(plate) : [] }))

const MaxLicensePlates = 4

answer(Get_MailingToken, (_, { account }) => ({ MailingToken: account.MailingTokens.MailingToken_AccountNumber, IsSuccess: true }))

const plates = (_: object, { account }: { account: Account }) => ({
  CustomerPlates: {
    RegistrationPlate: {
      PlatesList: parkingOf(account).Plates.map(({ id, number }) =>
        PlateRec({ RowIdObject: id, PlateCountryCd: 'PT', PlateNumber: number }),
      ),
    },
  },
  MaxLicensePlates,
})
answer(LicensePlateList.GetCustomerPlates, plates)
answer(RegisterLicensePlate.GetCustomerPlates, plates)

/** The first of them comes to the same store again and again, and stays for a while. A car that was named just now hasn't come yet. */
const parkedCars = (account: Account, say: Say) =>
  parkingOf(account)
    .Plates.filter(({ number }) => number === knownCars[0])
    .map(({ id, number }) => {
      const visit = 4 * 3_600_000
      return ParkingAccessesRec({
        TicketId: id.slice(0, 8),
        LicensePlate: number,
        VirtualCardNumber: String(account.VirtualCardNumber),
        ParkingDescription: say('Brevanta Solum, piso −1', 'Brevanta Solum, level −1'),
        EntryDateTime: new Date(Math.floor(Date.now() / visit) * visit - 1_476_000).toISOString(),
      })
    })

answer(GetParkAccesses, (_, { account, say }) => ({ ParkingAcessesTemp: parkedCars(account, say) }))

answer(RegisterLicensePlate.ParkingLotPlate_Add, ({ LicensePlate }, { account, say }) => {
  const { Plates } = parkingOf(account),
    number = plainNumber(LicensePlate),
    isOn = (card: Account) => parkingOf(card).Plates.some(other => plainNumber(other.number) === number)
  if (!/^[A-Z\d]{6}$/.test(number))
    return { ErrorMessage: say('Uma matrícula tem seis letras e algarismos.', 'A number plate has six letters and digits.') }
  if (isOn(account)) return { IsDuplicated: true }
  // Nobody finds out here, plate by plate, whose car has a card.
  if (!allows(`plates of ${account.CardNumber}`, 20, 60)) return { ErrorMessage: tooOften(say) }
  // Whoever has a car's plate sees when and where it is parked.
  if (state.accounts.some(isOn))
    return {
      ErrorMessage: say(
        'Esta matrícula está noutro cartão. Se o carro é seu, fale connosco.',
        'This plate is on another card. If the car is yours, please contact us.',
      ),
    }
  if (Plates.length >= MaxLicensePlates)
    return {
      ErrorMessage: say(
        'Já tem o máximo de matrículas. Apague uma primeiro.',
        'You’ve reached the maximum number of plates. Delete one first.',
      ),
    }
  Plates.push(plate(number.match(/../g)!.join('-')))
  return { Success: true }
})

/** Whose plate it is comes from the caller. Who names somebody else gets nothing done. */
answer(LicensePlateList.ParkingLotPlate_Delete, ({ CustomerId, SubEntityId }, { account, say }) => {
  const parking = parkingOf(account),
    found = parking.Plates.find(({ id }) => id === SubEntityId)
  if (!found || CustomerId !== String(account.VirtualCardNumber)) return { IsUnknownError: true }
  if (parkedCars(account, say).some(({ LicensePlate }) => LicensePlate === found.number)) return { PlateIsActive: true }
  parking.Plates = parking.Plates.filter(other => other !== found)
  return {}
})
