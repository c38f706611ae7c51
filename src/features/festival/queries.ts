import { LocalFoodFestChallenges_Played, LocalInsignia, LocalStore, LocalStoreDistance } from '../../localdb/entities'
import { query, sql } from '../../localdb/query'
import { ownBrand } from '../../services/brands'

export const GetLocalFoodFestChallengesPlays = query({ LocalFoodFestChallenges_Played }, () => sql`from LocalFoodFestChallenges_Played`)

/** The festival stands at the chain's large stores. Half a kilometre has room for its car park, and for a phone that isn't sure. */
export const GetFestivalStoreHere = query(
  { LocalInsignia, LocalStoreDistance, LocalStore },
  () => sql`
  from LocalStoreDistance
  join LocalStore on LocalStore.RentalStoreID = LocalStoreDistance.RentalStoreID
  join LocalInsignia on LocalInsignia.Id = InsigniaId
  where Code_Upper = ${ownBrand} and IsActive and not IsAdministrativeStore and Distance <= 0.5
  order by Distance`,
  1,
)
