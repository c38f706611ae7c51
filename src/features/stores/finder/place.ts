import { decimal, type Of, record } from '../../../runtime'

/** A part of the map, by its middle. Without a zoom it is none. */
export const MapViewRec = record({ Latitude: decimal(), Longitude: decimal(), Zoom: decimal() })
export type MapView = Of<typeof MapViewRec>

/** The street and the town: nobody looks for a store by its postal code. */
export const withoutPostalCode = (address: string) => address.replace(/\d{4}-\d{3} /, '')
