/*
 * Makes the stores by crossing each place with the brands whose letters it carries. Street, house
 * number, telephone and a small shift in position are drawn from numbers seeded with the store's
 * code, so they are the same whenever the programme begins.
 */
import { Sync_StoreRec } from '../../src/contracts/records/Velmora_CS'
import { roundTo } from '../../src/runtime/numbers'
import { brands } from './brands'
import { places } from './places'
import { randomFrom } from './random'

/**
 * Picked by position: adding, removing or moving a street changes the addresses of existing
 * stores.
 */
const streets = [
  'Avenida da República', 'Avenida 25 de Abril', 'Avenida da Liberdade', 'Avenida Infante D. Henrique',
  'Avenida Sá Carneiro', 'Rua 5 de Outubro',
  'Rua 1.º de Maio', 'Rua da Estação', 'Rua do Comércio', 'Rua das Flores', 'Rua Nova', 'Rua Luís de Camões', 'Rua Fernando Pessoa',
  'Rua dos Combatentes', 'Rua do Mercado', 'Largo da Feira', 'Largo do Rossio', 'Praça da República',
  'Praça do Município', 'Estrada Nacional',
]

/** Closing hours are read out of these lines: from ten o'clock on, in two digits. */
const hours: Record<string, string> = {
  BREVANTA: 'Segunda a Quinta: 8:30h às 21h<br>Sextas e Sábados: 8:30h às 22h<br>Domingos e Feriados: 9h às 21h',
  BAIRRO: 'Segunda a Quinta: 8h às 21h<br>Sextas e Sábados: 8h às 21h<br>Domingos e Feriados: 9h às 20h',
  DARODEZ: 'Segunda a Quinta: 9h às 20h<br>Sextas e Sábados: 9h às 21h<br>Domingos e Feriados: 9h às 20h',
  ZEFI: 'Segunda a Quinta: 9:30h às 21h<br>Sextas e Sábados: 9:30h às 22h<br>Domingos e Feriados: 9:30h às 20h',
  TOVELAR: 'Segunda a Quinta: 9h às 20h<br>Sextas e Sábados: 9h às 21h<br>Domingos e Feriados: 9h às 19h',
  ZOVO: 'Segunda a Quinta: 6h às 23h<br>Sextas e Sábados: 6h às 23h<br>Domingos e Feriados: 7h às 22h',
  ZOVOCAFE: 'Segunda a Quinta: 7h às 20h<br>Sextas e Sábados: 7h às 22h<br>Domingos e Feriados: 8h às 20h',
}

export const stores = places.flatMap(([town, quarter, postalCode, latitude, longitude, letters]) =>
  Object.entries(brands).filter(([, { letter }]) => letters.includes(letter)).map(([code, brand]) => {
    // Brevanta at 3030 becomes B3030, the form in which habits name stores and from which brandOf
    // reads the brand. Two places with the same postal code and a letter in common would share a
    // code.
    const RentalStoreID = `${brand.letter}${postalCode}`
    // Each call takes the next number, so a draw added or moved below changes all later ones of
    // every store.
    const { whole, between, oneOf } = randomFrom(RentalStoreID)
    // The last digit of Id is the brand: 30301 for brand 1 at 3030. Brand ids must stay below 10,
    // as 11 at 3030 would give 30311, which is brand 1 at 3031.
    return Sync_StoreRec({
      Id: postalCode * 10 + brand.id,
      RentalStoreID,
      InsigniaId: brand.id,
      Name: `${brand.name} ${quarter || town}`,
      Address: `${oneOf(streets)} ${whole(1, 240)}, ${postalCode}-${whole(1, 699).toString().padStart(3, '0')} ${town}`,
      Latitude: roundTo(5, latitude + between(-0.004, 0.004)),
      Longitude: roundTo(5, longitude + between(-0.004, 0.004)),
      Telephone: `200${whole(100000, 999999)}`,
      OpeningAndClosingHourDescrip: hours[code],
      IsPaymentWithAppEnabled: !['DARODEZ', 'ZOVOCAFE'].includes(code),
      IsParkingLotEnabled: code === 'BREVANTA' && letters.length > 4,
      IsActive: true,
      MarkerOptions: `{'icon':'/art/pins/${brand.art}.svg'}`,
    })
  }))
