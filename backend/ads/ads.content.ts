import { RetailMedia_Screen } from '../../src/contracts/records/tables'

/**
 * Brands that advertise in the app. `picture` is one of
 * backend/development/adService/pictures/: its left half is calm, the words stand there.
 */
export const advertised = [
  { id: 88401, brand: 'Cacau Serrana', title: 'Cacau Serrana: devagar é melhor', picture: 'cocoa', zone: 1 },
  { id: 88402, brand: 'Mar Manso', title: 'Mar Manso: sardinhas como as da avó', picture: 'sardines', zone: 2 },
  { id: 88403, brand: 'Café Vagar', title: 'Café Vagar: cinco minutos só seus', picture: 'coffee', zone: 3 },
] as const

/** A place of the app without a zone of its own has this one. */
export const zoneOf: Record<number, number> =
  { [RetailMedia_Screen.homepage]: 1, [RetailMedia_Screen.coupons]: 2, [RetailMedia_Screen.tillCode]: 3 }

/** The brand of the video. */
export const filmed = advertised[0]
