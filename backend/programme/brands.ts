import { InsigniaDetailRec } from '../../src/contracts/records/Velmora_CS'
import { places } from './places'

interface Brand {
  id: number
  name: string
  /** Stands for the brand in places.ts. */
  letter: string
  /** Its pictures in public/art/brands/ and public/art/pins/. */
  art: string
  colour: string
  parent?: BrandCode
  /** A purchase made without the card can be added for so many days, so many times in `recoveryInterval`. */
  recovery?: { days: number, times: number, withCoupons: boolean }
  hasRating?: boolean
  canReturn?: boolean
  checksProducts?: boolean
}

export type BrandCode = 'BREVANTA' | 'BAIRRO' | 'DARODEZ' | 'ZEFI' | 'TOVELAR' | 'ZOVO' | 'ZOVOCAFE'

/** In days. */
export const recoveryInterval = 30

/** In the order in which the app lists them. The app knows ZOVO, the fuel partner, and DARODEZ by their codes. */
export const brands: Record<BrandCode, Brand> = {
  BREVANTA: {
    id: 1, name: 'Brevanta', letter: 'B', art: 'brevanta', colour: '#1F9D61',
    recovery: { days: 15, times: 3, withCoupons: true }, hasRating: true, canReturn: true, checksProducts: true,
  },
  BAIRRO: {
    id: 2, name: 'Brevanta Bairro', letter: 'R', art: 'bairro', colour: '#8CC63F', parent: 'BREVANTA',
    recovery: { days: 15, times: 3, withCoupons: true }, hasRating: true,
  },
  DARODEZ: { id: 3, name: 'Brevanta Bebé', letter: 'A', art: 'bebe', colour: '#7CCBDB', parent: 'BREVANTA', canReturn: true },
  ZEFI: { id: 4, name: 'Zefi', letter: 'E', art: 'zefi', colour: '#2B2140', recovery: { days: 30, times: 2, withCoupons: false },
    hasRating: true, canReturn: true },
  TOVELAR: { id: 5, name: 'Tovelar', letter: 'T', art: 'tovelar', colour: '#C8553D', recovery: { days: 30, times: 2, withCoupons: false },
    hasRating: true, canReturn: true },
  ZOVO: { id: 6, name: 'Zovo', letter: 'Z', art: 'zovo', colour: '#F6A313',
    recovery: { days: 15, times: 3, withCoupons: true }, hasRating: true },
  ZOVOCAFE: { id: 7, name: 'Zovo Café', letter: 'C', art: 'cafe', colour: '#6B3F22', parent: 'ZOVO' },
}

/** Stores are named by their brand's letter and their place's postal code. */
export const brandOf = (store: string) => Object.entries(brands).find(([, { letter }]) => store.startsWith(letter))![0] as BrandCode

export const insignias = Object.entries(brands).map(([code, { id, name, letter, art, colour, parent, recovery, ...has }], at) =>
  InsigniaDetailRec({
    Id: id,
    Name: name,
    Label: name,
    Code_Upper: code,
    Color: colour,
    Priority: at + 1,
    ImagePath: `/art/brands/${art}-logo.svg`,
    DarkImagePath: `/art/brands/${art}-logo-dark.svg`,
    ThumbnailPath: `/art/brands/${art}.svg`,
    DarkThumbnailPath: `/art/brands/${art}.svg`,
    FaviconLightPath: `/art/brands/${art}.svg`,
    FaviconDarkPath: `/art/brands/${art}.svg`,
    NumberOfStores: places.filter(([, , , , , letters]) => letters.includes(letter)).length,
    InsigniaId_Parent: parent && brands[parent].id,
    RecoveryTransactions: recovery !== undefined,
    RecoveryCoupons: recovery?.withCoupons,
    RecoveryDays: recovery?.days,
    RecoveryTimes: recovery?.times,
    RecoveryInterval: recovery && recoveryInterval,
    HasPostTransactionRating: has.hasRating,
    CanReturnReceipt: has.canReturn,
    ShowCouponVerifier: has.checksProducts,
  }))
