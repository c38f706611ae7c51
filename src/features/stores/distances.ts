import { LocalMapMarker, LocalStoreDistance } from '../../localdb/entities'
import { query, sql } from '../../localdb/query'
import { execute, transaction } from '../../localdb/write'
import { decimal, now, type Of, text } from '../../runtime'

/** The database sorts by signs, and has Évora behind Viseu. */
const plainName = 'ÁÀÂÃÉÊÍÓÔÕÚÇáàâãéêíóôõúç'
  .split('')
  .reduce((name, sign) => sql`replace(${name}, ${sign}, ${sign.normalize('NFD')[0]!})`, sql`LocalStore.Name`)

/** The order of a list of stores: those that nobody has measured stand by their names, whoever writes some of them in capitals. */
export const nearestFirst = sql`
  Distance is null, Distance, case when Distance is null then ${plainName} end collate nocase, LocalStore.Name`

/** Every store with its last distance; where there is none, it is below 0. */
export const GetLocalStoresToMeasure = query(
  { RentalStoreID: text(), Latitude: decimal(), Longitude: decimal(), Distance: decimal(-1) },
  () => sql`
  select LocalStore.RentalStoreID, Latitude, Longitude, Distance
  from LocalStore left join LocalStoreDistance on LocalStoreDistance.RentalStoreID = LocalStore.RentalStoreID`,
)

/** Where the phone itself was last. */
const GetDeviceMarker = query({ LocalMapMarker }, () => sql`from LocalMapMarker where IsMe`)

const radians = (degrees: number) => (degrees * Math.PI) / 180

/** Kilometres along the earth's surface, positions in degrees. */
export function GetDistance(Lat1: number, Long1: number, Lat2: number, Long2: number) {
  const a =
    Math.sin(radians(Lat2 - Lat1) / 2) ** 2 + Math.sin(radians(Long2 - Long1) / 2) ** 2 * Math.cos(radians(Lat1)) * Math.cos(radians(Lat2))
  return 6371 * 2 * Math.atan2(Math.sqrt(a), Math.sqrt(Math.max(0, 1 - a)))
}

type Store = Awaited<ReturnType<typeof GetLocalStoresToMeasure>>[number]

const measure = (stores: Store[], latitude: number, longitude: number) =>
  stores.map(({ RentalStoreID, Latitude, Longitude }) =>
    LocalStoreDistance({ RentalStoreID, Distance: GetDistance(latitude, longitude, Latitude, Longitude), CreatedAt: now() }),
  )

/** Keeps how far each store is. The last distances hold until one of them is 100 metres off, unless the calculation is forced. */
export async function StoreCalculateDistanceCache(UserLat: number, UserLong: number, ForceCalculation = false) {
  const stores = await GetLocalStoresToMeasure()
  const distances = measure(stores, UserLat, UserLong)
  const isOff = ({ Distance }: Store, at: number) => Distance < 0 || Math.abs(Distance - distances[at]!.Distance) > 0.1
  if (ForceCalculation || stores.some(isOff)) await LocalStoreDistance.replaceAll(distances)
}

/** Its name is shared, and no screen calls it. Measures the given stores. With a `MinDistance`, in kilometres, only those that are no farther keep a distance. */
export async function CalculateStoresInRange(LocalStoresToCalculate: Store[], CurrentLat: number, CurrentLong: number, MinDistance = 0) {
  const distances = measure(LocalStoresToCalculate, CurrentLat, CurrentLong)
  const isInRange = ({ Distance }: Of<typeof LocalStoreDistance>) => !MinDistance || Distance <= MinDistance
  try {
    await transaction(() => {
      void execute(sql`delete from LocalStoreDistance where RentalStoreID in ${distances.map(({ RentalStoreID }) => RentalStoreID)}`)
      void LocalStoreDistance.createOrUpdateAll(distances.filter(isInRange))
    })
    return { IsSuccess: true }
  } catch {
    return { IsSuccess: false }
  }
}

/** The phone's own marker stands beside those of the stores, whose ids are above 0. */
const SetDeviceMarker = (Latitude: number, Longitude: number) =>
  LocalMapMarker.createOrUpdate(LocalMapMarker({ Id: -1, Latitude, Longitude, IsMe: true }))

/** Keeps where the phone is. While it can't tell, it is where it was last; a phone that never could has only the default. */
export async function UpdateUserPosition(InputLatitude = 0, InputLongitude = 0) {
  if (InputLatitude || InputLongitude) await SetDeviceMarker(InputLatitude, InputLongitude)
  const { Latitude: OutLatitude, Longitude: OutLongitude, IsMe } = (await GetDeviceMarker.first()).LocalMapMarker
  return { OutLatitude, OutLongitude, IsDefaultLocation: !IsMe }
}
