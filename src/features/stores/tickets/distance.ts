import { currentPosition } from '../../../platform/position'
import { CheckLocationPermissions } from '../../../services/device'
import { StoreCalculateDistanceCache } from '../../../services/distances'

/** Measures the stores from where the phone is. It fails where the phone may not or can't say that: the last distances then stay. */
export async function CalculateStoresDistance() {
  const position = await CheckLocationPermissions() ? await currentPosition() : undefined
  if (position) await StoreCalculateDistanceCache(Number(position.latitude.toFixed(5)), Number(position.longitude.toFixed(5)))
  return { IsSuccess: position !== undefined }
}
