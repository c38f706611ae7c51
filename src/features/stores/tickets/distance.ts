import { currentPosition } from '../../../platform/position'
import { StoreCalculateDistanceCache } from '../distances'

/**
 * Measures the stores from where the phone is, for who has allowed that.
 * It fails where the phone can't say it: the last distances then stay.
 */
export async function CalculateStoresDistance(maximumAge?: number) {
  const position = await currentPosition(maximumAge)
  if (position) await StoreCalculateDistanceCache(Number(position.latitude.toFixed(5)), Number(position.longitude.toFixed(5)))
  return { IsSuccess: position !== undefined }
}
