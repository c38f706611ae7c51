import { decimal, type Of, record } from '../../../runtime'

/** A part of the map, by its middle. Without a zoom it is none. */
export const MapViewRec = record({ Latitude: decimal(), Longitude: decimal(), Zoom: decimal() })
export type MapView = Of<typeof MapViewRec>

export type Position = Pick<MapView, 'Latitude' | 'Longitude'>

/** The programme doesn't know where each store lies. */
export const hasPosition = ({ Latitude, Longitude }: Position) => Latitude !== 0 || Longitude !== 0

interface Place extends Position {
  Name: string
  Address: string
}

/** The way to a store in the phone's own map app, or on a page where there may be none. A store without a position is found by its address. */
export function mapAddress(phone: string, store: Place) {
  const place = hasPosition(store) ? `${store.Latitude},${store.Longitude}` : encodeURIComponent(`${store.Name}, ${store.Address}`)
  if (phone.includes('iPhone')) return `maps://?q=${place}`
  // An Android tablet is one without the second word, and may have no map app.
  return /Android.*Mobile/.test(phone) ? `geo:?q=${place}&z=15` : `https://www.google.com/maps/dir/?api=1&destination=${place}`
}

/** The street and the town, as a list shows them. */
export const withoutPostalCode = (address: string) => address.replace(/\d{4}-\d{3} /, '')

/** What people shorten, and the two towns that have a name of their own in English. */
const otherWords = Object.entries({
  Lisboa: 'Lisbon',
  ' Porto': 'Oporto',
  Praça: 'Pç Pça',
  'Santa ': 'Sta',
  'Santo ': 'Sto',
  'Vila Nova': 'VN',
})

/** What finds a store. */
export function wordsOf({ Name, Address }: { Name: string; Address: string }) {
  const text = `${Name} ${Address}`
  return ['loja lojas store stores', text, ...otherWords.filter(([name]) => text.includes(name)).map(([, words]) => words)].join(' ')
}
